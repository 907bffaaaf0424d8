#include "XwSevenTargetWin.h"

#include "TaskKind.h"
#include "Touch.h"
#include "WindowKit.h"
#include "XwComePetShow.h"
#include "XwCountdown.h"
#include "XwMainPlayerController.h"
#include "XwTaskDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwSevenTargetWin)
XW_COMPONENT(XwSevenDayItem)
XW_COMPONENT(XwSevenTaskItem)
XW_COMPONENT(XwGiftSolt)

namespace {

enum Step : int { MET = 1, TAKEN };  // states of a step of the final reward

bool IsReady(const TaskData& task) {
    return task.state != XwTaskItem::TASK_STATE_COMPLETE && XwTaskItem::CheckTaskComponent(task);
}
int LabelOf(const TaskData& task) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    return row ? row->questLabel : 0;
}
constexpr int MAIN_SCREEN = 20;  // the kind of tasks that are done there; the game has none

// Returns whether the task's button can open a window in which the task is done.
bool HasWay(const XwLocalTaskInfo& task) {
    const int without[] = {7, 21, TaskKind::OWN, 24, 25, 59, 60, 61, 65};  // the game has no tasks of the other kinds
    return std::ranges::count(without, XwTaskDataMgr::GetConditionType(task)) == 0;
}

}  // namespace

// ---- Rows

void XwSevenDayItem::Init(int key, const std::string& name, bool isOpen) {
    m_key = key;
    LbName->SetText(name);
    Bg->SetGray(!isOpen);
}
void XwSevenDayItem::SetRedPoint(bool on) { SetActive(RedPoint, on); }

void XwSevenTaskItem::ChangeContext() {
    m_TaskName->SetText(m_model->questTarget);
    LbProgress->SetText(Format("({0}/{1})", m_data.progress, m_data.target));
    if (m_data.item) XwCommon::ShowRewards(RewardGrid, m_data.item->rewardItems, 0.8f);
    const bool isTaken = m_data.state == TASK_STATE_COMPLETE, isReady = IsReady(m_data), goes = HasWay(*m_model);
    const char* text = goes ? "TASK_GO" : "NO_REACH";
    if (isTaken) text = "HAD_RECEIVED";
    else if (isReady) text = "RECEIVE_REWARD";
    XwCommon::SetButtonState(m_button,
                             isReady            ? XwCommon::BTN_STATE_CONFIRM
                             : isTaken || !goes ? XwCommon::BTN_STATE_GRAY
                                                : XwCommon::BTN_STATE_CANCEL,
                             Text(text), isReady);
}
void XwSevenTaskItem::OnClick() {
    if (m_data.state == TASK_STATE_COMPLETE) XwPopupWindow::ShowPopupWindow(Text("ALREADY_TAKEN"));
    else if (IsReady(m_data)) {
        Touch::OnCollected();
        HttpMgr::HttpCmdWaitingRequest(TargetActivityGetTaskRewardCS{.taskId = m_data.id});
    } else if (XwTaskDataMgr::GetConditionType(*m_model) == MAIN_SCREEN) XwSevenTargetWin::instance->CloseBtnClick();
    else if (HasWay(*m_model)) XwMainPlayerController::JumpToTaskTarget(*m_model);
    else XwPopupWindow::ShowPopupWindow(Text("CONDITION_NOT_ARRIVE"));
}

void XwGiftSolt::InitSolt(const TargetActivityReward& reward, int done) {
    if (reward.item && !reward.item->rewardItems.empty()) m_slot->Create(reward.item->rewardItems[0]);
    SetActive(CanGetFlag, reward.state == MET);
    SetActive(ReadyGetFlag, reward.state == TAKEN);
    LbNum->SetText(Format("{0}/{1}", std::min(done, int(reward.count)), reward.count));
}

// ---- The window

void XwSevenTargetWin::CreateWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_SEVEN_TARGET, Make("Windows/SevenTargetWindow"));
}

void XwSevenTargetWin::Created() {
    instance = this;
    m_data.topRewardInfo.make();  // in case the server refuses the request
    OnReply(&XwSevenTargetWin::Init);
    OnReply(&XwSevenTargetWin::OnStepsTaken);
    OnReply(&XwSevenTargetWin::OnTaskTaken);
    OnReply(&XwSevenTargetWin::OnTasksChanged);
    m_giftTime->onOver = Callback(this, &XwSevenTargetWin::SetRedPoints);
    HttpMgr::HttpCmdWaitingRequest(TargetActivityInfoCS{});
}

// Also updates the red dot of this window's button on the main screen.
void XwSevenTargetWin::CloseBtnClick() {
    Close();
    HttpMgr::HttpCmdWaitingRequest(TargetActivityRedPointCS{});
}

void XwSevenTargetWin::Init(TargetActivityInfoSC info) {
    m_data = std::move(info);
    if (!m_data.topRewardInfo) m_data.topRewardInfo.make();
    if (const Ref<Object> title = m_data.title.empty() ? nullptr : GetObject().Find("Title")) {
        title->Get<KitSprite>()->SetSpriteName(m_data.title);
        title->GetBelow<KitLabel>()->SetEffect(KitLabel::Outline8, Color::Rgb(0x8A5A14), {2, 2});
    }
    m_leaveTime->SetLeft(m_data.remainTime);
    m_giftTime->SetLeft(m_data.topRewardInfo->rewardRemainTime);
    SetActive(m_gift, m_data.topRewardInfo->petId > 0);
    XwCommon::ShowCreature(m_guest, m_data.topRewardInfo->petId);
    m_promise->SetText(m_data.topRewardInfo->desc);
    DaysGrid->Fill<XwSevenDayItem>("Windows/SevenDayItem", m_data.tasks, [&](auto& row, const auto& day, int i) {
        row.Init(i, Text("SEVEN_DAYS_SHOW", day.day), m_data.date > i);
    });
    if (IsActive(EndGiftPanel)) ShowGift();
    else if (!m_data.tasks.empty()) ShowDay(std::min(m_day, int(m_data.tasks.size()) - 1));
}

const rec::List<TaskData>& XwSevenTargetWin::GetTasks() const { return m_data.tasks.at(size_t(m_day)).tasks; }

void XwSevenTargetWin::ShowDay(int day) {
    m_day = day;
    SetActive(DayPanel, true);
    SetActive(EndGiftPanel, false);
    std::vector<int> labels;  // in the order of the tasks
    for (const TaskData& task : GetTasks())
        if (const int label = LabelOf(task); !std::ranges::count(labels, label)) labels.push_back(label);
    TagItemGrid->Fill<XwSevenDayItem>("Windows/SevenTagItem", labels, [](auto& row, int label) {
        row.Init(label, Text("SEVEN_TAG_NAME_" + std::to_string(label)), true);
    });
    ShowTasks(labels.empty() ? 0 : labels[0]);
}

// Claimable tasks come first, claimed ones last.
void XwSevenTargetWin::ShowTasks(int label) {
    m_label = label;
    std::vector<TaskData> tasks;
    for (const TaskData& task : GetTasks())
        if (LabelOf(task) == label && XwTaskDataMgr::GetTaskItemInfo(task.taskId)) tasks.push_back(task);
    std::ranges::stable_sort(tasks, {}, [](const TaskData& task) {
        return IsReady(task) ? 0 : task.state == XwTaskItem::TASK_STATE_COMPLETE ? 2 : 1;
    });
    TaskItemGrid->Fill<XwTaskItem>("Windows/SevenTaskItem", tasks, &XwTaskItem::Bind);
    ScrollView->ResetPosition();
    SetRedPoints();
}

bool XwSevenTargetWin::CanTakeSteps() const {
    return m_giftTime->IsOver() && std::ranges::count(m_data.topRewardInfo->rewards, MET, &TargetActivityReward::state);
}

// Updates all red dots, the selected rows, and the button of the final reward.
void XwSevenTargetWin::SetRedPoints() {
    const bool isGift = IsActive(EndGiftPanel);
    for (const auto& row : DaysGrid->GetObject().GetAllBelow<XwSevenDayItem>(true)) {
        const auto& day = m_data.tasks[size_t(row->m_key)];
        row->SetRedPoint(m_data.date > row->m_key && std::ranges::any_of(day.tasks, IsReady));
        row->m_toggle->SetValue(row->m_key == m_day && !isGift);
    }
    for (const auto& row : TagItemGrid->GetObject().GetAllBelow<XwSevenDayItem>(true)) {
        row->SetRedPoint(std::ranges::any_of(
            GetTasks(), [&](const TaskData& task) { return LabelOf(task) == row->m_key && IsReady(task); }));
        row->m_toggle->SetValue(row->m_key == m_label);
    }
    const auto& steps = m_data.topRewardInfo->rewards;
    const bool hasAll = std::ranges::count(steps, TAKEN, &TargetActivityReward::state) == std::ssize(steps);
    SetActive(RedPoint, CanTakeSteps());
    XwCommon::SetButtonState(m_linquBtn, CanTakeSteps() ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(hasAll ? "HAD_RECEIVED" : "RECEIVE_REWARD"), CanTakeSteps());
}

void XwSevenTargetWin::OnClickDay(Object& row) {
    const int day = row.GetAbove<XwSevenDayItem>()->m_key;
    if (day < m_data.date) return ShowDay(day);
    XwPopupWindow::ShowPopupWindow(Text("SEVEN_DAYS_UN_OPEN"));
    SetRedPoints();
}
void XwSevenTargetWin::OnClickTag(Object& row) { ShowTasks(row.GetAbove<XwSevenDayItem>()->m_key); }

// ---- The final reward

void XwSevenTargetWin::ShowGift() {
    const TargetActivityTopRewardInfo& gift = *m_data.topRewardInfo;
    SetActive(DayPanel, false);
    SetActive(EndGiftPanel, true);
    size_t tasks = 0;
    for (const auto& day : m_data.tasks) tasks += day.tasks.size();
    m_descLb->SetText(gift.desc);
    m_curProgress->SetText(Format("({0}/{1})", gift.currentCount, tasks));
    SetActive(m_pet, gift.petId > 0);
    if (gift.petId > 0) m_pet->InitPetData(gift.petId);
    m_rewardGrid->Fill<XwGiftSolt>("Windows/SevenGiftSlot", gift.rewards,
                                   [&](XwGiftSolt& slot, const auto& step) { slot.InitSolt(step, gift.currentCount); });
    SetRedPoints();
}

void XwSevenTargetWin::LinquBtnClick() {
    const int left = m_giftTime->GetLeft();
    if (CanTakeSteps()) HttpMgr::HttpCmdWaitingRequest(TargetActivityGetRewardCS{});
    else
        XwPopupWindow::ShowPopupWindow(
            left ? Text("SEVEN_OUT_OFF_ITME", left / 86400, left / 3600 % 24, left / 60 % 60, left % 60)
                 : Text("SEVEN_NONE_REWARD"));
}

void XwSevenTargetWin::SetSteps(const rec::List<TargetActivityReward>& steps) {
    auto& known = m_data.topRewardInfo->rewards;
    for (size_t i = 0; i < std::min(known.size(), steps.size()); ++i) known[i] = steps[i];
}
void XwSevenTargetWin::OnStepsTaken(const TargetActivityGetRewardSC& reply) {
    SetSteps(reply.rewards);
    ShowGift();
}

// ---- Messages about tasks

void XwSevenTargetWin::OnTaskTaken(const TargetActivityGetTaskRewardSC& reply) {
    m_data.topRewardInfo->currentCount = reply.currentCount;
    SetSteps(reply.rewards);
    SetRedPoints();
}

// Updates visible rows without sorting them again.
void XwSevenTargetWin::OnTasksChanged(const TargetActivityTaskUpdateSC& update) {
    for (const TaskData& changed : update.tasks) {
        for (auto& day : m_data.tasks)
            for (TaskData& task : day.tasks)
                if (task.id == changed.id) task = changed;
        for (const auto& row : TaskItemGrid->GetObject().GetAllBelow<XwSevenTaskItem>(true))
            if (row->GetId() == changed.id) row->InitWith(changed);
    }
    if (!m_data.tasks.empty()) SetRedPoints();
}

UI_ROUTE(OPENUI_TARGETS) { XwSevenTargetWin::CreateWindow(); }
