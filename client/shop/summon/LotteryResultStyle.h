// The kinds of summon; MallExpendModel::operationId is one higher. Those with TEN bring ten results. Those from
// THING_GOLD_ONE on bring items only.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(LotteryResultStyle,
    SHOW_GOLD_ONE, SHOW_GOLD_TEN, SHOW_DIAMOND_ONE, SHOW_DIAMOND_TEN, SHOW_VIP_ONE, SHOW_VIP_TEN,
    THING_GOLD_ONE, THING_GOLD_TEN, THING_DIAMOND_ONE, THING_DIAMOND_TEN, THING_CARRIED, MAX);
// clang-format on
