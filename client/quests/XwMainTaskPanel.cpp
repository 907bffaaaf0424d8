#include "XwMainTaskPanel.h"

#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwTaskDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwMainTaskPanel)
XW_COMPONENT(XwTaskListView)
XW_COMPONENT(XwMainTaskItem)

using Item = XwTaskItem;
static constexpr int KINDS[] = {Item::TASK_TYPE_MAIN, Item::TASK_TYPE_SIDE, Item::TASK_TYPE_WORLD};  // then areas

// ---- The list

void XwMainTaskItem::OnClickItem() { GetObject().GetAbove<XwMainTaskPanel>()->ShowTastInfo(GetId()); }

void XwTaskListView::ResetItemList(const std::string& title, const XwTaskController::Tasks& tasks,
                                   const std::string& words) {
    m_titleName->SetText(title);
    m_words->SetText(words);
    m_cellGrid->Fill<XwTaskItem>("CityPrefab/Task/MainTaskItem", tasks, &XwTaskItem::Bind);
}
void XwTaskListView::Fold(bool away) {
    SetActive(m_cellGrid, !away);
    SetActive(m_words, !away);
    m_arrow->SetLocalAngles({0, 0, away ? 90.0f : 0.0f});
}
void XwTaskListView::OnClickTitle() {
    auto& folded = GetObject().GetAbove<XwMainTaskPanel>()->m_folded;
    const std::string title = m_titleName->GetText();
    if (!folded.erase(title)) folded.insert(title);
    Fold(folded.contains(title));
}

// ---- The window

void XwMainTaskPanel::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ACTIVETASK_WINDOW, Make("Windows/XwMainTaskPanel"));
}

static XwTaskController::Tasks GetTasks(int type) {
    auto tasks = XwTaskController::GetTaskDataByType(type);
    std::erase_if(tasks, [](const TaskData& task) {
        return task.state == Item::TASK_STATE_COMPLETE || !XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    });
    const auto getLevel = [](const TaskData& task) {
        return task.state == Item::TASK_STATE_LOCK ? int(XwTaskDataMgr::GetTaskItemInfo(task.taskId)->questNeedLv) : 0;
    };
    std::ranges::stable_sort(tasks, {}, getLevel);
    // Of the tasks that the player's level doesn't allow yet, only list the next one. Areas list all of them.
    const auto locked = std::ranges::find_if(tasks, getLevel);
    if (type != Item::TASK_TYPE_AREA && locked != tasks.end()) tasks.erase(locked + 1, tasks.end());
    return tasks;
}

RED_POINT(FinishedTasks) {
    return int(XwTaskController::GetCanFinishTaskList(Item::TASK_TYPE_WORLD).size() +
               XwTaskController::GetCanFinishTaskList(Item::TASK_TYPE_AREA).size());
}

void XwMainTaskPanel::Created() {
    Messenger::AddListener(XwMacro::CST_UPDATE_ACH_INFO, this, &XwMainTaskPanel::UpdateInfo);
    UpdateInfo();
}

// Keeps the selected task if it is still listed. Otherwise selects the first one that can be handed in, or else the
// first one.
void XwMainTaskPanel::UpdateInfo() {
    int first = 0, best = 0;
    m_lists->GetObject().DestroyChildren();
    const auto add = [&](const std::string& title, const XwTaskController::Tasks& tasks, const std::string& none = "") {
        if (tasks.empty() && none.empty()) return;
        const auto list = Make("CityPrefab/Task/TaskListView", &m_lists->GetObject())->Get<XwTaskListView>();
        list->ResetItemList(title, tasks, tasks.empty() ? none : "");
        list->Fold(m_folded.contains(title));
        if (tasks.empty()) return;
        for (const TaskData& task : tasks) {
            const int priority = task.id == m_showId ? 3 : Item::CheckRedPoint(task) ? 2 : 1;
            if (priority > best) {
                first = task.id;
                best = priority;
            }
        }
    };
    for (const int type : KINDS) {
        std::string none;
        if (type == Item::TASK_TYPE_WORLD)
            none = XwTaskController::IsKindOpen(type)
                       ? Text("TASK_WOELD_TASK_FINISH_TIPS")
                       : XwFunctionOpenDataMgr::GetLevelHintById(OpenUIStyle::OPENUI_AREA_TASK);
        add(Text("TASK_CITY_DES_" + std::to_string(type)), GetTasks(type), none);
    }
    std::map<int, XwTaskController::Tasks> places;
    for (const TaskData& task : GetTasks(Item::TASK_TYPE_AREA))
        places[XwTaskDataMgr::GetTaskItemInfo(task.taskId)->questBlockId].push_back(task);
    for (const auto& [place, tasks] : places) {
        const auto area = XwSceneDataMgr::GetAreaInfo(place);
        add(area ? area->m_areaName : Text("TASK_CITY_DES_8"), tasks);
    }
    m_lists->Layout();  // otherwise the scroll view sees an incomplete list and scrolls back to the start
    SetActive(m_taskDesPanel, first != 0);
    SetActive(m_emptyTipsPanel, !first);
    const bool isNew = first != m_showId;  // if not, the list keeps its scroll position
    if (first) ShowTastInfo(first);
    for (const auto& row : m_lists->GetObject().GetAllBelow<XwMainTaskItem>(true))
        if (isNew && row->GetId() == first) m_lists->GetObject().GetAbove<KitScroll>()->Reveal(row->GetObject());
}

void XwMainTaskPanel::ShowTastInfo(int id) {
    m_showId = id;
    for (const auto& row : m_lists->GetObject().GetAllBelow<XwMainTaskItem>(true))
        row->m_clickSprite->SetValue(row->GetId() == id);
    const TaskData* task = XwTaskController::GetTaskDataById(id);
    const auto row = task ? XwTaskDataMgr::GetTaskItemInfo(task->taskId) : nullptr;
    if (!row) return;
    const bool isDone = Item::CheckTaskComponent(*task), isLocked = task->state == Item::TASK_STATE_LOCK;
    m_taskName->SetText(row->questName);
    m_taskTarget->SetText(Text("TASK_TARGET", row->questTarget, task->progress, task->target) +
                          (isDone ? Text("TXT_FINISH") : ""));
    m_needLvLabel->SetText(isLocked ? Text("TASK_NEED_LV", row->questNeedLv) : "");
    m_taskDes->SetText(row->questDescription == row->questTarget ? "" : row->questDescription);
    XwCommon::CreateRewardItem(row->questDrop, m_taskAwardGrid, 0.9f);
    const char* handIn = row->completeNpc ? "TASK_REWARD_FINISH" : "RECEIVE_REWARD";  // to an NPC, or in this window
    XwCommon::SetButtonState(m_goBtnSprite,
                             isLocked ? XwCommon::BTN_STATE_GRAY
                             : isDone ? XwCommon::BTN_STATE_CONFIRM
                                      : XwCommon::BTN_STATE_CANCEL,
                             Text(isDone ? handIn : "TASK_GO"), Item::CheckRedPoint(*task));
}

void XwMainTaskPanel::OnHandleGoTask() {
    const TaskData* task = XwTaskController::GetTaskDataById(m_showId);
    const auto row = task ? XwTaskDataMgr::GetTaskItemInfo(task->taskId) : nullptr;
    if (!row) return;
    if (task->state == Item::TASK_STATE_LOCK)
        return XwPopupWindow::ShowPopupWindow(Text("TASK_NEED_TIPS", row->questNeedLv));
    if (Item::CheckRedPoint(*task) && !row->completeNpc) return XwTaskController::CompleteTask(*task);
    const auto& player = XwMainPlayerController::m_self;
    if (player && player->TaskPathFinding(*task)) Close();
}

UI_ROUTE(OPENUI_AREA_TASK) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_AREA_TASK)) XwMainTaskPanel::Create();
}
