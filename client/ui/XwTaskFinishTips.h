// Finished tasks one after another, with their rewards. They wait for the end of a battle and until no window is open.
#pragma once
#include <deque>

#include "XwTipsBase.h"
#include "quest_table.h"

class KitGrid;
class KitLabel;
class KitTween;

class XwTaskFinishTips : public XwTipsBase {
public:
    static inline Ref<XwTaskFinishTips> SharedInstance;  // none outside the world
    void ShowTips(const XwLocalTaskInfo& task);
    void RemoveTask(const XwLocalTaskInfo& task);  // by its questId
    void Show() override;

protected:
    void Created() override;

private:
    void OnBattle(bool open);
    Routine CheckTips();
    Routine Stay();
    void Fill();

    std::deque<XwLocalTaskInfo> m_taskList;  // the first is on the screen
    bool m_canShow = true;                   // no battle is open
    Ref<KitLabel> m_taskNameLabel, m_taskTypeLabel;
    Ref<KitGrid> m_taskRewardGrid;
    Ref<KitTween> m_posTween;  // from the shown state to the hidden one
    XW_TEMPLATE(XwTaskFinishTips, XwTipsBase, m_taskNameLabel, m_taskTypeLabel, m_taskRewardGrid, m_posTween)
};
