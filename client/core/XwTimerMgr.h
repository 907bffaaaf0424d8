// Shared timers, one for each id: starting one replaces whoever waits for the same id, of another feature too. They
// count game time; those started inside a battle count its ticks. Callbacks of a component that is gone do nothing.
//     XwTimerMgr::StartTimer(XwTimerID::E_UNKOWN_1, 0.5f, Callback(this, &XwLoginDialogPanel::Hide));
#pragma once
#include "Callback.h"
#include "XwTimerID.h"

class XwTimerMgr {
public:
    static void StartTimer(XwTimerID id, float delay, Callback<> callBack, bool repeate = false);
    static void StopTimer(XwTimerID id);
};
