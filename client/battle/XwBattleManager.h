// The door to all battles: one starter for each kind.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "champion_expedition.h"
#include "world_encounters.h"

class XwBattleManager : public Component {
public:
    static inline Ref<XwBattleManager> m_self;  // none: nothing starts

    static void OnTriggerVN(int grassId);             // a wild creature out of the grass
    static bool OnNpcBattle(const XwLocalNpc& npc);   // false: the player has been told why not
    static void OnTreasureBattle(const XwLocalEnemyInfo& enemy);
    static void OnGuildBattle(const Enemy& enemy, int guildPointId);
    static void OnChampionBattle(int opponent, const std::vector<CardPtr>& cards, const ChampionTarget& target);

    XW_TEMPLATE(XwBattleManager, Component)
};
