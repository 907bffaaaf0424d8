// Bots: a dozen simulated players with creatures of their own. Every feature that needs other players uses them beside
// the real ones: friends, chat, rankings, guilds, opponents.
//
// Nothing runs for them and nothing is saved: what they have done so far is computed from the date.
//
//     for (const Bot& bot : Bots()) list.push_back(Summary(bot));
#pragma once
#include <span>

#include "Days.h"
#include "Server.h"
#include "arena.h"

struct Bot {
    PlayerId id;
    const char *name, *model;  // the model's name is also that of the portrait
    int level, vipLv;
    SpeciesId follows;  // species of the creature that walks behind them; 0 for none
    std::vector<SpeciesId> team;
    int power = 0;  // of the whole team
};

std::span<const Bot> Bots(int64_t day = Days::Today());  // as they are on that day
void SetBotsStartDay(int64_t since);                     // sets the day on which they have their initial levels
// Pseudo-random number from 0 to below - 1, always the same for the same id, day and `what`, the purpose.
int SeededRandom(int id, int64_t day, int what, int below);
// How diligent a bot is: from 0.6 to 1, constant. Tells them apart once nearly all have reached the highest level.
double GetDiligence(const Bot& bot);
int CountKnownSpecies(const Bot& bot);
int ScoreOf(const Bot& bot, int kind, int64_t day = Days::Today());  // kind: PvpKind; varies a little every day
const Bot* FindBot(PlayerId id);                                     // null for players and unknown ids
// Whether a bot or another player has this name. Ignores case, as the search for players does.
bool IsTaken(Session& session, const std::string& name);

// Likes that players have given to players and bots.
struct Likes {
    std::map<PlayerId, int> counts;  // by the liked player or bot
    SAVED("likes", counts)
};
int GetLikes(Server& server, PlayerId playerId);

PlayerInfo Summary(const Bot& bot);
// What it has evolved into by that level; stops at forms that need awakening.
SpeciesId GrownForm(SpeciesId species, int level);
// These return the same creatures with the same ids each time.
// Evolved as far as that level allows; place wraps around.
Card GetBotCreature(const Bot& bot, size_t place, int level);
rec::List<Card> GetBotTeam(const Bot& bot);

// These accept ids of bots and players. The id of the result is 0 if there is neither.
PlayerInfo SummaryOf(Server& server, PlayerId playerId);
ChallengeTarget DescribeAnybody(Server& server, PlayerId playerId);
// Seconds since they were online; 0 if they are, as bots always are.
int GetSecondsOffline(Server& server, PlayerId playerId);
