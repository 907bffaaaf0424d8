// The task window, and the player's tasks.
#pragma once
#include <vector>

#include "tasks.h"

class XwTaskController {
public:
    static inline bool m_isActive = false;  // a task's dialogue or reward is on the screen
    static void ChecShowRedPoint();  // tells the main screen whether something waits
    static void Open(int tab);  // 1 daily, 2 for a reward, 6 errands

    static const TaskData* GetMainTask();                      // the step of the main line at hand; none: it is over
    static std::vector<TaskData> GetTaskDataByNpc(int npcId);  // handed in there, and not yet
    static bool CheckMainTaskFinish(int taskId);               // the main line is past it
    static bool IsGatherItemInCurrMainTask(int gatherId);

    static void CompleteTask(const TaskData& task);  // hands it in
    static inline int m_LastLv = 0;                  // the player's level before
    static void Close();                             // the window
};
