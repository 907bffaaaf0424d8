// Recurring jobs: every hour, at midnight, on Mondays, on the 1st of a month, by the game's clock (see Days.h).
//
//     SERVER_HANDLERS(naps) {
//         router.OnNewDay([](Session& session, int days) { session.player.Get<Naps>().taken = 0; });
//         router.OnNewWeek([](Server& server, int weeks) { server.Edit<Together>().buyers = 0; });  // of all players
//
// A player's jobs run before their next request; clients send one at least every ten seconds. For a player who was
// offline they run once on return, with the number of hours, days, weeks or months that have passed. What they push is
// dropped then, since entering the game sends everything. They also run on a new player's first day.
#pragma once
#include <vector>

class FeatureData;
class Server;
class Session;

class Scheduler {
public:
    class Jobs {
    public:
        void operator()(void (*job)(Session& session, int passed)) { m_players.push_back(job); }
        void operator()(void (*job)(Server& server, int passed)) { m_server.push_back(job); }

    private:
        friend class Scheduler;
        std::vector<void (*)(Session&, int)> m_players;
        std::vector<void (*)(Server&, int)> m_server;
    };
    Jobs OnNewHour, OnNewDay, OnNewWeek, OnNewMonth;

    void RunDue(Session& session) const;  // runs the jobs that are due since the last call

private:
    template <class Whose>
    void RunDue(Session& session, Whose& whose, FeatureData& data,
                std::vector<void (*)(Whose&, int)> Jobs::*jobs) const;
};
