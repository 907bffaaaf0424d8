// The current task on the main screen: <TaskColumn/>. A tap on it leads the player to where the task continues.
#pragma once
#include "XwTaskItem.h"

class KitGrid;
class KitTweenPosition;

class XwTaskCityShowPanel : public Component {
public:
    static void ShowTaskPanel();  // refreshes the panel, if there is one

protected:
    void Created() override;

private:
    void OnShrinkCityTaskPanel();  // slides the panel out to the edge of the screen, or back in
    void OnClickAll();

    static inline Ref<XwTaskCityShowPanel> ShareInstance;
    Ref<KitGrid> taskGrid, m_promise;
    Ref<KitTweenPosition> m_tweenPos;  // from the normal position to the edge of the screen
    Ref<Object> m_shrinkSprite, m_nothing;
    bool m_isShrink = true;  // the panel is visible, and the next click slides it out

    XW_TEMPLATE(XwTaskCityShowPanel, Component, taskGrid, m_promise, m_tweenPos, m_shrinkSprite, m_nothing,
                OnShrinkCityTaskPanel, OnClickAll)
};

// A task in this panel.
class XwCityTaskItem : public XwTaskItem {
public:
    void DoGo();  // what a tap on the row does

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void ChangeContext() override;

private:
    void ShowTarget(const std::string& outcome);
    void ClickCityTaskItem(int taskId);  // highlights the row if it was tapped last
    void DoCheckWeakTutorial();          // points an arrow at the main task, for players of low level
    void CheckSoon() { Invoke(&XwCityTaskItem::DoCheckWeakTutorial, 0.2f); }
    void ShowTopDialogProc(bool isShow);
    void HideArrowTip();

    Ref<KitLabel> m_TaskDesLabel, m_taskTypeLabel, m_needLvTipsLabel;  // m_TaskDesLabel is null in rows with one line
    Ref<Object> m_itemBg, m_itemClickBg, m_arrowTip;
    bool m_isArrowTipActive = false;  // whether the arrow comes back after a dialogue

    XW_TEMPLATE(XwCityTaskItem, XwTaskItem, m_TaskDesLabel, m_taskTypeLabel, m_needLvTipsLabel, m_itemBg, m_itemClickBg,
                m_arrowTip, DoGo)
};
