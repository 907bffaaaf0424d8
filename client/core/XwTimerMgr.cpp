#include "XwTimerMgr.h"

#include "Engine.h"
#include "XwSingleton.h"

namespace {

struct XwTimer {
    XwTimerID timerID;
    float delay, elapsed = 0;
    bool repeate, inBattle;
    Callback<> callBack;  // empty once the timer is stopped
};

struct Timers : XwSingleton<Timers> {
    std::vector<XwTimer> list;

    bool isStepping = false;

    // A timer that is started by another one's callback counts the current frame, but fires in the next frame at the
    // earliest. Otherwise a timer without delay that restarts itself would loop forever.
    void Step() {
        if (Time::Delta() <= 0) return;
        isStepping = true;
        for (size_t i = 0, count = list.size(); i < count; ++i) {
            XwTimer& timer = list[i];
            if (!timer.callBack || timer.inBattle != Engine::IsStepTicking()) continue;
            if ((timer.elapsed += Time::Delta()) < timer.delay) continue;
            const Callback<> callBack = timer.callBack;
            timer.elapsed = 0;
            if (!timer.repeate) timer.callBack = {};
            Guarded("timer of " + callBack.GetName(), callBack);
        }
        isStepping = false;
        std::erase_if(list, [](const XwTimer& timer) { return !timer.callBack; });
    }
};
[[maybe_unused]] const bool s_stepping =
    (Engine::RunEveryFrame(Engine::Phase::Timers, [] { Timers::Instance->Step(); }), true);

}  // namespace

void XwTimerMgr::StartTimer(XwTimerID id, float delay, Callback<> callBack, bool repeate) {
    StopTimer(id);
    Timers::Instance->list.push_back({id, delay, Timers::Instance->isStepping ? Time::Delta() : 0, repeate,
                                      Engine::IsStepTicking(), std::move(callBack)});
}

void XwTimerMgr::StopTimer(XwTimerID id) {
    for (XwTimer& timer : Timers::Instance->list)
        if (timer.timerID == id) timer.callBack = {};
}
