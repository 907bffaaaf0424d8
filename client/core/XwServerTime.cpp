#include "XwServerTime.h"

#include "Texts.h"
#include "XwSingleton.h"
#include "XwUtils.h"

static const Singletons::ResetAtLogin s_reset(XwServerTime::offsetTime, XwServerTime::zone);

void XwServerTime::SetServerTime(int64_t serverTime) {
    constexpr int64_t YEAR_10000 = 253'402'300'800'000;
    if (serverTime > 0 && serverTime < YEAR_10000) offsetTime = serverTime - Clock::UnixMs();
}
void XwServerTime::SetZone(int secondsAheadOfUtc) { zone = secondsAheadOfUtc; }
int64_t XwServerTime::GetServerTime() { return Clock::UnixMs() + offsetTime; }
int64_t XwServerTime::GetSecondsSince(int64_t serverTime) {
    return (GetServerTime() - std::max<int64_t>(0, serverTime)) / 1000;  // a reply may contain any number
}
int64_t XwServerTime::ToMs(int64_t seconds) {
    constexpr int64_t YEAR_10000 = 253'402'300'800;
    return std::clamp(seconds, -YEAR_10000, YEAR_10000) * 1000;
}
DateTime XwServerTime::GetServerDateTime() {
    return DateTime::FromUnixMs(GetServerTime())
        .AddSeconds(zone ? *zone : XwUtils::ParseInt(Text("TIME_ZONE_VAL")) * 3600);
}
DateTime XwServerTime::ToDateTime(int64_t ms) { return DateTime::FromUnixMs(ms).ToLocal(); }
int64_t XwServerTime::ToEpochTime(DateTime local) { return local.ToUtc().ToUnixMs(); }
