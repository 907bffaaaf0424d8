// Timers for singletons, static functions and battles; other components use Invoke. Starting a timer replaces the one
// with the same id. Delays are in seconds of game time, or of battle time if started during a battle tick. Callbacks of
// destroyed objects aren't called.
//     XwTimerMgr::StartTimer(XwTimerID::E_FOLLOW_CAPTAIN, 1.3f, {this, &XwTeamDataMgr::FollowCaptain});
#pragma once
#include "Callback.h"
#include "XwTimerID.h"

class XwTimerMgr {
public:
    static void StartTimer(XwTimerID id, float delay, Callback<> callBack, bool repeate = false);
    static void StopTimer(XwTimerID id);
};
