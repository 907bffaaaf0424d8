// Finished tasks one after another, with their rewards: <TaskFinishTips/> on the main screen. They wait for the end of
// a battle or a scene, and until no window is open.
#pragma once
#include <deque>

#include "XwTipsBase.h"
#include "quest_table.h"

class KitGrid;
class KitLabel;

class XwTaskFinishTips : public XwTipsBase {
public:
    static inline Ref<XwTaskFinishTips> SharedInstance;  // none outside the world
    void ShowTips(const XwLocalTaskInfo& task);
    void RemoveTask(const XwLocalTaskInfo& task);  // one that still waits, by its questId

protected:
    void Created() override;
    void Enabled() override;

private:
    Routine ShowAll();
    bool MayShow() const;

    std::deque<XwLocalTaskInfo> m_taskList;
    bool m_canShow = true;  // no battle is open
    Ref<KitLabel> m_taskNameLabel, m_taskTypeLabel;
    Ref<KitGrid> m_taskRewardGrid;
    XW_TEMPLATE(XwTaskFinishTips, XwTipsBase, m_taskNameLabel, m_taskTypeLabel, m_taskRewardGrid)
};
