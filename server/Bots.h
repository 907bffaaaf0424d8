// The other players of the valley: a dozen bots with creatures, habits and opinions, and whoever else has played here.
// Whatever needs other people takes them from here: friends, chats, rankings, guilds, opponents.
//
// The bots live on, though nothing runs for them and nothing is kept: all that they have done follows from the day.
//
//     for (const Bot& bot : Bots()) list.push_back(Summary(bot));
#pragma once
#include <span>

#include "Days.h"
#include "Server.h"
#include "arena_rankings_gyms.h"

struct Bot {
    int id;
    const char *name, *model;  // the model is the portrait too
    int level, vipLv;
    int follows;            // species of the creature behind him; 0 for none
    std::vector<int> team;  // species
    int power = 0;          // of the whole team
};

std::span<const Bot> Bots(int64_t day = Days::Today());  // as they are then
void LetBotsGrow(int64_t since);                         // from that day on: then they were as young as they began
// What a day has for somebody, always the same: from 0 to below. Each `what` has a chance of its own.
int SeededRandom(int person, int64_t day, int what, int below);
// Nearly all come to the highest level, but some take more trouble than others: from 0.6 to 1, always the same.
double GetTrouble(const Bot& person);
int CountKnownSpecies(const Bot& person);
int ScoreOf(const Bot& person, int kind, int64_t day = Days::Today());  // PvpKind; a little up or down every day
const Bot* FindBot(int id);                                             // none: it is a player, or nobody
// By one of them or by another player. Whoever looks for a name finds it in capitals, too.
bool IsTaken(Session& session, const std::string& name);

// How many have a soft spot for him.
struct Likes {
    std::map<int, int> counts;  // from players, by whom they like
    static constexpr const char* NAME = "likes";
    template <class V>
    void Each(V& v) {
        v(counts);
    }
};
int GetLikes(Server& server, int playerId);

PlayerInfo Summary(const Bot& person);
int GrownForm(int species, int level);  // what it has become by then, as far as nobody had to wake it
// The same creatures, with the same ids, each time.
Card CreatureOf(const Bot& person, size_t place, int level);  // in the form of that level; the first ones come again
rec::List<Card> TeamOf(const Bot& person);

// Anybody, also a player of this server; id 0 when there is nobody.
PlayerInfo SummaryOf(Server& server, int playerId);
ChallengeTarget DescribeAnybody(Server& server, int playerId);
int GetTimeAway(Server& server, int playerId);  // seconds; 0: he is there, as strangers always are
