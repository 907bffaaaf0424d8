// Stops the clock at the given time, in the zone of the main screen's clock, for as long as the object lives.
#pragma once
#include "Days.h"

struct FakeClock {
    explicit FakeClock(DateTime time) { Set(time); }
    ~FakeClock() { Clock::Release(); }
    static void Set(DateTime time) { Clock::Set(time.AddSeconds(-Days::GetZone())); }
};

// Rows for TEST_EACH: moments at which date code often fails.
struct Moment {
    const char* name;
    DateTime utc;
    const char* zone;  // the player's, as in TZ
    void Begin() const {
        setenv("TZ", zone, 1);
        tzset();
        Clock::Start(utc);
    }
};
inline const Moment MOMENTS[] = {
    {"Sunday night", DateTime(2027, 1, 3, 15, 59, 40), "EST5EDT,M3.2.0,M11.1.0"},
    {"a year's end", DateTime(2026, 12, 31, 15, 59, 45), "<+14>-14"},
    {"a short night", DateTime(2027, 3, 14, 6, 59, 45), "EST5EDT,M3.2.0,M11.1.0"},
    {"a leap day", DateTime(2028, 2, 28, 15, 59, 45), "CST-8"},
};
