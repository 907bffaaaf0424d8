// The kinds of battle. The client runs them and reports the result; the server remembers which one is in progress.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(XwInstanceType,
    E_TYPE_NORMAL, E_TYPE_NPC, E_TYPE_DRAGON_CORRIDOR, E_PVP, E_TYPE_MYTHICAL, E_TYPE_GUILD, E_PLUNDER,
    E_PLUNDER_FIGHT_BACK, E_STAR_PALACE, E_FIRST_BATTLE, E_REAL_PVP, E_CHAMPION, E_PVP_ROYAL, E_PVP_DOUBLE,
    E_PVP_TRIPLE, E_PVP_ROTATION, E_PVP_MULTY, E_PVE_DOUBLE, E_SAFARI_TYPE, E_UNION_PVE, E_MINE_FIGHT,
    E_TREASURE_BATTLE, E_HOMELAND_BOSS, E_MAX);
// clang-format on
