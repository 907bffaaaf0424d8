// The yards where only creatures of some elements fight.
#pragma once

class XwUIPVPAttributeGymsWindow {
public:
    static void Create();
};
