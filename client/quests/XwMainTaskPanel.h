// The window with the main, side, world and area tasks. The list groups them by kind, and area tasks by area; beside it
// are the details of the selected task.
#pragma once
#include "XwTaskController.h"
#include "XwTaskItem.h"
#include "XwUIWindow.h"

class KitColumn;
class KitGrid;
class KitScroll;
class KitSprite;
class KitToggle;

class XwMainTaskItem : public XwTaskItem {
public:
    Ref<KitToggle> m_clickSprite;  // on while this task is selected

private:
    void OnClickItem();
    XW_TEMPLATE(XwMainTaskItem, XwTaskItem, m_clickSprite, OnClickItem)
};

// A group of tasks below a title. A tap on the title folds them away. If there are no tasks, `words` is shown.
class XwTaskListView : public Component {
public:
    void ResetItemList(const std::string& title, const XwTaskController::Tasks& tasks, const std::string& words = "");
    void Fold(bool away);

private:
    void OnClickTitle();
    Ref<KitLabel> m_titleName, m_words;
    Ref<KitGrid> m_cellGrid;
    Ref<Object> m_arrow;
    XW_TEMPLATE(XwTaskListView, Component, m_titleName, m_words, m_cellGrid, m_arrow, OnClickTitle)
};

class XwMainTaskPanel : public XwUIWindow {
public:
    static void Create();
    void ShowTastInfo(int id);
    std::set<std::string> m_folded;  // titles of lists that the player has folded

protected:
    void Created() override;

private:
    void UpdateInfo();
    void OnHandleGoTask();

    int m_showId = 0;
    Ref<Object> m_taskDesPanel, m_emptyTipsPanel;
    Ref<KitColumn> m_lists;
    Ref<KitLabel> m_taskName, m_taskTarget, m_needLvLabel, m_taskDes;
    Ref<KitGrid> m_taskAwardGrid;
    Ref<KitSprite> m_goBtnSprite;
    XW_TEMPLATE(XwMainTaskPanel, XwUIWindow, m_taskDesPanel, m_emptyTipsPanel, m_lists, m_taskName, m_taskTarget,
                m_needLvLabel, m_taskDes, m_taskAwardGrid, m_goBtnSprite, OnHandleGoTask)
};
