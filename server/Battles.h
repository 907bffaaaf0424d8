// A player's fights: the one under way, and whom he has beaten. The client plays them; the server pays for those alone
// that have begun, and once for each. A kind of fight stands with its feature, in two handlers of its SERVER_HANDLERS:
//
//     router.On(E_CRYSTAL_MSG_9608, &BeginRaid);      // checks, takes what it costs and calls BeginBattle
//     router.OnBattleEnd({XwInstanceType::E_MINE_FIGHT}, E_CRYSTAL_MSG_9610, &EndRaid);    // what it brings
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "Player.h"
#include "Scheduler.h"
#include "ShowType.h"
#include "XwInstanceType.h"

class Server;
class Session;

struct Battle {
    int kind = 0;               // XwInstanceType
    int against = 0;            // a person, a level, a point on a map, a PvpKind; 0: no fight
    rec::List<Enemy> enemies;   // in the wild
    bool isLured = false;       // by incense
    rec::List<ItemMsg> reward;  // of a win, if that is certain from the start
    int calls = 0;              // bells that rang in it
    template <class V>
    void Each(V& v) {
        v(kind, against, enemies, isLured, reward, calls);
    }
};
struct Battles {
    Battle now;
    Battle before;            // what he was at when he was called to that one: he may not have heard of it yet
    std::map<int, int> wins;  // over people, by their id, and among players, by PvpKind
    int lessons = 0;          // that lost fights have given today
    static constexpr const char* NAME = "battles";
    template <class V>
    void Each(V& v) {
        v(gone, gone, gone, gone, wins, gone, now, lessons);
    }
};

void BeginBattle(Player& player, const Battle& battle);
// It is over, if it is one of these kinds. Else none and a refusal.
std::optional<Battle> EndBattle(Session& session, const std::vector<int>& kinds);

// A fight is won, of whatever kind, also among players (E_REAL_PVP): all that counts wins hears of it here alone.
// `passing`: the area of whom one only visits in passing, so many times.
void CountWin(Server& server, Player& player, const Battle& battle, int times = 1, int passing = 0);

// What most of them bring: a little, and the result shows it.
rec::List<ItemMsg> PayForWin(Session& session, ShowType told = TOLD_ELSEWHERE);
constexpr int WON = 650302;  // its drop list
// What was used up in the battle, fruit that a creature wore among it. Nobody comes out of it with more than he had.
void TakeUsed(Session& session, const rec::List<UsedItem>& used);

// Who comes out of this grass, or out of none; it has to grow where the player is.
std::optional<Enemy> MeetWild(Session& session, int grass);
void BeginWildBattle(Player& player, Battle battle);               // in the catching zone it is one of another kind
Card MakeCaught(Server& server, const Enemy& enemy);               // as it comes along
void TeachTeam(Session& session, const rec::List<Enemy>& beaten);  // what the main team learns from them
void TeachTeam(Session& session, float experience);
