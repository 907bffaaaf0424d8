// Fights among players: scores and ranks of each kind, and matchmaking.
//
//     Match(session, PvpKind::REAL, TeamType::E_TYPE_REAL_PVP, 1);     // with this line-up, against one opponent
#pragma once
#include <map>

#include "Days.h"
#include "PvpKind.h"
#include "Scheduler.h"
#include "Server.h"
#include "Session.h"
#include "live_fight.h"

struct Bot;

constexpr auto HUNT = PvpKind(100);  // against wild creatures of the catching zone; ranked like the others

struct PvpSeasons {
    struct Season {
        int score = 1000, fights = 0, wins = 0, streak = 0;
        int today = 0;   // fights today
        int month = 0;   // fights this month
        int rested = 0;  // days since the last fight
        MEMBERS(score, fights, wins, streak, today, month, rested)
        int GetWinRate() const { return fights ? wins * 100 / fights : 0; }
        int GetLeft() const;  // fights that can still change the score today
    };
    static constexpr int FIGHTS_PER_DAY = 10;
    static int GetInitialScore(int kind) { return kind == ARENA || kind == HUNT ? 0 : 1000; }
    std::map<int, Season> kinds;
    SAVED("seasons", kinds)
};
PvpSeasons::Season& GetSeason(Player& player, PvpKind kind);
// Place among all players and bots, from 1.
int GetPlace(Server& server, PvpKind kind, const PvpSeasons::Season& season, int64_t day = Days::Today());
int GetPlaceOnList(Server& server, PvpKind kind, const PvpSeasons::Season& season);  // 0 before the first fight

// The ranks of a kind, the lowest first.
struct PvpRank {
    std::string name;
    int minScore, lastPlace;     // lastPlace: the worst place with this rank; 0: any
    int dailyDrop, monthlyDrop;  // drop lists of the rewards
};
std::vector<PvpRank> GetRanks(PvpKind kind);
int GetRank(Server& server, PvpKind kind, const PvpSeasons::Season& season);  // from 1

// Set when a player has left a fight of several players: for a minute they can't search for a free-for-all.
struct Runaway {
    static constexpr int64_t DURATION = 60'000;  // milliseconds
    int64_t until = 0;
    SAVED("runaway", until)
};

rec::List<Card> GetLineUp(Player& player, int formation);

// A side of a fight: a player, or a bot with creatures of this level.
PVPPlayer DescribeSide(Server& server, Player& player, PvpKind kind, const rec::List<Card>& team);
PVPPlayer DescribeSide(Server& server, PlayerId botId, PvpKind kind, int level, size_t creatures);
// A bot with creatures a little weaker than this team, or than the player's line-up.
PVPPlayer DescribeOpponent(Server& server, PlayerId botId, PvpKind kind, const rec::List<Card>& team);
PVPPlayer DescribeOpponent(Server& server, PlayerId botId, PvpKind kind, Player& player, int formation);
// Species that today's yard admits: the bot's own first, then those of other bots.
std::vector<SpeciesId> ListAdmitted(const Bot& bot, int level);

// Begins to search for `others` opposing teams. The result comes with a later reply, to all players of the team.
void Match(Session& session, PvpKind kind, int formation, int others);
void Match(Session& session, PvpKind kind, const PVPTeam& team, int others);
void BeginMatch(Server& server, PvpKind kind, PVPGetBattleSC fight);  // without a search
void CountBalanceFight(Player& player, bool won);                     // counts a fight of the balance battle
int GetBestRun(Player& player);                                       // most wins in one run of it
bool IsSearching(Player& player, PvpKind kind);                       // false once the player knows of the fight
bool CancelMatch(Server& server, Player& player);                     // false if it is too late, see CallOffFight
void EndSearches(Server& server, PvpKind kind);                       // and notifies the players
void ContinueSearch(Session& session);                                // continues a search, and sends its result

// Results.
int GetWinScore(Player& player, PvpKind kind);
void Score(Player& player, PvpKind kind, bool won);  // REAL counts ten times a day
void Score(Player& player, PvpKind kind, bool won, int change);
// Sends the player's present score, except for PEAK, for which clients request it. `counted`: whether the fight that
// has just ended changed it.
void SendScore(Server& server, Player& player, PvpKind kind, bool counted = true);
GetGymInfo DescribeYard(Server& server, Player& player);  // today's yard, and the player's score there

// Teams of two, identified by the captain's player id.
void SendTeamScores(Server& server, Player& player);  // sends their present scores to both
std::vector<PlayerId> ListPairs(Server& server, PlayerId invited);
bool JoinPair(Session& session, PlayerId captain);  // false if the captain hasn't invited the player
void TurnDownPair(Session& session, PlayerId captain);
bool IsReadyForPair(Session& session);  // whether the captain may begin a search with the player at any time
