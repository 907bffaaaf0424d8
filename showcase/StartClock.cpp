#include "StartClock.h"

#include <cstdio>
#include <stdexcept>

#include "Days.h"

void StartClock() {
    // The player's time zone isn't the server's, so that code that mixes them up fails.
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", false);
    tzset();
    Days::fixedZone = 8 * 3600;
    const char* const told = std::getenv("AT");
    const std::string at = told ? told : "2026-05-01 09:00";
    int year, month, day, hour, minute, second = 0;
    if (at == "now") return;
    if (std::sscanf(at.c_str(), "%d-%d-%d %d:%d:%d", &year, &month, &day, &hour, &minute, &second) < 5)
        throw std::runtime_error("AT isn't a valid time: " + at);
    Clock::Start(DateTime(year, month, day, hour, minute, second));
}
