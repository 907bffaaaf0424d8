#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwTimerMgr.h"

void UnionDataLogic::OnWarTime(int seconds) {
    m_warStateEnds = Time::Real() + float(seconds);
    XwTimerMgr::StartTimer(XwTimerID::E_GUILD_WAR, float(seconds) + 1, Callback<>(this, [] { UnionWar::Request(); }));
}
