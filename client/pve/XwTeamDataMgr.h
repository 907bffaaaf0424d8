// The player's team of adventurers.
#pragma once

class XwTeamDataMgr {
public:
    static void SetDataNull();  // until the server tells it anew
    static bool IsInTeam();
};
