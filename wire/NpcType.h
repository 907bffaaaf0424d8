// The kinds of NPCs, and how they move.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(NpcType,
    NpcType_Normal = 1, NpcType_Battle, NpcType_DragonSquad, NpcType_Champion, NpcType_DupBoss, NpcType_DupMonster,
    NpcType_DupRareBoss, NpcType_Practice, NpcType_PetCenter = 10);

XW_ENUM(CruiseMode, Normal, Field, Up, Down, Left, Right);
// clang-format on
