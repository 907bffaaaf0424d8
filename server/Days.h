// Days of the game's clock, which is the same wherever the server and its players are: they begin at midnight, weeks on
// Monday. To run something on each new day, use Scheduler.h.
#pragma once
#include "Clock.h"

namespace Days {
constexpr int64_t LENGTH = 24 * 3600;  // seconds
constexpr int64_t ZONE = 8 * 3600;     // seconds ahead of UTC; the client reads it from TIME_ZONE_VAL
inline int64_t ToSeconds(int64_t unixMs) { return unixMs / 1000 + ZONE; }
inline int64_t Now() { return ToSeconds(Clock::UnixMs()); }
inline int64_t Today() { return Now() / LENGTH; }
inline int SecondsUntil(int64_t day) { return int(day * LENGTH - Now()); }
inline int SecondsToMidnight() { return SecondsUntil(Today() + 1); }

constexpr int64_t WEEK = 7, THURSDAY = 3;                                          // day 0 was a Thursday
inline int64_t Weekday(int64_t day = Today()) { return (day + THURSDAY) % WEEK; }  // 0 is Monday
inline int SecondsToMonday() { return SecondsUntil(Today() + WEEK - Weekday()); }
}  // namespace Days
