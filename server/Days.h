// Days as the players' clocks have them: what is there once a day comes back at midnight.
#pragma once
#include "Clock.h"

namespace Days {
constexpr int64_t LENGTH = 24 * 3600;  // seconds
inline int64_t Now() { return Clock::UnixMs() / 1000 + Clock::Zone(); }
inline int64_t Today() { return Now() / LENGTH; }
inline int SecondsUntil(int64_t day) { return int(day * LENGTH - Now()); }
}  // namespace Days
