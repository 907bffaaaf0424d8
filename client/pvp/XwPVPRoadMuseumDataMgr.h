// How the player stands in the road museum.
#pragma once

class XwPVPRoadMuseumDataMgr {
public:
    static int GetRoadMuseumScore();
};
