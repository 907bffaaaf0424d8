// What has a button on the main screen only while the server runs it. A feature says so beside its handlers:
//     static const LiveEvent s_wheel(ActivityType::E_TURN_TABLE, 12);      // from this level on
// Switches that no feature names stay off.
#pragma once
#include "ActivityType.h"

class Player;

struct LiveEvent {
    LiveEvent(ActivityType type, int fromLevel,
              bool (*isOn)(Player& player) = nullptr);  // for everybody unless told otherwise
};

// Whoever does most of these in a week takes the rare guest home.
enum class RareWay { BUY_POWER = 1, BUY_GOLD, SUMMON };
void CountForRareGuest(Player& player, RareWay way, int times = 1);
