// Days as the players' clocks have them: they begin at midnight, weeks on Mondays. Whoever waits for a new one lets the
// calendar call him, see Calendar.h.
#pragma once
#include "Clock.h"

namespace Days {
constexpr int64_t LENGTH = 24 * 3600;  // seconds
inline int64_t Now() { return Clock::UnixMs() / 1000 + Clock::Zone(); }
inline int64_t Today() { return Now() / LENGTH; }
inline int SecondsUntil(int64_t day) { return int(day * LENGTH - Now()); }
inline int SecondsToMidnight() { return SecondsUntil(Today() + 1); }

constexpr int64_t WEEK = 7, THURSDAY = 3;                                          // the first day of all
inline int64_t Weekday(int64_t day = Today()) { return (day + THURSDAY) % WEEK; }  // 0 is Monday
inline int SecondsToMonday() { return SecondsUntil(Today() + WEEK - Weekday()); }
}  // namespace Days
