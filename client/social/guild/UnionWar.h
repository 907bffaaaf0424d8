// The guild war, as its windows share it: guilds fight for places; each is kept by a creature that all of them wear
// down together. While it is closed the rewards can be taken.
#pragma once
#include <string>

#include "record_names.h"

class UnionWar {
public:
    static const GuildWarPointInfo* GetPoint(int pointId);  // or none, as the next
    static const Enemy* GetDefender(int pointId);
    static const GuildWarRankInfoList* GetRanks(int pointId);  // the player's own guild first, then by rank
    static int GetMyRank(int pointId);                         // 0: none
    // canGetReward: 0 nothing to take, 1 waiting, 2 taken.
    static CheckPoint4GetRewardStateInfo GetReward(int pointId);

    static std::string GetTimeLeft();  // of the war, or until it begins
    static std::string GetChances();   // fights that the player has left
    static void Request();
    static bool Fight(int pointId);  // false: the player has been told why not
    static bool MayFight(int pointId);
};
