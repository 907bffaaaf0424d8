// Where a player is in the valley, and what he has opened there.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "record_names.h"

class Player;
class Session;

struct World {
    int area = 0;  // 0: he hasn't come yet
    int column = 0, row = 0, facing = 0;
    std::vector<int> barriers;  // opened
    std::vector<int> found;     // places of pick-ups that he has emptied
    std::vector<int> rewarded;  // areas whose creatures he has all met
    int following = 0;          // species of the creature behind him
    int visible = 30;           // how many others he wants to see
    bool isAway = false;        // only opens windows, as most tests do: no scene is told
    int64_t seen = 0;           // when he last asked who is around, milliseconds
    int toldHour = -1;          // of the valley, that his clock was last set by; -1: he hasn't come in yet
    static constexpr const char* NAME = "world";
    template <class V>
    void Each(V& v) {
        v(area, column, row, facing, barriers, visible, found, following, rewarded, seen);
    }
};

std::string ListRewarded(Player& player);         // as the client wants it
std::vector<int> ListGone(const Player& player);  // wild ones that he can't meet any more
void TellGone(Session& session);

// The scene record, with which the client goes to where the player is.
void TellScene(Session& session);

const PixelMapContext& GetMap(int area);  // empty where there is none
bool IsNight();
bool IsNightForWild();  // who comes out at night comes an hour after dark
int GetWeather(int area);
PlayerSceneInfo DescribePlayer(Player& player);           // as others see him on the map
std::vector<Player*> GetPlayersAround(Session& session);  // who see him there now
