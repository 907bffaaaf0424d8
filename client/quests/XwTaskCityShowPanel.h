// The task at hand on the main screen: <TaskColumn/>. A touch leads to where it goes on.
#pragma once
#include "XwTaskItem.h"

class KitGrid;
class KitTweenPosition;

class XwTaskCityShowPanel : public Component {
public:
    static void ShowTaskPanel();  // anew, when it is there

protected:
    void Created() override;

private:
    void OnShrinkCityTaskPanel();  // slides it out to the edge, and in again
    void OnClickAll();

    static inline Ref<XwTaskCityShowPanel> ShareInstance;
    Ref<KitGrid> taskGrid, m_promise;
    Ref<KitTweenPosition> m_tweenPos;  // from its place to the edge
    Ref<Object> m_shrinkSprite, m_redPoint, m_nothing;
    bool m_isShrink = true;  // it can be slid out

    XW_TEMPLATE(XwTaskCityShowPanel, Component, taskGrid, m_promise, m_tweenPos, m_shrinkSprite, m_redPoint, m_nothing,
                OnShrinkCityTaskPanel, OnClickAll)
};

// One of them.
class XwCityTaskItem : public XwTaskItem {
public:
    void DoGo();  // as a touch does

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void ChangeContext() override;

private:
    void ShowTarget(const std::string& outcome);
    void ClickCityTaskItem(int taskId);  // the row used last is lit
    void DoCheckWeakTutorial();          // an arrow for players who may not know yet
    void CheckSoon() { Invoke(&XwCityTaskItem::DoCheckWeakTutorial, 0.2f); }
    void ShowTopDialogProc(bool isShow);
    void HideArrowTip();

    Ref<KitLabel> m_TaskDesLabel, m_taskTypeLabel, m_needLvTipsLabel;  // none: where there is room for one line only
    Ref<Object> m_itemBg, m_itemClickBg, m_arrowTip;
    bool m_isArrowTipActive = false;  // it wants its arrow

    XW_TEMPLATE(XwCityTaskItem, XwTaskItem, m_TaskDesLabel, m_taskTypeLabel, m_needLvTipsLabel, m_itemBg, m_itemClickBg,
                m_arrowTip, DoGo)
};
