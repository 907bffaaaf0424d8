#include "Clock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace {

using namespace std::chrono;

constexpr int64_t MS = 10'000, SECOND = 1000 * MS, MINUTE = 60 * SECOND, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
constexpr sys_days DAY_ONE = year(1) / January / 1;
constexpr int64_t UNIX_START = (sys_days(year(1970) / January / 1) - DAY_ONE).count() * DAY;

const steady_clock::time_point s_start = steady_clock::now();
std::atomic<int64_t> s_fixed = -1;  // time of a stopped clock in ticks; -1 if it is running
std::atomic<int64_t> s_ahead = 0;   // ticks added to the machine's time
thread_local int s_pauses = 0;      // calls of Pause minus those of Resume
thread_local DateTime s_moment;     // the time while it is paused

year_month_day DayOf(int64_t ticks) { return DAY_ONE + days(ticks / DAY); }
std::time_t ToTimeT(int64_t ticks) { return std::time_t((ticks - UNIX_START) / SECOND - (ticks < UNIX_START)); }

// How far local time is ahead of UTC, in ticks. `ticks` is a UTC time.
int64_t ZoneAt(int64_t ticks) {
    const std::time_t seconds = ToTimeT(ticks);
    std::tm local{};
    localtime_r(&seconds, &local);
    return int64_t(local.tm_gmtoff) * SECOND;
}

void Put(std::string& out, int value, int digits) {
    const std::string text = std::to_string(value);
    if (int(text.size()) < digits) out.append(size_t(digits) - text.size(), '0');
    out += text;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) { return {std::llround(seconds * SECOND)}; }
int TimeSpan::Days() const { return int(ticks / DAY); }
int TimeSpan::Hours() const { return int(ticks / HOUR % 24); }
int TimeSpan::Minutes() const { return int(ticks / MINUTE % 60); }
int TimeSpan::Seconds() const { return int(ticks / SECOND % 60); }
int TimeSpan::Milliseconds() const { return int(ticks / MS % 1000); }
double TimeSpan::TotalSeconds() const { return double(ticks) / SECOND; }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
    : m_ticks((sys_days(std::chrono::year(year) / month / day) - DAY_ONE).count() * DAY + hour * HOUR +
              minute * MINUTE + second * SECOND) {}

DateTime DateTime::FromUnixMs(int64_t milliseconds) {
    constexpr int64_t MAX_UNIX_MS = INT64_MAX / MS / 2;  // 14,000 years
    return DateTime(UNIX_START + std::clamp(milliseconds, -MAX_UNIX_MS, MAX_UNIX_MS) * MS);
}
int64_t DateTime::ToUnixMs() const { return (m_ticks - UNIX_START) / MS; }

int DateTime::Year() const { return int(DayOf(m_ticks).year()); }
int DateTime::Month() const { return int(unsigned(DayOf(m_ticks).month())); }
int DateTime::Day() const { return int(unsigned(DayOf(m_ticks).day())); }
int DateTime::DayOfWeek() const { return int((m_ticks / DAY + 1) % 7); }  // 1 January of year 1 was a Monday
int DateTime::Hour() const { return int(m_ticks / HOUR % 24); }
int DateTime::Minute() const { return int(m_ticks / MINUTE % 60); }
int DateTime::Second() const { return int(m_ticks / SECOND % 60); }
int DateTime::Millisecond() const { return int(m_ticks / MS % 1000); }
DateTime DateTime::Date() const { return DateTime(m_ticks - m_ticks % DAY); }

DateTime DateTime::AddDays(double days) const { return AddSeconds(days * 86400); }
DateTime DateTime::AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
DateTime DateTime::ToLocal() const { return DateTime(m_ticks + ZoneAt(m_ticks)); }

DateTime DateTime::ToUtc() const {
    // The offset that applies at the first guess decides, so that hours that are skipped or occur twice give a result,
    // too.
    const int64_t guess = m_ticks - ZoneAt(m_ticks);
    return DateTime(m_ticks - ZoneAt(guess));
}

std::string DateTime::ToString(std::string_view format) const {
    if (format == "d") format = "MM/dd/yyyy";
    std::string out;
    while (!format.empty()) {
        const char letter = format[0];
        const int count = int(std::min(format.find_first_not_of(letter), format.size()));
        switch (letter) {
            case 'y': count > 2 ? Put(out, Year(), count) : Put(out, Year() % 100, count); break;
            case 'M': Put(out, Month(), count); break;
            case 'd': Put(out, Day(), count); break;
            case 'H': Put(out, Hour(), count); break;
            case 'm': Put(out, Minute(), count); break;
            case 's': Put(out, Second(), count); break;
            case 'f': Put(out, Millisecond(), 3); break;
            default: out.append(format.substr(0, size_t(count)));
        }
        format.remove_prefix(size_t(count));
    }
    return out;
}

namespace Clock {

DateTime UtcNow() {
    if (s_pauses) return s_moment;
    if (const int64_t fixed = s_fixed; fixed >= 0) return DateTime(fixed);
    const int64_t now = duration_cast<nanoseconds>(system_clock::now().time_since_epoch()).count() / 100;
    return DateTime(UNIX_START + now + s_ahead);
}
DateTime Now() { return UtcNow().ToLocal(); }
int64_t UnixMs() { return UtcNow().ToUnixMs(); }
double SinceStart() { return duration<double>(steady_clock::now() - s_start).count(); }

void Pause() {
    s_moment = UtcNow();
    ++s_pauses;
}
void Resume() { --s_pauses; }

void Set(DateTime utc) { s_fixed = utc.Ticks(); }
void Release() { s_fixed = -1; }
void Start(DateTime utc) {
    Release();
    s_ahead += (utc - UtcNow()).ticks;
}

}  // namespace Clock
