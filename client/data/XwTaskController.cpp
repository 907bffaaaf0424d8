#include "XwTaskController.h"

#include "HasRoom.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "TaskKind.h"
#include "TaskStates.h"
#include "Texts.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwServerTime.h"
#include "XwSingleton.h"
#include "XwTaskDataMgr.h"
#include "XwUtils.h"
#include "drop_tables.h"

static const Singletons::ResetAtLogin s_reset(XwTaskController::m_isActive, XwTaskController::m_lastHandIn,
                                              XwTaskController::m_LastLv);

using Self = XwTaskController;
using Item = TaskStates;

namespace {

RowPtr<XwLocalTaskInfo> RowOf(const TaskData& task) { return XwTaskDataMgr::GetTaskItemInfo(task.taskId); }

// Order in lists: running tasks, locked ones, those to accept, those already handed in. Running tasks are sorted by
// progress; in the other groups, the highest id comes first.
bool SortTaskList(const TaskData& a, const TaskData& b) {
    const bool isDone = a.state == Item::TASK_STATE_COMPLETE, isOtherDone = b.state == Item::TASK_STATE_COMPLETE;
    if (isDone != isOtherDone) return isOtherDone;
    if (a.state != b.state) return a.state < b.state;
    if (a.state != Item::TASK_STATE_RUN) return a.id > b.id;
    const auto share = [](const TaskData& task) { return float(task.progress) / float(std::max(1, int(task.target))); };
    return share(a) > share(b);
}

}  // namespace

XW_EARLY(XwTaskController)
Self::XwTaskController() {
    OnReply(GetTaskListCS::MESSAGE, [](const GetTaskListSC& reply) { Instance->OnTaskUpdate(reply, true); });
    OnReply(ProtocolId::E_UPDATE_TASKLIST_8003,
            [](const GetTaskListSC& reply) { Instance->OnTaskUpdate(reply, false); });
    OnReply(CompleteTaskSC::MESSAGE, &Self::OnCompleteTesk);
    OnReply(AcquireTaskSC::MESSAGE, &Self::OnRequireTask);
    OnReply([](const GetTaskTotalAwardSC& reply) {
        Instance->taskCount = reply.taskCount;
        Messenger::Broadcast(XwMacro::CST_UPDATE_ACH_INFO);
    });
    OnReply([](const GetAchTotalAwardSC& reply) {
        Instance->achCount = reply.achCount;
        Instance->achIndex = reply.achIndex;
        Messenger::Broadcast(XwMacro::CST_UPDATE_ACH_INFO);
    });
}

// ---- Updates from the server

void Self::OnTaskUpdate(const GetTaskListSC& reply, bool isWhole) {
    if (isWhole) taskList.clear();
    for (const TaskData& task : reply.taskList) StoreTask(task);
    std::ranges::sort(taskList, {}, &TaskData::id);
    taskCount = reply.taskCount;
    taskIndex = reply.taskIndex;
    achCount = reply.achCount;
    achIndex = reply.achIndex;
    rewardTaskDoneCount = reply.optionalCount;
    refreshCount = reply.optionalRefreshCount;
    XwServerTime::SetServerTime(reply.serverTime);
    if (isWhole) m_listTime = XwServerTime::GetServerTime();
    Messenger::Broadcast(XwMacro::CST_UPDATE_ACH_INFO);
    if (std::exchange(XwSceneDataMgr::Instance->m_isCurrGatherTaskReq, false))
        Messenger::Broadcast(XwMacro::CST_DO_MAIN_TASK_GO);
}

void Self::StoreTask(const TaskData& task) {
    const bool isStory =
        task.type == Item::TASK_TYPE_MAIN || task.type == Item::TASK_TYPE_SIDE || task.type == Item::TASK_TYPE_WORLD;
    const auto known = std::ranges::find(taskList, task.id, &TaskData::id);
    Messenger::Broadcast(XwMacro::TASK_CHANGED, known != taskList.end() ? &*known : nullptr, task);
    if (isStory && task.state == Item::TASK_STATE_COMPLETE) {
        if (known != taskList.end()) taskList.erase(known);
    } else if (known != taskList.end()) *known = task;
    else if (HasRoom(taskList)) taskList.push_back(task);

    if (const auto row = RowOf(task); row && row->completeNpc)
        Messenger::Broadcast(XwMacro::CST_DISPATCH_TASK, int(row->completeNpc), task);
}

void Self::OnCompleteTesk() {
    for (const CreatureId id : std::exchange(m_handedOver, {})) XwCharacterDataMgr::RemovePbCard(id);
}
void Self::OnRequireTask() { std::exchange(m_acquireCallback, {})(); }

// ---- Requests

void Self::SendUpdataTaskList() { HttpMgr::HttpCmdWaitingRequest(GetTaskListCS{}); }
void Self::RenewOldList() {
    const DateTime now = XwServerTime::GetServerDateTime();
    if (double(XwServerTime::GetSecondsSince(Instance->m_listTime)) > (now - now.Date()).TotalSeconds())
        SendUpdataTaskList();
}

void Self::CompleteTask(const TaskData& task, const std::vector<CreatureId>& creatures) {
    Touch::OnCollected();
    const TaskData done = task;  // a copy, since `task` may be an element of taskList
    Messenger::Broadcast(XwMacro::CST_CLICK_CITY_TASK_ITEM, 0);
    m_LastLv = XwPlayer::Instance->m_lv;
    m_lastHandIn = done.id;
    const auto row = RowOf(done);
    if (const auto drop = row ? XwItemDataMgr::GetDropInfo(row->questDrop) : nullptr)
        Instance->m_isCreatureInReward = std::ranges::any_of(drop->m_dropInfoList, [](const auto& gift) {
            return XwItemDataMgr::GetItemType(gift.m_itemId) == XwItem::ItemType::E_CARD;
        });
    Instance->m_handedOver = creatures;
    CompleteTaskCS request{.id = done.id};
    request.usingIds.assign(creatures.begin(), creatures.end());
    HttpMgr::HttpCmdWaitingRequest(request);
}

void Self::SendAcquireTaskMessage(int taskId, Callback<> accepted, bool acquire) {
    Instance->m_acquireCallback = std::move(accepted);
    HttpMgr::HttpCmdWaitingRequest(AcquireTaskCS{.taskId = taskId, .acquire = acquire});
}
void Self::GetTaskAward() { HttpMgr::HttpCmdWaitingRequest(GetTaskTotalAwardCS{}); }
void Self::GetAchAward() { HttpMgr::HttpCmdWaitingRequest(GetAchTotalAwardCS{}); }
void Self::SendRenounceOrAcceptTask(int index) {
    HttpMgr::HttpCmdWaitingRequest(AcquireOptionalTaskCS{.index = index});
}
void Self::CompleteRewardTask() {
    Touch::OnCollected();
    HttpMgr::HttpCmdWaitingRequest(CompleteOptionalTaskCS{});
}
void Self::SendQuickFinishTask() { HttpMgr::HttpCmdWaitingRequest(FastFinishOptionalTaskCS{}); }

// ---- Queries

template <class Test>
static Self::Tasks FindAll(const Self::Tasks& tasks, Test test) {
    Self::Tasks found;
    std::ranges::copy_if(tasks, std::back_inserter(found), test);
    return found;
}

RowPtr<TaskData> Self::GetMainTask() {
    return FindRow(Instance->taskList, [](const TaskData& task) {
        return task.type == Item::TASK_TYPE_MAIN && task.state != Item::TASK_STATE_COMPLETE;
    });
}
RowPtr<TaskData> Self::GetCurrentMainTask() {
    return FindRow(Instance->taskList, [](const TaskData& task) {
        return task.type == Item::TASK_TYPE_MAIN && task.state == Item::TASK_STATE_RUN;
    });
}
const TaskData* Self::GetTaskDataById(int id) { return FindRow(Instance->taskList, &TaskData::id, id); }
Self::Tasks Self::GetTasksToVisit(int npcId) {
    return FindAll(Instance->taskList, [=](const TaskData& task) {
        const auto row = RowOf(task);
        return row && task.type != Item::TASK_TYPE_MAIN && task.state == Item::TASK_STATE_RUN &&
               row->conditionArgs == npcId && row->questDialogMiddle;
    });
}
RowPtr<TaskData> Self::GetHeldNotice() {
    return FindRow(Instance->taskList, [](const TaskData& task) {
        return task.type == Item::TASK_TYPE_REWARD && task.state != Item::TASK_STATE_NOTRECEIVE &&
               task.state != Item::TASK_STATE_COMPLETE;
    });
}

bool Self::IsKindOpen(int type) {
    const auto isReached = [](OpenUIStyle feature) { return XwFunctionOpenDataMgr::IsLevelReachedById(int(feature)); };
    if (type == Item::TASK_TYPE_DAY) return isReached(OpenUIStyle::OPENUI_DAY_TASK);
    if (type == Item::TASK_TYPE_WORLD) return isReached(OpenUIStyle::OPENUI_AREA_TASK);
    return true;
}
Self::Tasks Self::GetTaskDataByType(int type) {
    if (!IsKindOpen(type)) return {};
    Tasks tasks = FindAll(Instance->taskList, [=](const TaskData& task) { return task.type == type; });
    std::ranges::stable_sort(tasks, SortTaskList);
    return tasks;
}
Self::Tasks Self::GetTaskDataByNpc(int npcId) {
    return FindAll(Instance->taskList, [=](const TaskData& task) {
        const auto row = RowOf(task);
        return row && row->completeNpc == npcId && task.state != Item::TASK_STATE_COMPLETE;
    });
}
Self::Tasks Self::GetCanFinishTaskList(int type) {
    if (!IsKindOpen(type)) return {};
    return FindAll(Instance->taskList,
                   [=](const TaskData& task) { return task.type == type && Item::CheckRedPoint(task); });
}

// TASK_CITY_SHOW_WEIGHT lists the types of tasks for the main screen, but only the main task is ever shown there.
Self::Tasks Self::GetCityShowAllTask() {
    const auto main = GetMainTask();
    const auto kinds = SplitText(Text("TASK_CITY_SHOW_WEIGHT"), ",");
    const bool isWanted = std::ranges::any_of(
        kinds, [](const std::string& kind) { return XwUtils::ParseInt(kind) == Item::TASK_TYPE_MAIN; });
    return main && isWanted && XwUtils::ParseInt(Text("TASK_CITY_SHOW_MAX_COUNT")) > 0 ? Tasks{*main} : Tasks();
}

std::vector<Self::Tasks> Self::GetAreaTaskDataList() {
    std::vector<Tasks> areas;
    for (const TaskData& task : GetTaskDataByType(Item::TASK_TYPE_AREA)) {
        const auto row = RowOf(task);
        if (!row) continue;
        const auto area = std::ranges::find(areas, row->questBlockId,
                                            [](const Tasks& tasks) { return RowOf(tasks[0])->questBlockId; });
        (area == areas.end() ? areas.emplace_back() : *area).push_back(task);
    }
    return areas;
}
Self::Tasks Self::GetAreaTaskByAreaId(int areaId) {
    return FindAll(GetTaskDataByType(Item::TASK_TYPE_AREA), [=](const TaskData& task) {
        const auto row = RowOf(task);
        return row && row->questBlockId == areaId;
    });
}
Self::Tasks Self::GetAreaTaskByWorldTask() {
    const int area = XwSceneDataMgr::Instance->m_CurrentSceneId;
    const auto isRunning = [](const TaskData& task) { return task.state == Item::TASK_STATE_RUN; };
    const auto isHere = [=](const TaskData& task) {
        const auto row = RowOf(task);
        return task.type == Item::TASK_TYPE_WORLD && isRunning(task) && row && row->questBlockId == area;
    };
    return FindRow(Instance->taskList, isHere) ? FindAll(GetAreaTaskByAreaId(area), isRunning) : Tasks();
}

static RowPtr<TaskData> FindByTaskId(const Self::Tasks& tasks, int taskId) {
    return FindRow(tasks, &TaskData::taskId, taskId);
}
bool Self::IsDone(int taskId) {
    const auto task = FindByTaskId(Instance->taskList, taskId);
    return task && Item::CheckTaskComponent(*task);
}
bool Self::IsHandedIn(int taskId) {
    const auto task = FindByTaskId(Instance->taskList, taskId);
    return task && task->state == Item::TASK_STATE_COMPLETE;
}
bool Self::CheckMainTaskFinish(int taskId) {
    const auto task = GetMainTask();  // may still be locked by the player's level
    return !task || taskId < task->taskId;
}
bool Self::IsShowBackCityBtn() {
    const auto task = GetCurrentMainTask();
    return task && Item::CheckTaskComponent(*task);
}
bool Self::IsGatherItemInCurrMainTask(int gatherId) {
    const auto task = GetMainTask();
    const auto row = task ? RowOf(*task) : nullptr;
    return row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::GATHER && row->conditionArgs == gatherId &&
           !Item::CheckTaskComponent(*task);
}

// ---- Rewards for completing several tasks

bool Self::CheckDayCanGet() {
    const int total = XwTaskDataMgr::GetDailyInfo().dailyQuestTotalCount;
    return total > 0 && Instance->taskCount >= total;
}
bool Self::CheckAchCanGet(int points, int index) {
    const auto& steps = XwTaskDataMgr::m_questCntx->m_achievementList;
    return index >= 0 && index < int(steps.size()) && points >= steps[size_t(index)].achievementPoint;
}
bool Self::CanGetRewardAchTask() { return !GetCanFinishTaskList(Item::TASK_TYPE_ACH).empty(); }

int Self::GetDayCumulateReward() {
    const XwLocalDailyQuestInfo& daily = XwTaskDataMgr::GetDailyInfo();
    const int index = Instance->taskIndex;
    return index == 0 ? daily.dailyQuestSpeDrop_1 : index == 1 ? daily.dailyQuestSpeDrop_2 : daily.dailyQuestSpeDrop_3;
}

bool Self::CheckDayRedPoint() {
    return !GetCanFinishTaskList(Item::TASK_TYPE_DAY).empty() || (IsKindOpen(Item::TASK_TYPE_DAY) && CheckDayCanGet());
}
bool Self::CheckRewardRedPoint() { return !GetCanFinishTaskList(Item::TASK_TYPE_REWARD).empty(); }
bool Self::CheckAchRedPoint() {
    return XwFunctionOpenDataMgr::IsLevelReachedById(int(OpenUIStyle::OPENUI_ACH_TASK)) &&
           (CheckAchCanGet(Instance->achCount, Instance->achIndex) || CanGetRewardAchTask());
}
bool Self::ChecShowRedPoint() { return CheckDayRedPoint() || CheckRewardRedPoint() || CheckAchRedPoint(); }
