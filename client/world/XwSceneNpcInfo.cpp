#include "XwSceneNpcInfo.h"

#include "Engine.h"
#include "HasRoom.h"
#include "Messenger.h"
#include "TaskKind.h"
#include "XwNpcControllerBase.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "npc_tables.h"

XwSceneNpcInfo::XwSceneNpcInfo(const XwLocalNpc& npc, const Ref<XwNpcControllerBase>& controller, NpcTasks tasks)
    : m_localNpcInfo(npc), npcController(controller), m_taskDataList(std::move(tasks)) {
    if (npcController) m_basePos = npcController->GetObject().GetPosition();
    Messenger::AddListener(XwMacro::CST_DISPATCH_TASK, this, &XwSceneNpcInfo::OnHandleDisPatchTask);
}

XwSceneNpcInfo::~XwSceneNpcInfo() {
    Messenger::RemoveListener(XwMacro::CST_DISPATCH_TASK, this, &XwSceneNpcInfo::OnHandleDisPatchTask);
}

int XwSceneNpcInfo::GetNpcId() const { return m_localNpcInfo.m_id; }
int XwSceneNpcInfo::GetNpcCheckPointId() const { return m_localNpcInfo.m_areaId; }
Ref<Object> XwSceneNpcInfo::GetNpcGo() const { return npcController ? npcController->NpcGo() : Ref<Object>(); }
bool XwSceneNpcInfo::CheckSelf(const Ref<Object>& object) const { return object && object == GetNpcGo(); }
void XwSceneNpcInfo::ShowOrHideNpc(bool isShow) { SetActive(npcController, isShow); }

void XwSceneNpcInfo::OnHandleDisPatchTask(int targetId, const TaskData& task) {
    if (targetId != GetNpcId()) return;
    std::vector<TaskData>& tasks = *m_taskDataList;
    const auto known = std::find_if(tasks.begin(), tasks.end(), [&](const TaskData& t) { return t.id == task.id; });
    if (known == tasks.end() && !HasRoom(tasks)) return;
    if (known == tasks.end()) tasks.push_back(task);
    else if (task.state == XwTaskItem::TASK_STATE_COMPLETE) tasks.erase(known);
    else *known = task;
    if (npcController) npcController->CheckTaskTitleShow();
    Messenger::Broadcast(XwMacro::CST_MAP_SHOW_TASK_ITEM, *this);
}

// By priority: tasks of the main story that can be handed in here or ask for things to gather, others that can be
// handed in, new ones, the rest.
const TaskData* XwSceneNpcInfo::GetMapShowTaskData(const std::vector<TaskData>& tasks) {
    const TaskData* choice = nullptr;
    for (const TaskData& task : tasks) {
        if (task.state == XwTaskItem::TASK_STATE_COMPLETE || task.state == XwTaskItem::TASK_STATE_LOCK) continue;
        const bool ready = XwTaskItem::CheckTaskComponent(task);
        if (task.type == XwTaskItem::TASK_TYPE_MAIN) {
            const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
            if (ready || (row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::GATHER)) return &task;
        }
        const bool newer =
            task.state == XwTaskItem::TASK_STATE_NOTRECEIVE && choice && !XwTaskItem::CheckTaskComponent(*choice);
        if (!choice || ready || newer) choice = &task;
    }
    return choice;
}
