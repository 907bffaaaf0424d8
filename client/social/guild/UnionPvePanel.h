// The big ones that a guild wakes together: each keeps what it has lost from one fight to the next.
#pragma once
#include "Component.h"
#include "guild_dungeon.h"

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
    void OnBoss(Object& card);

    rec::List<AllianceDungeonInfo> m_bosses;
    Ref<KitGrid> m_cards;
    XW_TEMPLATE(UnionPvePanel, Component, m_cards, OnBoss)
};

// A big one in the list.
class UnionPveItem : public Component {
public:
    enum State { LOCKED, AWAKE, BEATEN };  // AllianceDungeonInfo::type
    void Show(const AllianceDungeonInfo& info);

private:
    Ref<XwUICharacterBaseSlot> m_characterSlot;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_stateLabel;
    Ref<KitGrid> m_propertyGrid, m_rewardItemNode;
    Ref<Object> m_challengeBtn;
    XW_TEMPLATE(UnionPveItem, Component, m_characterSlot, m_nameLabel, m_lvLabel, m_stateLabel, m_propertyGrid,
                m_rewardItemNode, m_challengeBtn)
};

// One of them: what is left of it, who has done most, and the way into the fight.
class UnionPveInstanceWindow : public Component {
public:
    static void Create(const AllianceDungeonInfo& boss);

protected:
    void Created() override;
    void Enabled() override;  // back from a fight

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

// What a fight against it brings, and a place among those who did most.
class UnionPveRewardPanel : public Component {
public:
    static void Create(int bossId);

private:
    void CloseWindow();
    Ref<KitGrid> m_everyTimeNode, m_rankRewardItemNode;
    XW_TEMPLATE(UnionPveRewardPanel, Component, m_everyTimeNode, m_rankRewardItemNode, CloseWindow)
};
