#include "Scheduler.h"

#include "Days.h"
#include "Server.h"
#include "Session.h"

namespace {

constexpr int64_t HOUR = 3600;  // seconds

// Time of the last run, for a player or for the server.
struct Latest {
    int64_t hour = 0;  // since 1970 in UTC+8, which was once the time zone of all servers
    int64_t day = 0;   // as in Days::Today(); 0 in games that were saved at that time
    bool operator==(const Latest&) const = default;
    SAVED("calendar", hour, day)
};

// The numbers of the hour, the day, the week and the month, each counted from a fixed start.
std::array<int64_t, 4> Count(const Latest& time) {
    int64_t day = time.day;
    // The date may have been another one in UTC+8. The earlier one counts. Otherwise players west of there who play
    // every evening would get no new day on the first evening with this version.
    if (!day) day = std::min(time.hour * HOUR, Days::ToSeconds((time.hour - 8) * HOUR * 1000)) / Days::LENGTH;
    const DateTime date = DateTime::FromUnixMs(day * Days::LENGTH * 1000);
    return {time.hour, day, (day - Days::Weekday(day)) / Days::WEEK, date.Year() * 12 + date.Month()};
}

}  // namespace

template <class Whose>
void Scheduler::RunDue(Session& session, Whose& whose, FeatureData& data,
                       std::vector<void (*)(Whose&, int)> Jobs::*jobs) const {
    const Latest now{Clock::UnixMs() / 1000 / HOUR + 8, Days::Today()};
    const Latest before = std::as_const(data).Get<Latest>();
    if (now == before) return;
    Latest& latest = data.Get<Latest>() = now;
    if (now.hour < before.hour) return;  // the clock was set back
    const auto old = Count(before), present = Count(now);
    latest.day = std::max(now.day, old[1]);  // a journey to the west doesn't begin a day again
    const Jobs* periods[] = {&OnNewHour, &OnNewDay, &OnNewWeek, &OnNewMonth};  // the shorter period first
    for (size_t i = 0; i < old.size(); ++i) {
        const int passed = before.hour ? int(present[i] - old[i]) : 1;
        if (passed > 0)
            for (const auto job : periods[i]->*jobs) session.Run([&] { job(whose, passed); }, false);
    }
}

void Scheduler::RunDue(Session& session) const {
    RunDue<Server>(session, session.server, session.server, &Jobs::m_server);
    RunDue<Session>(session, session, session.player, &Jobs::m_players);
}
