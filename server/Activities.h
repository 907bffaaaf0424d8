// Activities that are always on, beside those that handlers/activity.cpp has of its own:
//     static const UsualActivity s_fund({.activityId = 103, .activityType = ActivityType::E_FUND, ...});
// activityClass tells where it stands, and so which red dot it lights: see XwLocalActivityDataMgr.h.
#pragma once
#include "ActivityType.h"
#include "activities.h"
#include "item_stacks_and_rewards.h"

class Player;
class Server;

struct UsualActivity {
    UsualActivity(const Activity& activity);
};

// Brings the state of an activity up to date; called for each of them after every request. The player is told when
// anything has changed. awardState of a step that is taken once: 0 not reached, 1 waits, 2 taken.
struct OnActivity {
    OnActivity(void (*advance)(Player& player, const Activity& activity, ActivityState& state));
};

// Two take turns each week: one that counts something, and one that leads to where there is more of something.
rec::List<Activity> GetActivitiesOfTheWeek();
bool IsPlentiful(ActivityType what);                                       // one of those that lead to more
rec::List<ItemMsg> GiveMore(rec::List<ItemMsg> items, ActivityType what);  // twice as many in its week

// What the points that are left can still be exchanged for, the dearest first.
rec::List<ItemMsg> SpendPoints(const Activity& activity, ActivityState state);

void RenewActivities(Server& server, Player& player);  // what is on may have changed; the client isn't told
// Prizes that wait come by letter, but only those of the kinds that it names: a new kind whose steps are taken once
// belongs there, too.
void EndActivity(Server& server, Player& player, const GetActivityListSC& list, const ActivityState& state);
