// The bosses that the members of a guild fight together. The damage to a boss is kept from one fight to the next. In
// the game's texts, a boss sleeps: fighting it is called waking it, and a beaten one is awake.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "guild_boss.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwUICharacterBaseSlot;

class UnionPvePanel : public Component {
protected:
    void Created() override;
    void Enabled() override { UnionPveBtnListen(); }

private:
    void UnionPveBtnListen();
    void Show(AllianceDungeonOpenSC list);
    void OnBoss(int bossId);

    rec::List<AllianceDungeonInfo> m_bosses;
    Ref<KitGrid> m_cards;
    XW_TEMPLATE(UnionPvePanel, Component, m_cards, OnBoss)
};

// A boss in the list.
class UnionPveItem : public Component {
public:
    enum State { LOCKED, OPEN, BEATEN };  // AllianceDungeonInfo::type; OPEN: can be fought, asleep in the texts
    void Show(const AllianceDungeonInfo& info);

private:
    Ref<XwUICharacterBaseSlot> m_characterSlot;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_stateLabel;
    Ref<KitGrid> m_propertyGrid, m_rewardItemNode;
    Ref<Object> m_challengeBtn;
    XW_TEMPLATE(UnionPveItem, Component, m_characterSlot, m_nameLabel, m_lvLabel, m_stateLabel, m_propertyGrid,
                m_rewardItemNode, m_challengeBtn)
};

// The window of one boss: its remaining health, the members who have done the most damage, and the way into the fight.
class UnionPveInstanceWindow : public Component {
public:
    static void Create(const AllianceDungeonInfo& boss);
    static void OnUnionPveBattle(const XwLocalGuildPveData& boss);

    // Unused: never called, but part of the game's design.
    static RowPtr<XwLocalGuildPveData> GetUnionPveLocalData();  // the boss that was fought last

protected:
    void Created() override;
    void Enabled() override;  // also after a fight

private:
    void Request();
    void Show(AllianceDungeonBossSC state);
    void OnBought(const AllianceDungeonAddNumSC& reply);
    void OnRefresh();
    void OnBuy();
    void OnWake();
    void OnTeam();
    void OnRewards();
    void OnFight();
    void CloseWindow();

    AllianceDungeonInfo m_boss;
    AllianceDungeonBossSC m_state;
    Ref<Object> m_stand, m_beaten, m_noRank;
    Ref<KitSprite> m_wake;
    Ref<KitLabel> m_name, m_left, m_chances, m_active;
    Ref<KitProgress> m_bar;
    Ref<KitGrid> m_ranks;
    XW_TEMPLATE(UnionPveInstanceWindow, Component, m_stand, m_beaten, m_noRank, m_wake, m_name, m_left, m_chances,
                m_active, m_bar, m_ranks, OnRefresh, OnBuy, OnWake, OnTeam, OnRewards, OnFight, CloseWindow)
};

// The rewards for each fight against the boss, and for a high rank by damage.
class UnionPveRewardPanel : public Component {
public:
    static void Create(int bossId);

private:
    void CloseWindow();
    Ref<KitGrid> m_everyTimeNode, m_rankRewardItemNode;
    XW_TEMPLATE(UnionPveRewardPanel, Component, m_everyTimeNode, m_rankRewardItemNode, CloseWindow)
};
