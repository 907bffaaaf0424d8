// Base class of all rows that show a task.
//
//     m_rows->Fill<TaskCommonItem>("CityPrefab/Task/TaskCommonItem", tasks, &XwTaskItem::Bind);
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "TaskStates.h"

class KitLabel;

class XwTaskItem : public Component, public TaskStates {
public:
    bool InitWith(const TaskData& task);  // false if the table has no such task
    static void Bind(XwTaskItem& row, const TaskData& task) { row.InitWith(task); }
    virtual bool ResetView();  // updates the row; false if it has no task
    const TaskData& data() const { return m_data; }
    RowPtr<XwLocalTaskInfo> model() const { return m_model; }
    int GetId() const { return m_data.id; }

    static bool CheckIsInCurrentTask(int taskId);  // whether this is the current main task

protected:
    virtual void ChangeContext();  // shows the name, marked if the task is finished, and the red dot

    TaskData m_data;
    RowPtr<XwLocalTaskInfo> m_model;
    Ref<KitLabel> m_TaskName;
    Ref<Object> m_taskBtn, m_redPoint;

    XW_TEMPLATE(XwTaskItem, Component, m_TaskName, m_taskBtn, m_redPoint)
};

// The button of such a row. It has one child for each state, named "state_00" and so on.
class XwTaskBtn {
public:
    enum State : int { btnState_nojump, btnState_normat, btnState_ok, btnState_canGet };

    // Unused: never called, but part of the game's design.
    static void setBtnActive(const Ref<Object>& button, int state);  // btnState_ok also disables it
};
