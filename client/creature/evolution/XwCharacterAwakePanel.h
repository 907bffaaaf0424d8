// A page of the creature window: awakens the creature step by step by feeding it breakfasts. The client counts each one
// at once, and sends them together after a short pause. At the highest step, some creatures can awaken a second time.
#pragma once
#include "Awakening.h"
#include "XwCharacterPage.h"
#include "XwUIHoldSlot.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwUICharacterBaseSlot;

// A breakfast that the creature likes.
class XwPropertyCrystalSlot : public XwUIHoldSlot {
public:
    using XwUIHoldSlot::Create;
    void Create(int itemId, std::function<bool(int itemId)> eat);

protected:
    bool Use() override;

private:
    void GetCrystalBtnListen();
    int m_haveItemNum = 0;
    std::function<bool(int)> m_eat;
    Ref<KitLabel> m_addExpLabel;
    XW_TEMPLATE(XwPropertyCrystalSlot, XwUIHoldSlot, m_addExpLabel, GetCrystalBtnListen)
};

class XwCharacterAwakePanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;
    void Disabled() override;

private:
    void SetCharacterSlot();
    void SetAbilityData();
    void SetExpSlice();
    void LoadPropertyCrySlot();
    bool EatOne(int itemId);
    void SendEaten();
    void Send(const std::vector<Awakening::Meal>& meals);
    void OnAwaken();
    void OnRefused();

    void OneKeyBtnListen();
    void OneKeyAwaken();
    void ReplaceCryBtnListen();
    void ResolveBtnListen();
    void QuestBtnListen();
    void EatBtnClick();
    void OnStageMark();

    CardPtr m_card;
    Card m_preview;                        // copy of m_card that has eaten m_eaten
    std::vector<Awakening::Meal> m_eaten;  // not sent yet
    int m_oldPowerValue = 0;

    Ref<XwUICharacterBaseSlot> m_beforeSlot, m_afterSlot, m_topSlot;
    Ref<KitLabel> m_beforeLabel, m_afterLabel, m_topLabel, m_topTip, LabelExp, NextShowTip, m_needStarLabel,
        m_nullCryLabel;
    Ref<KitProgress> AwakeSlice;
    Refs<Object> m_stageMarks;  // on the progress bar
    Ref<KitGrid> m_abilityNode, m_propertyCrySlotNode;
    Ref<Object> m_awakenNode, m_abilityMaxState;  // one of these or m_gilgul is visible
    Ref<class XwGilgulNodePanel> m_gilgul;
    XW_TEMPLATE(XwCharacterAwakePanel, XwCharacterPage, m_beforeSlot, m_afterSlot, m_beforeLabel, m_afterLabel,
                LabelExp, NextShowTip, m_needStarLabel, m_nullCryLabel, AwakeSlice, m_stageMarks, m_abilityNode,
                m_propertyCrySlotNode, m_awakenNode, m_abilityMaxState, m_topSlot, m_topLabel, m_topTip, m_gilgul,
                OneKeyBtnListen, ReplaceCryBtnListen, ResolveBtnListen, QuestBtnListen, OnStageMark, EatBtnClick)
};

// Awakens a creature for the second time. Shows the effect and the price.
class XwGilgulNodePanel : public Component {
public:
    void Show(const CardPtr& card);

protected:
    void Created() override;

private:
    void GilgulBtnListen();
    void OnAwakenAgain();

    CardPtr m_card;
    int m_oldPowerValue = 0;
    Ref<KitLabel> m_abilityUpLabel, m_individualUpLabel;
    Ref<KitGrid> m_expendNode;
    XW_TEMPLATE(XwGilgulNodePanel, Component, m_abilityUpLabel, m_individualUpLabel, m_expendNode, GilgulBtnListen)
};
