#include "XwTaskFinishTips.h"

#include "KitGrid.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwCheckPointTips.h"
#include "XwCommon.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwUnasked.h"

XW_COMPONENT(XwTaskFinishTips)

void XwTaskFinishTips::Created() {
    SharedInstance = this;
    Messenger::AddListener(XwMacro::TASK_CHANGED, this, &XwTaskFinishTips::OnTask);
}

void XwTaskFinishTips::Enabled() {
    if (!m_taskList.empty()) StartRoutine(&XwTaskFinishTips::ShowAll);
}

void XwTaskFinishTips::OnTask(const TaskData* before, const TaskData& task) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    if (!row) return;
    const bool isNewlyDone = before && !XwTaskItem::CheckRedPoint(*before) && XwTaskItem::CheckRedPoint(task);
    // Main tasks have TaskFinishWindow instead.
    if (isNewlyDone && task.type != XwTaskItem::TASK_TYPE_MAIN && XwTaskController::IsKindOpen(task.type))
        ShowTips(*row);
    if (task.state == XwTaskItem::TASK_STATE_COMPLETE) RemoveTask(*row);
}

void XwTaskFinishTips::ShowTips(const XwLocalTaskInfo& task) {
    if (std::ranges::count(m_taskList, task.questId, &XwLocalTaskInfo::questId)) return;
    m_taskList.push_back(task);
    if (!IsWaiting()) StartRoutine(&XwTaskFinishTips::ShowAll);
}

void XwTaskFinishTips::RemoveTask(const XwLocalTaskInfo& task) {
    std::erase_if(m_taskList, [&](const XwLocalTaskInfo& waiting) { return waiting.questId == task.questId; });
}

static bool MayShow() {
    const auto area = XwCheckPointTips::SharedInstance;
    return XwUnasked::IsPlayerFree() && !(area && area->IsWaiting());
}

Routine XwTaskFinishTips::ShowAll() {
    Wait();
    while (!m_taskList.empty()) {
        // The player must have been free for a moment: an NPC may be about to talk, or a window to open.
        for (int free = 0; free < 5; free = MayShow() ? free + 1 : 0) co_await Seconds(0.1f);
        if (m_taskList.empty()) break;
        const XwLocalTaskInfo task = m_taskList.front();
        m_taskNameLabel->SetText(task.questName);
        m_taskTypeLabel->SetText(Text("TASK_CITY_DES_" + std::to_string(task.questType)));
        m_taskRewardGrid->DestroyChildren();
        XwCommon::CreateRewardItem(task.questDrop, m_taskRewardGrid, 0.8f);
        Slide(true);
        for (int i = 0; i < 20 && XwUnasked::IsPlayerFree(); ++i) co_await Seconds(0.1f);
        if (XwUnasked::IsPlayerFree()) RemoveTask(task);  // else something has covered the tip, which is repeated later
        Slide(false);
        co_await Seconds(0.3f);
    }
    Done();
}
