// Dialogs of the trial behind the old door: rewards, upgrades of keys, and the ranking.
#pragma once
#include "Component.h"
#include "RankingBoard.h"
#include "old_door.h"
#include "rankings.h"

class KitGrid;
class KitLabel;
class XwAmountPicker;
class XwRankRows;
class XwUIItemBaseSlot;

// The player takes either the reward or, if there is one, the key.
class XwAnimalTrialReward : public Component {
public:
    static void Create(const DogzTrialInfoSC& info);  // no-op if it is open already

private:
    void OnTake() { Take(1); }
    void OnKey() { Take(2); }
    void Take(int type);
    static inline Ref<XwAnimalTrialReward> m_self;
    Ref<KitLabel> m_floor;
    Ref<KitGrid> m_items;
    Ref<Object> m_keyBtn;
    XW_TEMPLATE(XwAnimalTrialReward, Component, m_floor, m_items, m_keyBtn, OnTake, OnKey)
};

// Upgrades keys, for dew.
class XwAnimalTrialLv : public Component {
public:
    static void Create(int key, int deepest);  // shows a message if this key can't be upgraded

private:
    void Show();
    int GetGrade() const;  // the selected one
    int GetPrice() const;
    void OnRaise();
    void Raise();
    void CloseWindow();

    int m_key = 0, m_currentGrade = 1;
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<XwAmountPicker> m_grade, m_count;
    Ref<KitLabel> m_depth, m_price, m_most;
    XW_TEMPLATE(XwAnimalTrialLv, Component, m_slot, m_grade, m_count, m_depth, m_price, m_most, OnRaise, CloseWindow)
};

class XwAnimalTrialRank : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void OnRanks(const RankInfoSC& ranks);
    void OnNear() { Ask(RankingBoard::OLD_DOOR); }
    void OnAll() { Ask(RankingBoard::OLD_DOOR_EVERYWHERE); }
    void Ask(int type);
    void CloseWindow();
    Ref<XwRankRows> m_ranks;
    XW_TEMPLATE(XwAnimalTrialRank, Component, m_ranks, OnNear, OnAll, CloseWindow)
};
