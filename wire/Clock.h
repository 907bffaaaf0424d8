// Dates and clocks. A DateTime carries no time zone: whoever makes one knows whether it is local time or UTC.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// A length of time. Days to Seconds are its parts (90061 seconds are 1, 1, 1, 1), the Total ones the whole.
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
    static DateTime FromUnixMs(int64_t milliseconds);  // since 1970; gives UTC

    int64_t Ticks() const { return m_ticks; }
    int64_t ToUnixMs() const;  // of a UTC time; the fraction is cut off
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
    DateTime ToLocal() const;  // from UTC, by the zone's rules at that date
    DateTime ToUtc() const;    // from local time

    // yyyy MM dd HH mm ss fff and their short forms (M d H m s); "d" alone is the short date, MM/dd/yyyy.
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
// Real seconds since the program's start, for the frame loop; the game asks Time::Real().
double SinceStart();

// Tests: the clock stands at this UTC time until it is set again or let go. One that was started runs on from there.
void Set(DateTime utc);
void Release();
void Start(DateTime utc);

}  // namespace Clock
