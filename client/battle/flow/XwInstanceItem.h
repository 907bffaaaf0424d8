// Starts battles. Each of the functions describes a battle in an Info and opens the battle scene.
#pragma once
#include "BattleInfo.h"
#include "Callback.h"

class XwInstanceItem {
public:
    using Cards = BattleInfo::Cards;
    using Info = BattleInfo;

    static void GoBattle(const Info& info);
    // ---- Helpers for the functions below, many of which are defined in their features: see FightKind.h
    static Info Describe(int type, Cards own, bool fullState, int id = Info::NO_LEVEL);
    static Cards GetTeam(int formation);
    static Cards CopyCards(const rec::List<Card>& cards);
    static void UseWorldWeather();
    // If enemyIds is empty, the enemies are those of the table.
    static void GoBattle(const XwLocalNpc& npc, const std::vector<int>& enemyIds = {},
                         const Callback<BattleInfo&>& prepare = {});
    static void GoBattle(const EnemyAppearedSC& enemies, int grassId);
    static void GoBattle(const Enemy& enemy, bool fullState, bool canCatch, bool isMythAnimalBattle);
    static void GoBattle(const XwLocalEnemyInfo& enemy);  // for a treasure
    static void GoBattle(const HomelandBossInfoSC& boss, int bossLevel);
    static void GoBattle(const DogzTrialStartBattleSC& trial);
    static void GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId);
    static void GoBattle(const PVPGetBattleSC& fight, bool isPrivatePvp, bool isTeamRoundBattle);
    static void GoRoyalBattle(const PVPGetBattleSC& fight, bool isSD);
    static void GoTeamPvpBattle(const PVPGetBattleSC& fight);
    static void GoTeamPVEBattle(const DoubleZoneChallengeSC& zone);
    static void GoBattleByGuild(const Enemy& enemy, int guildPointId);
    static void GoBattleByUnionPve(const XwLocalGuildPveData& boss);
    static void GoMineFightBattle(const Cards& playerCards, const Cards& enemyCards, int64_t id);

    static inline int64_t m_matchSeed = 0;  // seed of the next live fight, the same for all its players
};
