// A player's fights: the one under way, and whom he has beaten.
#pragma once
#include <cstdint>
#include <map>
#include <optional>

#include "Player.h"

class Server;
class Session;

struct Battles {
    int start = 0;              // the request that began it; 0: none is under way
    int against = 0;            // a person, a level, a point on a map
    rec::List<Enemy> enemies;   // in the wild
    int calls = 0;              // bells that rang in it
    rec::List<ItemMsg> reward;  // of a win
    std::map<int, int> wins;    // over people, by their id
    static constexpr const char* NAME = "battles";
    template <class V>
    void Each(V& v) {
        v(start, against, enemies, calls, wins, reward);
    }
};

// Without this the end of a fight pays nothing. Features that send a creature by themselves tell of it too.
void BeginBattle(Player& player, int start, int against, const rec::List<Enemy>& enemies = {});
// It is over, if one of these requests has begun it. Else none and a refusal, so that nothing is paid twice.
std::optional<Battles> EndBattle(Session& session, std::initializer_list<int> starts);
// The same of a fight that tasks count when it is won.
std::optional<Battles> FinishBattle(Session& session, std::initializer_list<int> starts, bool isWin);
constexpr int WON = 650302;  // the drop list of most of them

// Who comes out of this grass, or out of none; it has to grow where the player is.
std::optional<Enemy> MeetWild(Session& session, int grass);
Card MakeCaught(Server& server, const Enemy& enemy);               // as it comes along
void TeachTeam(Session& session, const rec::List<Enemy>& beaten);  // what the main team learns from them
void TeachTeam(Session& session, float experience);
