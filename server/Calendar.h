// What comes round: every hour, at midnight, on Mondays, on the 1st, by the clock of the main screen.
//
//     SERVER_ROWS(naps) {
//         table.OnNewDay([](Session& session, int days) { session.player.Get<Naps>().taken = 0; });
//         table.OnNewWeek([](Server& server, int weeks) { server.Get<Together>().buyers = 0; });    // what all share
//
// A player's turn comes before his next request; the client sends one every ten seconds at least. Who was away has it
// when he comes back, once, with how many have passed meanwhile; what it pushes is left out then, since entering the
// game tells him everything. A new player's first day is a new one too.
#pragma once
#include <vector>

class Parts;
class Server;
class Session;

// Stands in a part's list of members where it once kept a day, so that what lies behind in saved files is still found.
inline struct Gone {
    template <class V>
    void Each(V&) {}
} gone;

class Calendar {
public:
    class Turns {
    public:
        void operator()(void (*turn)(Session& session, int passed)) { m_players.push_back(turn); }
        void operator()(void (*turn)(Server& server, int passed)) { m_server.push_back(turn); }

    private:
        friend class Calendar;
        std::vector<void (*)(Session&, int)> m_players;
        std::vector<void (*)(Server&, int)> m_server;
    };
    Turns OnNewHour, OnNewDay, OnNewWeek, OnNewMonth;

    void Turn(Session& session) const;  // does what has come round since the last time

private:
    template <class Whose>
    void Turn(Session& session, Whose& whose, Parts& parts, std::vector<void (*)(Whose&, int)> Turns::*turns) const;
};
