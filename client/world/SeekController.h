// Leads the player to a target on any map: through portals, one map at a time. If the target can't be reached on foot,
// the route begins with a teleport.
#pragma once
#include <string>
#include <vector>

#include "Maths.h"

class XwMainPlayerController;

// What the player is led to. Area 0 is the current one.
struct SeekTarget {
    enum Kind { NONE, NPC, AREA, GRASS, TREASURE_AREA, TREASURE_POINT, GATHER_ITEM } kind = NONE;
    int areaId = 0, id = 0;
};

// A route to an area.
struct TransmitRouteInfo {
    int TransmitId = 0;                         // area to teleport to first; 0 if none
    std::vector<std::string> TransmitNodeList;  // names of the portals to walk through after that
};

// A place to which the player can return.
struct TransmitSpot {
    int sceneId = 0, checkPointId = 0;
    Vec3 point;  // {column, row, PXDirection}
};

class SeekController {
public:
    explicit SeekController(XwMainPlayerController& player) : m_player(player) {}
    // Sets the target and starts on the route. Returns false if there is none. With `overTheMap`, the player teleports
    // straight to the target's area.
    bool SetSeek(const SeekTarget& target, bool overTheMap = false);
    bool ExecuteSeek();  // the next step; called after each change of the map
    void ClearSeek();

    // Returns false if no route leads there.
    static bool GetTransmitRoute(int fromAreaId, int targetAreaId, TransmitRouteInfo& route);

private:
    bool WalkToTarget();
    bool RetryFromArrivalPoint(Vec3 place);  // if there is no path from here; false if that doesn't help

    XwMainPlayerController& m_player;
    SeekTarget m_target;
    TransmitRouteInfo m_route;
    // Area in which the current step ends. If the player is in another one by then, they have left the route.
    int m_nextAreaId = 0;
};
