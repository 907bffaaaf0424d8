#include "StartClock.h"

#include <cstdio>
#include <stdexcept>

#include "Clock.h"

void StartClock() {
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", false);  // not the game's time zone, so that code that mixes them up fails
    tzset();
    const char* const told = std::getenv("AT");
    const std::string at = told ? told : "2026-05-01 09:00";
    int year, month, day, hour, minute, second = 0;
    if (at == "now") return;
    if (std::sscanf(at.c_str(), "%d-%d-%d %d:%d:%d", &year, &month, &day, &hour, &minute, &second) < 5)
        throw std::runtime_error("AT isn't a valid time: " + at);
    Clock::Start(DateTime(year, month, day, hour, minute, second));
}
