// The hours of a day in which something is open, read from a text such as "10:00-22:00". Any other text means the whole
// day.
#pragma once
#include <cstdio>
#include <string>

struct OpeningHours {
    int from = 0, to = 24 * 60;  // minutes since midnight; `to` is the first one that is closed

    explicit OpeningHours(const std::string& text) {
        int hour = 0, minute = 0, lastHour = 0, lastMinute = 0;
        if (std::sscanf(text.c_str(), "%d:%d-%d:%d", &hour, &minute, &lastHour, &lastMinute) < 4) return;
        from = hour * 60 + minute;
        to = lastHour * 60 + lastMinute;
    }
    bool Contains(int minute) const { return minute >= from && minute < to; }
};
