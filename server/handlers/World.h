// Where a player is in the world, and what they have opened and found there.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Session.h"
#include "battle_common.h"

class RandomStream;

struct World {
    int area = 0;  // 0 before the first visit
    int column = 0, row = 0, facing = 0;
    std::vector<int> barriers;  // opened
    std::vector<int> found;     // places whose pick-up the player has taken
    std::vector<int> rewarded;  // areas whose reward for meeting all creatures was claimed
    SpeciesId following;        // species of the creature that walks behind the player; 0 for none
    int visible = 30;           // how many other players to show
    bool isAway = false;        // for tests that only open windows: no scene is sent
    int64_t seen = 0;           // when the player entered a map or last asked who is around, milliseconds
    int toldArea = 0;           // area whose rare creatures were sent
    rec::List<Enemy> toldRarities;
    int toldHour = -1;  // hour of the game world that was sent last; -1 before the player has entered
    SAVED("world", area, column, row, facing, barriers, visible, found, following, rewarded, seen)
};

bool IsOpen(Player& player, int area);                   // the player's story task and level are high enough
std::string ListRewarded(Player& player);                // in the client's format: ids joined by "_"
std::vector<int> ListUnavailable(const Player& player);  // ids of wild creatures that the player can't meet any more

std::vector<Player*> GetPlayersAround(Session& session);  // other online players in the same place
template <rec::Record T>
void SendToArea(Session& session, int msgId, const T& record) {
    for (Player* other : GetPlayersAround(session)) other->Push(msgId, record);
}
// Replies, and sends the same record to the players around, who see the change.
template <rec::Record T>
void ReplyToArea(Session& session, int msgId, const T& record) {
    SendToArea(session, msgId, record);
    session.Reply(record);
}

// Sends the scene record, which takes the client to the player's place.
void SendScene(Session& session);

const PixelMapContext& GetMap(int area);  // empty for an unknown area
int64_t GetWatch(Server& server);         // number of the present watch; a day of the game world has three
// Returns column and row of a place within reach where a creature hides neither a thing on the map nor one of the
// `rarities`.
std::pair<int, int> FindFreePlace(int area, const rec::List<Enemy>& rarities, RandomStream& dice);
bool IsNight(Server& server);
bool IsNightForWild(Server& server);  // for the creatures that appear at night, which is an hour later
int GetWeather(Server& server, int area);
PlayerSceneInfo DescribePlayer(Player& player);  // for the maps of other players
