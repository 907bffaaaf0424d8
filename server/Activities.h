// Activities that are always on, beside those that rows/activity.cpp has of its own:
//     static const UsualActivity s_fund({.activityId = 103, .activityType = 22, ...});
#pragma once
#include "activities.h"

class Player;

struct UsualActivity {
    UsualActivity(const Activity& activity);
};

// Brings the state of an activity up to date; called for each of them after every request. The player is told when
// anything has changed.
struct OnActivity {
    OnActivity(void (*advance)(Player& player, const Activity& activity, ActivityState& state));
};
