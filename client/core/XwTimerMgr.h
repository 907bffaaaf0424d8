// Shared timers, one for each id: starting a timer replaces the one with the same id, even if another feature started
// it. Delays are in seconds of game time, or of battle time if started during a battle tick. Callbacks of destroyed
// components aren't called.
//     XwTimerMgr::StartTimer(XwTimerID::E_UNKOWN_1, 0.5f, Callback(this, &XwLoginDialogPanel::Hide));
#pragma once
#include "Callback.h"
#include "XwTimerID.h"

class XwTimerMgr {
public:
    static void StartTimer(XwTimerID id, float delay, Callback<> callBack, bool repeate = false);
    static void StopTimer(XwTimerID id);
};
