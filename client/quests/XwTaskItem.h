// A row that shows a task; and the words of the tasks' records.
#pragma once
#include "Component.h"
#include "tasks.h"

class XwTaskItem : public Component {
public:
    // clang-format off
    enum TaskType : int { TASK_TYPE_MAIN = 1, TASK_TYPE_DAY, TASK_TYPE_ACH, TASK_TYPE_REWARD, TASK_TYPE_SOCIATY, TASK_TYPE_SIDE,
        TASK_TYPE_WORLD, TASK_TYPE_AREA };
    enum TaskState : int { TASK_STATE_RUN, TASK_STATE_COMPLETE, TASK_STATE_LOCK, TASK_STATE_NOTRECEIVE };  // complete: handed in
    // clang-format on
    virtual bool ResetView();  // shows the task; false without one
    static bool CheckTaskComponent(const TaskData& task) { return task.progress >= task.target; }  // ready to hand in

protected:
    TaskData m_data;
    Ref<Object> m_taskBtn;

    XW_TEMPLATE(XwTaskItem, Component, m_taskBtn)
};

// The button of such a row, one child "state_00" and so on for each state.
class XwTaskBtn {
public:
    static void setBtnActive(const Ref<Object>& button, int state);  // 2: it can't be touched
};
