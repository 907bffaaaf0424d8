// Fights of two against two.
#pragma once
#include "two_player_team_pvp.h"

class XwTeamPvpUIWindow {
public:
    static void Create(const Team2PInfoSC& info);
    static void TeamMateCreate(const Team2PJoinSC& join);
    static bool IsOpen();
};
