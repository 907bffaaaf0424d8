// The server's clock, as far as replies have told it. Times of messages are milliseconds since 1970, UTC.
#pragma once
#include "Clock.h"

class XwServerTime {
public:
    static void SetServerTime(int64_t serverTime);  // 0 changes nothing
    static int64_t GetServerTime();
    static DateTime GetServerDateTime();     // by which its days begin, and which the main screen shows
    static DateTime ToDateTime(int64_t ms);  // in the player's time zone
    static int64_t ToEpochTime(DateTime local);

private:
    static inline int64_t offsetTime = 0;  // the server's clock minus the device's
};
