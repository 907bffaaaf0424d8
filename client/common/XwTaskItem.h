// Base class of all rows that show a task, and the enumerations that task records use.
//
//     m_rows->Fill<TaskCommonItem>("CityPrefab/Task/TaskCommonItem", tasks, &XwTaskItem::Bind);
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "tasks.h"

class KitLabel;

class XwTaskItem : public Component {
public:
    // TASK_STATE_COMPLETE means that the task is handed in, not just finished.
    // clang-format off
    enum TaskType : int { TASK_TYPE_MAIN = 1, TASK_TYPE_DAY, TASK_TYPE_ACH, TASK_TYPE_REWARD, TASK_TYPE_SOCIATY, TASK_TYPE_SIDE,
        TASK_TYPE_WORLD, TASK_TYPE_AREA };
    enum TaskState : int { TASK_STATE_RUN, TASK_STATE_COMPLETE, TASK_STATE_LOCK, TASK_STATE_NOTRECEIVE };
    // clang-format on

    bool InitWith(const TaskData& task);  // false if the table has no such task
    static void Bind(XwTaskItem& row, const TaskData& task) { row.InitWith(task); }
    virtual bool ResetView();  // updates the row; false if it has no task
    const TaskData& data() const { return m_data; }
    RowPtr<XwLocalTaskInfo> model() const { return m_model; }
    int GetId() const { return m_data.id; }

    // Whether the target is reached, even if the task isn't handed in yet.
    static bool CheckTaskComponent(const TaskData& task) { return task.progress >= task.target; }
    static bool CheckRedPoint(const TaskData& task);  // whether it is finished, but not handed in yet
    static bool CheckIsInCurrentTask(int taskId);     // whether this is the current main task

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
