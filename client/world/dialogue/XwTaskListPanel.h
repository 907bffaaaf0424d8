// The tasks that an NPC has for the player, listed beside the dialogue. A click on a task broadcasts
// CST_CLICK_TASK_DESC_ITEM.
#pragma once
#include <vector>

#include "XwTaskItem.h"

class KitGrid;
class KitSprite;

class XwTaskListPanel : public Component {
public:
    static Ref<Object> Create(const std::vector<TaskData>& tasks, const Ref<Object>& parent, Vec3 position);

protected:
    void Created() override;

private:
    void OnClickDescItem(const TaskData&);
    Ref<KitGrid> m_taskListGrid;

    XW_TEMPLATE(XwTaskListPanel, Component, m_taskListGrid)
};

class XwTaskDescItem : public XwTaskItem {
protected:
    void ChangeContext() override;

private:
    void OnClickItem();
    Ref<KitSprite> m_taskType;

    XW_TEMPLATE(XwTaskDescItem, XwTaskItem, m_taskType, OnClickItem)
};

// The details of such a task: its rewards, and a button that accepts it, leads to its target or hands it in.
class XwTaskDescPanel : public Component {
public:
    static Ref<Object> Create(const TaskData& task, const Ref<Object>& parent, Vec3 position);

protected:
    void Created() override;

private:
    void ResetView();
    void OnHandleTask();
    void OnHandleAcquireTask();
    void OnVisited();
    void HandIn();
    void OnDialog(bool starts);
    void CloseDialog();

    TaskData m_taskData;
    bool m_isVisiting = false;  // after accepting the task, while the visit that may complete it is pending
    Ref<KitLabel> m_nameLabel, m_descLabel;
    Ref<KitSprite> m_btnSprite;
    Ref<KitGrid> m_rewardGrid;

    XW_TEMPLATE(XwTaskDescPanel, Component, m_nameLabel, m_descLabel, m_btnSprite, m_rewardGrid, OnHandleTask)
};
