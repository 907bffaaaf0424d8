// Events whose button is on the main screen only while the server runs them. A feature registers its event beside its
// handlers:
//     static const LiveEvent s_wheel(ActivityType::E_TURN_TABLE, 12);      // from level 12 on
//     static const LiveEvent s_streets(ActivityType::E_HOMELAND, SystemType::E_System_HomeLand);  // with this feature
//     static const LiveEvent s_boxes(ActivityType::E_MYSTERY_PACKAGE, 12, &ArePaymentsOpen);
// Types that no feature registers are off. Players keep events that older versions opened at a lower level.
#pragma once
#include "ActivityType.h"
#include "SystemType.h"

class Player;
class Session;

struct LiveEvent {
    using Test = bool (*)(Session& session);
    LiveEvent(ActivityType type, int fromLevel, Test isOn = nullptr);  // null: for all players
    LiveEvent(ActivityType type, SystemType feature, Test isOn = nullptr);
    static bool IsLevelReached(Player& player, ActivityType type);
};

// Actions that count for the weekly contest; the player with most of them wins a rare creature.
enum class RareWay { BUY_POWER = 1, BUY_GOLD, SUMMON };
void CountForRareGuest(Player& player, RareWay way, int times = 1);
