// The task window, with pages for daily tasks, the notice board, achievements and badges.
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

// A page with an additional reward for completing several of its tasks.
class XwTaskTotalPanel : public XwTaskPanelBase {
protected:
    void ShowTotal(int count, int wanted, int dropId);
    void ShowAllTaken();  // when the player has collected all of these rewards
    virtual void ClickReward() {}

private:
    Ref<Object> m_rays, RewardRedPoint;  // visible while the reward can be collected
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
    Ref<XwCountdown> m_taskTimeText;  // until midnight, when new tasks arrive

    XW_TEMPLATE(XwTaskDayPanel, XwTaskTotalPanel, m_taskTimeText)
};

class XwTaskAchPanel : public XwTaskTotalPanel {
public:
    void Show() override;

protected:
    void ClickReward() override;

    XW_TEMPLATE(XwTaskAchPanel, XwTaskTotalPanel)
};

// The notice board. The player can accept only one notice at a time.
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
    static void Open(Tab tab);

protected:
    void Created() override;

private:
    void OpenTab(int tab);
    void ResetView();

    static inline Ref<XwTaskWindow> m_self;
    int m_currentTab = DAY_TASK_TAB;
    Refs<KitToggle> m_tabs;
    Refs<XwTaskPanelBase> m_panels;

    XW_TEMPLATE(XwTaskWindow, XwUIWindow, m_tabs, m_panels, OpenTab)
};

// The row of a daily task or an achievement.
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

// The row of a notice.
class TaskRewardItem : public XwTaskItem {
protected:
    void ChangeContext() override;

private:
    void HandldeClickTask();
    void FinishTask();    // completes the notice at once, for a price
    void RenounceTask();  // returns the notice to the board
    Ref<KitLabel> TaskTargetLabel;
    Ref<KitSprite> BtnSprite, TaskIconSprite;
    Ref<Object> Stars, FinishBtn, RenounceBtn;
    Ref<KitGrid> RewardGrid;

    XW_TEMPLATE(TaskRewardItem, XwTaskItem, TaskTargetLabel, BtnSprite, TaskIconSprite, Stars, FinishBtn, RenounceBtn,
                RewardGrid, HandldeClickTask, FinishTask, RenounceTask)
};
