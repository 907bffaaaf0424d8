// What comes round: every hour, at midnight, on Mondays, on the 1st, by the clock of the main screen.
//
//     SERVER_HANDLERS(naps) {
//         router.OnNewDay([](Session& session, int days) { session.player.Get<Naps>().taken = 0; });
//         router.OnNewWeek([](Server& server, int weeks) { server.Get<Together>().buyers = 0; });    // what all share
//
// A player's jobs run before his next request; the client sends one every ten seconds at least. Who was away has
// them when he comes back, once, with how many have passed meanwhile; what they push is left out then, since entering
// the game tells him everything. A new player's first day is a new one too.
#pragma once
#include <vector>

class FeatureData;
class Server;
class Session;

// Stands in a part's list of members where it once kept a day, so that what lies behind in saved files is still found.
inline struct Gone {
    template <class V>
    void Each(V&) {}
} gone;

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

    void RunDue(Session& session) const;  // does what has come round since the last time

private:
    template <class Whose>
    void RunDue(Session& session, Whose& whose, FeatureData& data,
                std::vector<void (*)(Whose&, int)> Jobs::*jobs) const;
};
