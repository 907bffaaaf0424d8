// What the windows of the guild war have in common. The guilds compete for places on the map: at each place they fight
// the same defending creature, and are ranked by the damage that they do to it. The rewards can be collected while no
// war is running.
#pragma once
#include <string>

#include "Callback.h"
#include "record_names.h"

class UnionWar {
public:
    static const GuildWarPointInfo* GetPoint(int pointId);  // null if there is none, as in the next two
    static const Enemy* GetDefender(int pointId);
    static const GuildWarRankInfoList* GetRanks(int pointId);  // the player's own guild first, then by rank
    static int GetMyRank(int pointId);                         // 0 if it isn't ranked
    static std::string GetPlaceName(int pointId);
    static Card MakeDefender(const Enemy& defender);  // a creature that can be shown
    enum Reward : int { NONE, READY, TAKEN };         // canGetReward
    static CheckPoint4GetRewardStateInfo GetReward(int pointId);

    static std::string GetTimeLeft();  // until the war ends or begins
    static std::string GetChances();   // number of fights that the player has left
    static void Request();
    // Asks before a fight. If the player may not fight there, tells them why instead.
    static void Ask(int pointId, const std::string& question, const Callback<>& yes);
    static bool Fight(int pointId);  // false if the player may not fight, or without a defender
    static void OnGuildBattle(const Enemy& enemy, int guildPointId);  // without further questions

private:
    static bool MayFight();  // if not, tells the player why
};
