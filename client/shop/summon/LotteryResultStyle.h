// The kinds of summon, also the rows of their prices and free times. Those with "TEN" bring ten. From THING on only
// things come.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(LotteryResultStyle,
    SHOW_GOLD_ONE, SHOW_GOLD_TEN, SHOW_DIAMOND_ONE, SHOW_DIAMOND_TEN, SHOW_VIP_ONE, SHOW_VIP_TEN,
    THING_GOLD_ONE, THING_GOLD_TEN, THING_DIAMOND_ONE, THING_DIAMOND_TEN, THING_CARRIED, MAX);
// clang-format on
