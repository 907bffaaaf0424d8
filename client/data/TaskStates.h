// The types and states of TaskData.
#pragma once
#include "task.h"

struct TaskStates {
    // TASK_STATE_COMPLETE means that the task is handed in, not just finished.
    // clang-format off
    enum TaskType : int { TASK_TYPE_MAIN = 1, TASK_TYPE_DAY, TASK_TYPE_ACH, TASK_TYPE_REWARD, TASK_TYPE_SOCIATY, TASK_TYPE_SIDE,
        TASK_TYPE_WORLD, TASK_TYPE_AREA };
    enum TaskState : int { TASK_STATE_RUN, TASK_STATE_COMPLETE, TASK_STATE_LOCK, TASK_STATE_NOTRECEIVE };
    // clang-format on

    // Whether the target is reached, even if the task isn't handed in yet.
    static bool CheckTaskComponent(const TaskData& task) { return task.progress >= task.target; }
    static bool CheckRedPoint(const TaskData& task) {  // whether it is finished, but not handed in yet
        return CheckTaskComponent(task) && task.state == TASK_STATE_RUN;
    }
};
