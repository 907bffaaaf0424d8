// Dates and clocks. A DateTime has no time zone: the code that uses it must know whether it is local time or UTC.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// A duration. Days to Milliseconds are its parts (90061 seconds are 1, 1, 1, 1, 0), TotalSeconds is the whole.
struct TimeSpan {
    int64_t ticks = 0;  // 100 nanoseconds each
    static TimeSpan FromSeconds(double seconds);
    int Days() const;
    int Hours() const;
    int Minutes() const;
    int Seconds() const;
    int Milliseconds() const;
    double TotalSeconds() const;
    auto operator<=>(const TimeSpan&) const = default;
};

class DateTime {
public:
    constexpr explicit DateTime(int64_t ticks = 0) : m_ticks(ticks) {}  // 100 ns each since 1 January of year 1
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnixMs(int64_t milliseconds);  // since 1970; returns UTC

    int64_t Ticks() const { return m_ticks; }
    int64_t ToUnixMs() const;  // for a UTC time; fractions are truncated
    int Year() const;
    int Month() const;      // 1 to 12
    int Day() const;        // 1 to 31
    int DayOfWeek() const;  // 0 is Sunday
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    DateTime Date() const;  // the same day at 00:00

    DateTime AddDays(double days) const;
    DateTime AddSeconds(double seconds) const;
    DateTime ToLocal() const;  // from UTC, with the time zone's rules for that date
    DateTime ToUtc() const;    // from local time

    // Supports yyyy MM dd HH mm ss fff and the short forms M d H m s. "d" alone means MM/dd/yyyy.
    std::string ToString(std::string_view format) const;

    TimeSpan operator-(DateTime earlier) const { return {m_ticks - earlier.m_ticks}; }
    DateTime operator+(TimeSpan span) const { return DateTime(m_ticks + span.ticks); }
    auto operator<=>(const DateTime&) const = default;

private:
    int64_t m_ticks;
};

namespace Clock {

DateTime Now();  // local time
DateTime UtcNow();
int64_t UnixMs();  // milliseconds since 1970, UTC
// Real seconds since the program's start, for the main loop. The game itself uses Time::Real().
double SinceStart();

// Stops the clock for the calling thread until Resume has been called as often. Code between them can read the time
// repeatedly without seeing two days at midnight.
void Pause();
void Resume();

// For tests. Set stops the clock at a UTC time until the next Set or Release. Start lets it run from that time on.
void Set(DateTime utc);
void Release();
void Start(DateTime utc);

}  // namespace Clock
