// The player's bag.
#pragma once

class XwBackpackWindow {
public:
    static void Create();
};
