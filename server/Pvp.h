// Fights among players: how a player stands in each kind of them, and how he meets others.
//
//     Match(session, PvpKind::REAL, TeamType::E_TYPE_REAL_PVP, 1);     // with that line-up, against one other
#pragma once
#include <map>

#include "Days.h"
#include "PvpKind.h"
#include "Scheduler.h"
#include "Server.h"
#include "Session.h"
#include "realtime_pvp_fight.h"

struct Bot;

constexpr auto HUNT = PvpKind(100);  // against the wild ones of the hunting ground, and ranked like the others

struct PvpSeasons {
    struct Season {
        int score = 1000, fights = 0, wins = 0, streak = 0;
        int today = 0;   // fights
        int month = 0;   // the same
        int rested = 0;  // days since the latest
        template <class V>
        void Each(V& v) {
            v(score, fights, wins, streak, gone, today, month, rested);
        }
        int GetWinRate() const { return fights ? wins * 100 / fights : 0; }
        int GetLeft() const;  // fights that still count today
    };
    static constexpr int A_DAY = 10;
    static int FirstScore(int kind) { return kind == ARENA || kind == HUNT ? 0 : 1000; }
    std::map<int, Season> kinds;
    static constexpr const char* NAME = "seasons";
    template <class V>
    void Each(V& v) {
        v(kinds);
    }
};
PvpSeasons::Season& GetSeason(Player& player, PvpKind kind);
// Among everybody, from 1.
int GetPlace(Server& server, PvpKind kind, const PvpSeasons::Season& season, int64_t day = Days::Today());
int GetPlaceOnList(Server& server, PvpKind kind, const PvpSeasons::Season& season);  // 0: he has never fought

// The ranks of each kind, from the lowest up.
struct PvpRank {
    std::string name;
    int minScore, lastPlace;     // who stands behind that place isn't there yet; 0: everybody
    int dailyDrop, monthlyDrop;  // what they bring
};
std::vector<PvpRank> GetRanks(PvpKind kind);
int GetRank(Server& server, PvpKind kind, const PvpSeasons::Season& season);  // from 1

// From a fight of several, who have waited for him: for a while nobody lets him in again.
struct Runaway {
    static constexpr int64_t LASTS = 60'000;  // milliseconds
    int64_t until = 0;
    static constexpr const char* NAME = "runaway";
    template <class V>
    void Each(V& v) {
        v(until);
    }
};

// The creatures of a line-up, in its order.
rec::List<Card> GetLineUp(Player& player, int formation);

// A side of a fight: a player of this server or one of its people, whose creatures are as old as asked.
PVPPlayer DescribeSide(Server& server, Player& player, PvpKind kind, const rec::List<Card>& team);
PVPPlayer DescribeSide(Server& server, int person, PvpKind kind, int level, size_t creatures);
PVPPlayer DescribeEqual(Server& server, int person, PvpKind kind, const rec::List<Card>& team);    // of that team
PVPPlayer DescribeEqual(Server& server, int person, PvpKind kind, Player& player, int formation);  // of the player
// Species that today's yard admits: his own, then what friends lend him.
std::vector<int> ListAdmitted(const Bot& person, int level);

// Somebody is found, sooner or later: the client hears of it after this answer. Those who search as one hear it both.
void Match(Session& session, PvpKind kind, int formation, int others);
void Match(Session& session, PvpKind kind, const PVPTeam& team, int others);
void BeginMatch(Server& server, PvpKind kind, PVPGetBattleSC fight);  // who fights is certain
void CountBorrowed(Player& player, bool won);                         // a fight of the balance battle
int GetBestRun(Player& player);                                       // its wins
bool CancelMatch(Server& server, Player& player);                     // false: somebody else waits in the fight
void EndSearches(Server& server, PvpKind kind);                       // nobody comes any more, and each is told so
void TellMatch(Session& session);

// After it.
int GainOfWin(Player& player, PvpKind kind);
void Score(Player& player, PvpKind kind, bool won);  // one against one counts ten times a day
void Score(Player& player, PvpKind kind, bool won, int change);
void TellScore(Server& server, Player& player, PvpKind kind);  // of everybody against everybody

// Teams of two, by their captains.
void TellTeam(Server& server, Player& player);  // how both stand now
std::vector<int> ListPairs(Server& server, int invited);
bool JoinPair(Session& session, int captain);  // false: he hasn't invited the player
void TurnDownPair(Session& session, int captain);
