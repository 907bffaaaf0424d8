// A target of the player on any map, and the way there: portals to walk through, one map at a time. Where no way
// leads, a teleport begins it.
#pragma once
#include <string>
#include <vector>

#include "Maths.h"

class XwMainPlayerController;

// What is looked for. Area 0 is the present one.
struct SeekTarget {
    enum Kind { NONE, NPC, AREA, GRASS, TREASURE_AREA, TREASURE_POINT, GATHER_ITEM } kind = NONE;
    int areaId = 0, id = 0;
};

// The steps to an area.
struct TransmitRouteInfo {
    int TransmitId = 0;                         // teleport there first; 0 is none
    std::vector<std::string> TransmitNodeList;  // then through these portals
};

// Where the player was, to get back there.
struct TransmitSpot {
    int sceneId = 0, checkPointId = 0;
    Vec3 point;  // column, row, PXDirection
};

class SeekController {
public:
    explicit SeekController(XwMainPlayerController& player) : m_player(player) {}
    // And sets out; false: there is no way, and nothing is sought. Over the map one is there at once.
    bool SetSeek(const SeekTarget& target, bool overTheMap = false);
    bool ExecuteSeek();  // the next step, after each map
    void ClearSeek();

    // False: no way leads there.
    static bool GetTransmitRoute(int fromAreaId, int targetAreaId, TransmitRouteInfo& route);

private:
    bool WalkToTarget();
    bool GoRound(Vec3 place);  // when no way leads there from here; false: none leads there from anywhere

    XwMainPlayerController& m_player;
    SeekTarget m_target;
    TransmitRouteInfo m_route;
    int m_nextAreaId = 0;  // where the present step ends; who is elsewhere then has been taken there otherwise
};
