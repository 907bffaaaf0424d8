// The task window: what each day brings, the notice board, achievements, badges. XwTaskController::Open(tab) opens it.
#pragma once
#include "XwTaskItem.h"
#include "XwUIWindow.h"

class KitGrid;
class KitProgress;
class KitSprite;
class KitToggle;
class XwCountdown;

// A page of the window: a list of tasks.
class XwTaskPanelBase : public Component {
public:
    virtual void Show() {}

protected:
    void ShowTasks(int type, const char* pattern);
    Ref<KitGrid> TaskListGrid;
    Ref<Object> EmptyTips;

    XW_TEMPLATE(XwTaskPanelBase, Component, TaskListGrid, EmptyTips)
};

// One whose tasks bring a reward together.
class XwTaskTotalPanel : public XwTaskPanelBase {
protected:
    void ShowTotal(int count, int wanted, int dropId);
    void ShowAllTaken();  // no reward is left
    virtual void ClickReward() {}

private:
    Ref<Object> m_rays, RewardRedPoint;  // beside the reward, while it can be taken
    Ref<KitGrid> TotleGrid;
    Ref<KitLabel> TotleLabel;
    Ref<KitProgress> m_AchSlider;
    Ref<KitSprite> RewardBtn;

    XW_TEMPLATE(XwTaskTotalPanel, XwTaskPanelBase, m_rays, RewardRedPoint, TotleGrid, TotleLabel, m_AchSlider,
                RewardBtn, ClickReward)
};

class XwTaskDayPanel : public XwTaskTotalPanel {
public:
    void Show() override;

protected:
    void ClickReward() override;

private:
    Ref<XwCountdown> m_taskTimeText;  // until midnight brings new ones

    XW_TEMPLATE(XwTaskDayPanel, XwTaskTotalPanel, m_taskTimeText)
};

class XwTaskAchPanel : public XwTaskTotalPanel {
public:
    void Show() override;

protected:
    void ClickReward() override;

    XW_TEMPLATE(XwTaskAchPanel, XwTaskTotalPanel)
};

// The notice board: one notice at a time.
class XwTaskRewardPanel : public XwTaskPanelBase {
public:
    void Show() override;

private:
    void OnClickRefurish();
    Ref<KitLabel> DoneCountLabel, RefurshTimeLabel;

    XW_TEMPLATE(XwTaskRewardPanel, XwTaskPanelBase, DoneCountLabel, RefurshTimeLabel, OnClickRefurish)
};

class XwTaskWindow : public XwUIWindow {
public:
    enum Tab : int { DAY_TASK_TAB = 1, REWARD_TASK_TAB, ACH_TASK_TAB, BADGE_TASK_TAB };
    static Ref<XwTaskWindow> GetInstance() { return m_self; }
    void OpenTab(int tab);

protected:
    void Created() override;

private:
    void ResetView();
    void OnClickTab(Object& tab);

    static inline Ref<XwTaskWindow> m_self;
    int m_currentTab = DAY_TASK_TAB;
    Refs<KitToggle> m_tabs;
    Refs<XwTaskPanelBase> m_panels;
    Refs<Object> m_redPoints;

    XW_TEMPLATE(XwTaskWindow, XwUIWindow, m_tabs, m_panels, m_redPoints, OnClickTab)
};

// A row of daily tasks and achievements.
class TaskCommonItem : public XwTaskItem {
protected:
    void ChangeContext() override;

private:
    void HandldeClickTask();
    Ref<KitLabel> TaskTargetLabel, AchPointLabel, TaskDescLabel;
    Ref<KitSprite> BtnSprite, TaskIconSprite;
    Ref<Object> Stars;
    Ref<KitGrid> RewardGrid;

    XW_TEMPLATE(TaskCommonItem, XwTaskItem, TaskTargetLabel, AchPointLabel, TaskDescLabel, BtnSprite, TaskIconSprite,
                Stars, RewardGrid, HandldeClickTask)
};

// A notice: taken off the board, done, handed in.
class TaskRewardItem : public XwTaskItem {
protected:
    void ChangeContext() override;

private:
    void HandldeClickTask();
    void FinishTask();    // for a price
    void RenounceTask();  // back to the board
    Ref<KitLabel> TaskTargetLabel;
    Ref<KitSprite> BtnSprite, TaskIconSprite;
    Ref<Object> Stars, FinishBtn, RenounceBtn;
    Ref<KitGrid> RewardGrid;

    XW_TEMPLATE(TaskRewardItem, XwTaskItem, TaskTargetLabel, BtnSprite, TaskIconSprite, Stars, FinishBtn, RenounceBtn,
                RewardGrid, HandldeClickTask, FinishTask, RenounceTask)
};
