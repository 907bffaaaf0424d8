// The road museum.
#pragma once

class XwPVPRoadMuseumWindow {
public:
    static void Create();
};
