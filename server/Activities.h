// Activities that are always on, beside those that rows/activity.cpp has of its own:
//     static const UsualActivity s_fund({.activityId = 103, .activityType = 22, ...});
#pragma once
#include "activities.h"

struct UsualActivity {
    UsualActivity(const Activity& activity);
};
