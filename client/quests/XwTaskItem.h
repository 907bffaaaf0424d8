// Base of all rows that show a task; and the words of the tasks' records.
//
//     m_rows->Fill<TaskCommonItem>("CityPrefab/Task/TaskCommonItem", tasks, &XwTaskItem::Bind);
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "tasks.h"

class KitLabel;

class XwTaskItem : public Component {
public:
    // clang-format off
    enum TaskType : int { TASK_TYPE_MAIN = 1, TASK_TYPE_DAY, TASK_TYPE_ACH, TASK_TYPE_REWARD, TASK_TYPE_SOCIATY, TASK_TYPE_SIDE,
        TASK_TYPE_WORLD, TASK_TYPE_AREA };
    enum TaskState : int { TASK_STATE_RUN, TASK_STATE_COMPLETE, TASK_STATE_LOCK, TASK_STATE_NOTRECEIVE };  // complete: handed in
    // clang-format on

    bool InitWith(const TaskData& task);  // false: there is no such task in the table
    static void Bind(XwTaskItem& row, const TaskData& task) { row.InitWith(task); }
    virtual bool ResetView();  // shows the task; false without one
    const TaskData& data() const { return m_data; }
    const XwLocalTaskInfo* model() const { return m_model; }
    int GetId() const { return m_data.id; }

    // As often as asked for, be it handed in or not.
    static bool CheckTaskComponent(const TaskData& task) { return task.progress >= task.target; }
    static bool CheckRedPoint(const TaskData& task);  // it is done, and waits to be handed in
    static bool CheckIsInCurrentTask(int taskId);     // the main line is at this task

protected:
    virtual void ChangeContext();  // the name, a mark behind it when it is done, a red dot

    TaskData m_data;
    RowPtr<XwLocalTaskInfo> m_model;
    Ref<KitLabel> m_TaskName;
    Ref<Object> m_taskBtn, m_redPoint;

    XW_TEMPLATE(XwTaskItem, Component, m_TaskName, m_taskBtn, m_redPoint)
};

// The button of such a row, one child "state_00" and so on for each state.
class XwTaskBtn {
public:
    enum State : int { btnState_nojump, btnState_normat, btnState_ok, btnState_canGet };
    static void setBtnActive(const Ref<Object>& button, int state);  // btnState_ok can't be touched
};
