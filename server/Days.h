// Days of the game's clock. It shows the local time of the server's machine, also to players elsewhere. Days begin at
// midnight, weeks on Monday. To run something on each new day, use Scheduler.h.
#pragma once
#include <optional>

#include "Clock.h"

namespace Days {
constexpr int64_t LENGTH = 24 * 3600;  // seconds
inline std::optional<int> fixedZone;   // for tests: seconds ahead of UTC, instead of the machine's time zone

inline int GetZone(int64_t unixMs = Clock::UnixMs()) {  // seconds ahead of UTC at that time
    const DateTime utc = DateTime::FromUnixMs(unixMs);
    return fixedZone ? *fixedZone : int((utc.ToLocal() - utc).TotalSeconds());
}
inline int64_t ToSeconds(int64_t unixMs) { return unixMs / 1000 + GetZone(unixMs); }
inline int64_t Now() { return ToSeconds(Clock::UnixMs()); }  // jumps when summer time begins or ends
inline int64_t Today() { return Now() / LENGTH; }
inline int MinuteOfDay() { return int(Now() % LENGTH / 60); }
inline int SecondsUntil(int64_t day) { return int(day * LENGTH - Now()); }
inline int SecondsToMidnight() { return SecondsUntil(Today() + 1); }

constexpr int64_t WEEK = 7, THURSDAY = 3;                                          // day 0 was a Thursday
inline int64_t Weekday(int64_t day = Today()) { return (day + THURSDAY) % WEEK; }  // 0 is Monday
inline int SecondsToMonday() { return SecondsUntil(Today() + WEEK - Weekday()); }
}  // namespace Days
