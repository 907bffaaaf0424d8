#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwTimerMgr.h"

void UnionDataLogic::OnWarTime(int seconds) {
    m_warStateEnds = Time::Real() + float(seconds);
    const float delay = float(std::max(0, seconds)) + 1;  // the reply to the request may start the timer again
    XwTimerMgr::StartTimer(XwTimerID::E_GUILD_WAR, delay, Callback<>(this, [] { UnionWar::Request(); }));
}
