// Starts battles: opens the scene for a battle that is described in an Info. Features describe their own battles (see
// FightKind.h), this class those on the map.
#pragma once
#include "BattleInfo.h"
#include "Callback.h"

struct EncounterOptions {  // see BattleInfo
    bool fullState = false;
    bool canCatch = false;
    bool isMythAnimalBattle = false;
};

class XwInstanceItem {
public:
    using Cards = BattleInfo::Cards;
    using Info = BattleInfo;

    static void GoBattle(const Info& info);
    // ---- Helpers for describing a battle
    static Info Describe(int type, Cards own, bool fullState, int id = Info::NO_LEVEL);
    static Cards CopyCards(const rec::List<Card>& cards);
    static void UseWorldWeather();

    // ---- On the map
    // If enemyIds is empty, the enemies are those of the table.
    static void GoBattle(const XwLocalNpc& npc, const std::vector<int>& enemyIds = {},
                         const Callback<BattleInfo&>& prepare = {});
    static void GoBattle(const EnemyAppearedSC& enemies, int grassId);
    static void GoBattle(const Enemy& enemy, const EncounterOptions& options);
};
