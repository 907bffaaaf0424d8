// A player's present fight and their wins. The client plays fights; the server pays the reward, once, and only for a
// fight that it has begun. Each kind of fight has two handlers among the SERVER_HANDLERS of its feature:
//
//     router.On(&BeginRaid);                                         // checks, takes the price and calls BeginBattle
//     router.OnBattleEnd({XwInstanceType::E_MINE_FIGHT}, &EndRaid);  // gives the reward
#pragma once
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "Player.h"
#include "Scheduler.h"
#include "ShowType.h"
#include "XwInstanceType.h"
#include "battle_common.h"

class Server;
class Session;

struct Battle {
    int kind = 0;      // XwInstanceType
    int opponent = 0;  // depends on the kind: id of an NPC, level, place on a map, PvpKind...; 0 if there is no fight
    rec::List<Enemy> enemies;   // wild creatures only
    bool isLured = false;       // the enemies were attracted by incense
    rec::List<ItemMsg> reward;  // for a win, if known from the start
    int bellsUsed = 0;          // bells used in it so far
    bool isOld = false;         // began on an earlier day
    bool isLeft = false;        // the player left the game and hasn't been asked yet whether to continue; not saved
    MEMBERS(kind, opponent, enemies, isLured, reward, bellsUsed, isOld)
};
// The search for a species in the grass.
struct WildSearch {
    SpeciesId species;
    int missed = 0;  // encounters since the search began or the species was last met, in which it could have come
    MEMBERS(species, missed)
};
struct Battles {
    Battle now;
    // The fight from which a teammate called the player to `now`. The client may still report its end.
    Battle before;
    std::map<int, int> wins;  // by id of the NPC or, among players, by PvpKind
    int lossesRewarded = 0;   // lost fights that have given experience today
    int lastMetInGrass = 0;   // enemy ID; not saved
    int64_t fought = 0;       // wins so far account for the time until then, see HadTimeToWin; milliseconds, not saved
    std::set<int> today;      // ids of the NPCs beaten today on the long stairs and in the valley for two
    WildSearch search;        // the last one; continues when the player looks for the same species again
    SAVED("battles", wins, now, lossesRewarded, today, search)
};

void BeginBattle(Player& player, const Battle& battle);
void OfferUnfinishedBattle(Session& session);  // lets a player who left the game during a wild battle continue it
// Ends the present fight and returns it. If it isn't of one of these kinds, replies by itself and returns nullopt.
std::optional<Battle> EndBattle(Session& session, const std::vector<int>& kinds);

// Has to be called for every win, also among players (E_REAL_PVP): everything that counts wins relies on it. For
// opponents swept `times` times instead of fought, `sweptArea` is their area; the player's creatures gain nothing then.
void CountWin(Server& server, Player& player, const Battle& battle, int times = 1, int sweptArea = 0);

// Whether the player has had enough time for another win, which then counts as fought. For fights whose wins nothing
// else limits: a modified client could report them without end.
bool HadTimeToWin(Player& player);

// Gives the usual small reward of a win and returns it for the result screen.
rec::List<ItemMsg> GiveWinReward(Session& session, ShowType told = SHOWN_ELSEWHERE);
constexpr int WIN_DROP_LIST = 650302;  // drop list of that reward
// Adds the player's experience for a fight that takes effort (FightExperience.h). `level` is that of the strongest
// opponent. An NPC who is in Battles::today brings none. Other fights mustn't be repeatable at will.
void AddFightExperience(rec::List<ItemMsg>& reward, const Player& player, int level, int npc = 0);
int GetStrongestLevel(const rec::List<int>& enemies);  // by their ids; 0 if there are none
// Takes the items that were used up in the battle, including fruit that creatures carried. Never adds any, whatever the
// client reports.
void RemoveUsedItems(Session& session, const rec::List<UsedItem>& used);

// Picks a wild creature for the player to meet in this grass. nullopt if there is none, or if the grass isn't in the
// player's area. `search` makes its species more likely, and counts the encounter.
std::optional<Enemy> PickWildCreature(Session& session, int grass, WildSearch* search = nullptr);
void BeginWildBattle(Player& player, Battle battle);  // sets its kind: the catching zone has its own
Card MakeCaught(Server& server, const Enemy& enemy);  // the creature that the player gets
void GiveTeamExperience(Session& session, const rec::List<Enemy>& beaten);  // gives the main team experience
void GiveTeamExperience(Session& session, float experience);
