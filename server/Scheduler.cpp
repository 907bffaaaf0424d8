#include "Scheduler.h"

#include "Days.h"
#include "Server.h"
#include "Session.h"

namespace {

struct Latest {  // time of the last run, for a player or for the server
    int64_t hour = 0;
    static constexpr const char* NAME = "calendar";
    template <class V>
    void Each(V& v) {
        v(hour);
    }
};

// The numbers of an hour, its day, its week and its month, each counted from a fixed start.
std::array<int64_t, 4> Count(int64_t hour) {
    const int64_t day = hour * 3600 / Days::LENGTH;
    const DateTime date = DateTime::FromUnixMs(day * Days::LENGTH * 1000);
    return {hour, day, (day - Days::Weekday(day)) / Days::WEEK, date.Year() * 12 + date.Month()};
}

}  // namespace

template <class Whose>
void Scheduler::RunDue(Session& session, Whose& whose, FeatureData& data,
                       std::vector<void (*)(Whose&, int)> Jobs::*jobs) const {
    const int64_t now = Days::Now() / 3600, before = std::exchange(data.Get<Latest>().hour, now);
    if (now <= before) return;  // true also if the clock was set back
    const auto old = Count(before), present = Count(now);
    const Jobs* periods[] = {&OnNewHour, &OnNewDay, &OnNewWeek, &OnNewMonth};  // the shorter period first
    for (size_t i = 0; i < old.size(); ++i) {
        const int passed = before ? int(present[i] - old[i]) : 1;
        if (passed > 0)
            for (const auto job : periods[i]->*jobs) session.Run([&] { job(whose, passed); }, false);
    }
}

void Scheduler::RunDue(Session& session) const {
    RunDue<Server>(session, session.server, session.server, &Jobs::m_server);
    RunDue<Session>(session, session, session.player, &Jobs::m_players);
}
