// What a task counts: the values of conditionType. In content/world, LOOK_IN_GRASS is written `look-in-grass`.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(TaskKind,
    BEAT = 1, GATHER, TALK, GIVE_CREATURE = 5, LOOK_IN_GRASS, FEED = 9, FIGHT = 11, MASTER = 13, ARENA = 16,
    ARRIVE = 22, OWN, LIVE_FIGHT = 38, SUMMON, BUY_GOLD, BUY = 42, BADGES = 44, STAIRS = 51, BOUNTY,
    ROYAL_FIGHT = 57, SEND_HOME = 66, SEW, LEARN = 69, RAISE, VALLEY = 77, CHOOSE = 95, BURN_INCENSE, WHOLE_DAY = 99,
    HELP_GUILD = 106, GIVE_GUILD = 126);
// clang-format on
