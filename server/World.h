// Where a player is in the valley, and what he has opened there.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "Session.h"

class RandomStream;

struct World {
    int area = 0;  // 0: he hasn't come yet
    int column = 0, row = 0, facing = 0;
    std::vector<int> barriers;  // opened
    std::vector<int> found;     // places of pick-ups that he has emptied
    std::vector<int> rewarded;  // areas whose creatures he has all met
    int following = 0;          // species of the creature behind him
    int visible = 30;           // how many others he wants to see
    bool isAway = false;        // only opens windows, as most tests do: no scene is told
    int64_t seen = 0;           // when he came to a map, or last asked who is around, milliseconds
    int toldArea = 0;           // whose rare creatures his map shows
    rec::List<Enemy> toldRarities;
    int toldHour = -1;  // of the valley, that his clock was last set by; -1: he hasn't come in yet
    static constexpr const char* NAME = "world";
    template <class V>
    void Each(V& v) {
        v(area, column, row, facing, barriers, visible, found, following, rewarded, seen);
    }
};

bool IsOpen(Player& player, int area);            // the story has come that far, and so has he
std::string ListRewarded(Player& player);         // as the client wants it
std::vector<int> ListGone(const Player& player);  // wild ones that he can't meet any more

std::vector<Player*> GetPlayersAround(Session& session);  // the other players who are where he is
template <rec::Record T>
void TellArea(Session& session, int msgId, const T& record) {
    for (Player* other : GetPlayersAround(session)) other->Push(msgId, record);
}
// The answer, which they hear too: they see it.
template <rec::Record T>
void ReplyToArea(Session& session, int msgId, const T& record) {
    TellArea(session, msgId, record);
    session.Reply(record);
}

// The scene record, with which the client goes to where the player is.
void TellScene(Session& session);

const PixelMapContext& GetMap(int area);                        // empty where there is none
int64_t GetWatch(Server& server);                               // the valley's day has three
std::pair<int, int> FindWayside(int area, RandomStream& dice);  // column and row of a free place that one can walk to
bool IsNight(Server& server);
bool IsNightForWild(Server& server);  // who comes out at night comes an hour after dark
int GetWeather(Server& server, int area);
PlayerSceneInfo DescribePlayer(Player& player);  // as others see him on the map
