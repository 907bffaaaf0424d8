// Around the old door: what lies behind it, better keys, and who has been deepest.
#pragma once
#include "Component.h"
#include "RankingBoard.h"
#include "arena_rankings_gyms.h"
#include "beast_trial_catching_zone.h"

class KitGrid;
class KitLabel;
class XwAmountPicker;
class XwRankRows;
class XwUIItemBaseSlot;

// The reward, or the key that lies beside it.
class XwAnimalTrialReward : public Component {
public:
    static void Create(const DogzTrialInfoSC& info);  // one at a time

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

// Makes keys better, for dew.
class XwAnimalTrialLv : public Component {
public:
    static void Create(int key, int deepest);  // or the player reads why not

private:
    void Show();
    int GetGrade() const;  // the wanted one
    int GetPrice() const;
    void OnRaise();
    void Raise();
    void CloseWindow();

    int m_key = 0, m_own = 1;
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
