// The types of activities (Activity::activityType), and the switches for buttons on the main screen.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(ActivityType,
    E_TOTAL_RECHARGE = 1,
    E_MORE_FROM_MASTERS, E_MORE_ON_THE_ROAD, E_MORE_LESSONS,  // bonuses elsewhere; their pages lead there
    E_EVERY_DAY, E_LEVEL, E_MEALS, E_MONTH_CARD, E_TOTAL_SPENDING = 11, E_SINGLE_RECHARGE, E_SPENDING, E_BARTER, E_RANKING,
    E_TO_THE_SHOP = 19, E_SHOWN_ONLY, E_FUND = 22, E_GUEST_CARD = 25, E_VIP_GIFT = 28, E_FLASH_COMING, E_TURN_TABLE,
    E_LIMIT_MYTHICAL = 32, E_LOOP_CHARGING, E_FLASH_THEME, E_RANK_RECHARGE = 36, E_RANK_DIANMOND, E_RECHARGE_SHOP,
    E_RECHARGE_SCORE_EXCHANGE, E_SCORE_EXCHANGE_2,
    E_DOUBLE_EXPERIENCE, E_DOUBLE_DROPS,  // only switches: the marks at the training ground
    E_EVERT_PACKAGE, E_ALLRANK_RECHARGE = 47, E_MYSTERY_PACKAGE, E_SEVEN_TARGET, E_STAGE_ACTIVITY, E_FUND_2,
    E_VIP_CENTRE = 53, E_LUCK_REWARD, E_QUARTERLYPASS, E_HOMELAND, E_TIMEPET, E_GROUDBUYING, E_INVITE_REWARD_TYPE = 71,
    MAX);
// clang-format on

// Whether a reward that can be claimed once is ready: ActivityState::awardState.
XW_ENUM(AwardState, NOT_REACHED, READY, TAKEN, UNFULFILLED, NEEDS_CARD);
