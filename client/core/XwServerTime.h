// The server's clock, synchronized by its replies. Times in messages are milliseconds since 1970, UTC.
#pragma once
#include <optional>

#include "Clock.h"

class XwServerTime {
public:
    static void SetServerTime(int64_t serverTime);  // ignores 0 and impossible times
    static void SetZone(int secondsAheadOfUtc);     // default: TIME_ZONE_VAL
    static int64_t GetServerTime();
    static int64_t GetSecondsSince(int64_t serverTime);  // negative for a time in the future
    static int64_t ToMs(int64_t seconds);                // limited: a reply may contain any number
    // The server's local time: it decides when a day begins, and is shown on the main screen.
    static DateTime GetServerDateTime();
    static DateTime ToDateTime(int64_t ms);  // in the player's time zone
    static int64_t ToEpochTime(DateTime local);

    static inline int64_t offsetTime = 0;  // server clock minus device clock, in ms
    static inline std::optional<int> zone;
};
