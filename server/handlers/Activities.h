// Activities of the events window. handlers/activity.cpp defines some that are always on; others are added like this:
//     static const UsualActivity s_fund({.activityId = 103, .activityType = ActivityType::E_FUND, ...});
// activityClass selects the window that shows it, and the red dot that it lights: see XwLocalActivityDataMgr.h.
#pragma once
#include "ActivityType.h"
#include "activity.h"
#include "items.h"

class Player;
class Server;
class Session;

struct UsualActivity {
    UsualActivity(const Activity& activity);
};

// Registers a function that updates the state of an activity. After every request it is called for each activity of the
// player; changed states are sent to the client. awardState of a reward that can be claimed once is an
// AwardState. The player doesn't see activities whose isOpen is false.
struct OnActivity {
    OnActivity(void (*advance)(Session& session, const Activity& activity, ActivityState& state));
};

// The two activities of this week: one that counts something, and one that leads to another feature. In most weeks,
// that feature gives doubled rewards.
rec::List<Activity> GetActivitiesOfTheWeek();
bool IsOnThisWeek(ActivityType what);
rec::List<ItemMsg> DoubleIfOn(rec::List<ItemMsg> items, ActivityType what);  // doubled while `what` is on

// Returns the rewards that the remaining points of a points exchange would buy, the most expensive first; empty for
// other activities. Changes nothing: the caller gives the rewards and resets the points.
rec::List<ItemMsg> SpendPoints(const Activity& activity, ActivityState state);

void RenewActivities(Server& server, Player& player);  // rebuilds the list of activities; doesn't notify the client
void SendActivities(Session& session);                 // the list, without those that aren't open
// Mails the rewards that the player has reached but not claimed. Types whose rewards can be claimed once must be listed
// in its local variable `isTakenOnce`.
void EndActivity(Server& server, Player& player, const GetActivityListSC& list, const ActivityState& state);
