// The wishes of a legendary creature: a series of tasks, each with a reward, some also with a gift that can't be
// bought.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "RowPtr.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwCharacterModelPanel;
class XwLegendTaskItem;

class XwLegendWin : public Component {
public:
    enum State : int { LOCKED, GOING, REWARD, OVER };  // legendQuest::questStatu
    static void CreatWindow(const CardPtr& card);
    static bool HasTasks(const Card& card);
    static bool HasReward(const Card& card);  // whether one can be collected

protected:
    void Created() override;

private:
    void SetTasks();
    void SetCurTaskInfo(XwLegendTaskItem& item);
    void OprationBtnClick();
    void OnReward(const getLegendQuestRewardSC& reply);
    void OnCardUpdated(const Card& card);
    void RuleBtnClick();
    void CloseWindow();

    CardPtr m_card;
    int m_chosen = 0;  // id of the task
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitGrid> m_tasks, RewardGrid;
    Ref<KitLabel> m_powerLabel, Name, CompleteShow, CurProgress, Condition, SpecialObj;
    Ref<KitProgress> m_uiprogressBar;
    Ref<KitSprite> m_btn;
    XW_TEMPLATE(XwLegendWin, Component, m_model, m_tasks, RewardGrid, m_powerLabel, Name, CompleteShow, CurProgress,
                Condition, SpecialObj, m_uiprogressBar, m_btn, OprationBtnClick, RuleBtnClick, CloseWindow)
};

class XwLegendTaskItem : public Component {
public:
    void Init(const XwLegendQuestInfos& quest, const legendQuest& state);
    void CurItemClick();
    const XwLegendQuestInfos& GetCurData() const { return *m_data; }
    const legendQuest& GetCurQuestState() const { return m_state; }

private:
    RowPtr<XwLegendQuestInfos> m_data;
    legendQuest m_state;
    static inline Ref<XwLegendTaskItem> CurSelectItem;
    Ref<KitLabel> m_name, m_stateLabel;
    Ref<KitSprite> m_icon;
    Ref<Object> SelectObj, RedObj;
    XW_TEMPLATE(XwLegendTaskItem, Component, m_name, m_stateLabel, m_icon, SelectObj, RedObj, CurItemClick)
};
