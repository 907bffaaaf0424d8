// The way into a battle and out of it: checks, the flash over the screen, the question to the server, the scene. What
// the server refuses is told to the player, and the world goes on.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"

class XwBattleManager : public Component {
public:
    using Cards = std::vector<CardPtr>;

    static bool IsInBattleScene();
    static bool IsContinueFieldBattle();  // the player is being asked

    static void OnTriggerVN(int grassId);            // a step into grass
    static bool OnNpcBattle(const XwLocalNpc& npc);  // true: the server was asked
    static void OnNormalPvpBattle(const Cards& own, const Cards& enemies, int targetId, const std::string& targetName,
                                  const std::string& targetModelName);
    static void OnChampionBattle(int levelId, const Cards& own, const ChampionTarget& target);
    static void OnHomelandBossBattle(int bossLevel);  // from 0
    static void OnDupPVEBattle(int npcId, int difficulty);
    static void OnInscenseBattle(const Enemy& enemy);
    static void OnGuildBattle(const Enemy& enemy, int guildPointId);
    static void OnMythicalBattle(const Enemy& enemy);
    static void OnGulidWarBattle(const Enemy& enemy);
    static void OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC& trial);
    static void OnUnionPveBattle(const XwLocalGuildPveData& boss);
    static void OnTreasureBattle(const XwLocalEnemyInfo& enemy);
    static void OnFishingVN(const Enemy& enemy);
    static const XwLocalGuildPveData* GetUnionPveLocalData();  // the boss of the last one

    XW_TEMPLATE(XwBattleManager, Component)
};
