// The kinds of line-ups: Formation::type. The client's windows for editing them use Formationtype.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(TeamType,
    E_TYPE_PVE = 1, E_TYPE_PVP, E_TYPE_REAL_PVP, E_TYPE_CHAMPION, E_TYPE_ROAD_MUSEUM_PVP, E_TYPE_RoYAL,
    E_TYPE_TEAM_PVP, E_TYPE_TEAM_PVE, E_TYPE_RoYAL_SD, E_TYPE_ANIMAT, E_TYPE_GULIDWAR, E_TYPE_SAFARI_TYPE = 13,
    E_TYPE_UNION_PVE = 25, E_TYPE_MINE, E_TYPE_PREAK, E_TYPE_HOMELAND_BOSS);
// clang-format on
