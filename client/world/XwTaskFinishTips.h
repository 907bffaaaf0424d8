// Tips on the main screen that show finished tasks and their rewards, one after another: <TaskFinishTips/>. They wait
// until a battle or dialogue is over and no window is open.
#pragma once
#include <deque>

#include "XwTipsBase.h"
#include "task_tables.h"

class KitGrid;
class KitLabel;

class XwTaskFinishTips : public XwTipsBase {
public:
    static inline Ref<XwTaskFinishTips> SharedInstance;  // null outside the world
    void ShowTips(const XwLocalTaskInfo& task);
    void RemoveTask(const XwLocalTaskInfo& task);  // drops a tip that is still waiting

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnTask(const TaskData* before, const TaskData& task);
    Routine ShowAll();

    std::deque<XwLocalTaskInfo> m_taskList;
    Ref<KitLabel> m_taskNameLabel, m_taskTypeLabel;
    Ref<KitGrid> m_taskRewardGrid;
    XW_TEMPLATE(XwTaskFinishTips, XwTipsBase, m_taskNameLabel, m_taskTypeLabel, m_taskRewardGrid)
};
