// The table of tasks.
#pragma once
#include "quest_table.h"

class XwTaskDataMgr {
public:
    static const XwLocalTaskInfo* GetTaskItemInfo(int taskId);
};
