#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwTimerMgr.h"

void UnionDataLogic::OnWarTime(int seconds) {
    m_warStateEnds = Time::Real() + float(seconds);
    if (seconds <= 0) return;                // some servers don't tell when the next war begins
    const float delay = float(seconds) + 1;  // the reply to the request may start the timer again
    XwTimerMgr::StartTimer(XwTimerID::E_GUILD_WAR, delay, Callback<>(this, [] { UnionWar::Request(); }));
}
