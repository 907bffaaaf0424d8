// The rankings: RankingsOneTypeListInfo::type. Those that end in _EVERYWHERE are for all servers together.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(RankingBoard,
    ARENA = 1, POWER, CREATURES, LEVEL, REAL = 8, TEAM = 12, HUNT, OLD_DOOR, BALANCE,
    REAL_EVERYWHERE = 30, TEAM_EVERYWHERE = 32, OLD_DOOR_EVERYWHERE = 34, PEAK = 36);
// clang-format on
