// A page of the creature window: the creature's six individual values. The player can draw new random ones, except for
// those that are locked, and can store the values to restore them later (XwCharacterCopyValue).
#pragma once
#include "BonusType.h"
#include "Callback.h"
#include "RowPtr.h"
#include "XwCharacterPage.h"
#include "XwUICharacterDrawAblityLine.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterCopyValue;

class XwUICharacterResetPanel : public XwCharacterPage {
public:
    using Values = XwUICharacterDrawAblityLine::Values;
    static constexpr int CST_MAX_LOCK_COUNT = 5;  // at least one value is drawn
    void Show(const CardPtr& card) override;
    void ShowCopy(bool on);

    // The stats in the order of the chart.
    static constexpr int ORDER[] = {BonusType::HEALTH, BonusType::SPECIAL_ATTACK, BonusType::SPECIAL_DEFENCE,
                                    BonusType::SPEED,  BonusType::DEFENCE,        BonusType::ATTACK};
    static Values GetValues(const rec::List<Ability>& abilities);
    static Color GetStageColor(int stage);

protected:
    void Created() override;

private:
    bool IsKept(int value) const;
    bool MayLockMore() const;
    void OnLock(int place);
    void UpdateLocks();
    void UpdateResetNeedMatsItems();
    bool IsMaxStageMax() const;
    void ResetListen();
    void OnReset();
    void CopyListen() { ShowCopy(true); }
    void QuestBtnListen();

    CardPtr m_card;
    Values m_abilityList{};
    std::vector<int> m_lockIdList;                  // stats, in the order in which they were locked
    RowPtr<XwLocalCharacterResetInfo> m_resetInfo;  // of the stage that the values have reached
    int m_costGoldNum = 0, m_costCrystal = 0, m_oldPowerValue = 0;

    Ref<XwUICharacterDrawAblityLine> m_drawAblityPanel;
    Refs<KitLabel> m_nameLabels, m_valueLabels;
    Refs<KitSprite> m_lockSprites;
    Ref<KitLabel> m_rangeLabel;
    Ref<KitGrid> m_resetItemNode;
    Ref<Object> m_abilityMode, m_redPoint;
    Ref<XwCharacterCopyValue> m_copyValue;
    XW_TEMPLATE(XwUICharacterResetPanel, XwCharacterPage, m_drawAblityPanel, m_nameLabels, m_valueLabels, m_lockSprites,
                m_rangeLabel, m_resetItemNode, m_abilityMode, m_redPoint, m_copyValue, OnLock, ResetListen, CopyListen,
                QuestBtnListen)
};

// A part of that page: compares the current values with the stored ones.
class XwCharacterCopyValue : public Component {
public:
    void Show(const CardPtr& card);

protected:
    void Created() override;

private:
    void Ask(const char* question, const char* nothingToDo, Callback<> yes);
    void CopyListen();
    void RestoreListen();
    void SendCopy();
    void SendRestore();
    void CloseListen();

    CardPtr m_card;
    Ref<XwUICharacterDrawAblityLine> m_currMeshMode, m_copyMeshMode;
    Refs<KitLabel> m_currLabels, m_copyLabels;
    Ref<Object> m_copyMode, m_nullCopyState, m_restoreValueBtn;
    XW_TEMPLATE(XwCharacterCopyValue, Component, m_currMeshMode, m_copyMeshMode, m_currLabels, m_copyLabels, m_copyMode,
                m_nullCopyState, m_restoreValueBtn, CopyListen, RestoreListen, CloseListen)
};
