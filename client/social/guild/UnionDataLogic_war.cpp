#include "HttpMgr.h"
#include "UnionDataLogic.h"
#include "XwTimerMgr.h"
#include "guild_war.h"

void UnionDataLogic::OnWarTime(int seconds) {
    m_warStateEnds = Time::Real() + float(seconds);
    if (seconds <= 0) return;                // some servers don't tell when the next war begins
    const float delay = float(seconds) + 1;  // the reply to the request may start the timer again
    XwTimerMgr::StartTimer(XwTimerID::E_GUILD_WAR, delay,
                           Callback<>(this, [] { HttpMgr::HttpCmdRequest(GuildWarPointInfoCS{}); }));
}
