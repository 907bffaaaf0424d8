// The tasks that somebody has for the player, beside a dialogue. A click on one is CST_CLICK_TASK_DESC_ITEM.
#pragma once
#include <vector>

#include "Object.h"
#include "tasks.h"

class XwTaskListPanel {
public:
    static Ref<Object> Create(const std::vector<TaskData>& tasks, const Ref<Object>& parent, Vec3 position);
};

// One of them, with its rewards and a button.
class XwTaskDescPanel {
public:
    static Ref<Object> Create(const TaskData& task, const Ref<Object>& parent, Vec3 position);
};
