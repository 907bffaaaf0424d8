#include "XwTaskWindow.h"

#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwAndroidSdkMgr.h"
#include "XwCountdown.h"
#include "XwFunctionOpen.h"
#include "XwMainPlayerController.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "XwSetRedPoint.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwVipLocalDataMgr.h"
#include "vip_tables.h"

XW_COMPONENT(XwTaskWindow)
XW_COMPONENT(XwTaskPanelBase)
XW_COMPONENT(XwTaskTotalPanel)
XW_COMPONENT(XwTaskDayPanel)
XW_COMPONENT(XwTaskAchPanel)
XW_COMPONENT(XwTaskRewardPanel)
XW_COMPONENT(TaskCommonItem)
XW_COMPONENT(TaskRewardItem)

void XwTaskWindow::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_UPDATE_ACH_INFO, this, &XwTaskWindow::ResetView);
}

void XwTaskWindow::Open(Tab tab) {
    const bool isSeen = m_self && m_self->GetObject().IsSelfActive();  // inactive while another window covers it
    if (!isSeen && !XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TASK, Make("Windows/TaskWindow"))) return;
    m_self->OpenTab(tab);
}

// If the player's level is too low for a page, shows the required level and stays on the current page.
void XwTaskWindow::OpenTab(int tab) {
    const int id = int(tab == REWARD_TASK_TAB ? OpenUIStyle::OPENUI_REWARD_TASK : OpenUIStyle::OPENUI_DAY_TASK);
    if (tab >= ACH_TASK_TAB || XwFunctionOpen::CheckLevel(id))
        m_currentTab = std::clamp(tab, int(DAY_TASK_TAB), int(m_tabs.size()));
    m_tabs.at(size_t(m_currentTab - 1))->SetValue(true);
    ResetView();
    XwTaskController::RenewOldList();  // servers needn't send the new tasks at midnight
}

void XwTaskWindow::ResetView() {
    for (size_t i = 0; i < m_panels.size(); ++i) SetActive(m_panels[i], int(i) + 1 == m_currentTab);
    m_panels.at(size_t(m_currentTab - 1))->Show();
}

// ---- The pages

void XwTaskPanelBase::ShowTasks(int type, const char* pattern) {
    auto tasks = XwTaskController::GetTaskDataByType(type);
    std::erase_if(tasks, [](const TaskData& task) { return !XwTaskDataMgr::GetTaskItemInfo(task.taskId); });
    SetActive(EmptyTips, tasks.empty());
    TaskListGrid->Fill<XwTaskItem>(pattern, tasks, &XwTaskItem::Bind);
}

void XwTaskTotalPanel::ShowTotal(int count, int wanted, int dropId) {
    const bool isReady = wanted > 0 && count >= wanted;
    TotleLabel->SetText(Format(isReady ? "{0}/{1}" : "[E0503E]{0}[-]/{1}", count, wanted));
    m_AchSlider->SetValue(float(count) / float(std::max(1, wanted)));
    XwCommon::CreateRewardItem(dropId, TotleGrid, 0.9f);
    SetActive(m_rays, isReady);
    SetActive(RewardRedPoint, isReady);
    XwCommon::SetButtonState(RewardBtn, isReady ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(isReady ? "RECEIVE_REWARD" : "TASK_UNENABLE"));
    KitButton::SetUIButtonUsable(&RewardBtn->GetObject(), isReady);
}

void XwTaskTotalPanel::ShowAllTaken() {
    SetActive(m_rays, false);
    SetActive(RewardRedPoint, false);
    XwCommon::SetButtonState(RewardBtn, XwCommon::BTN_STATE_GRAY, Text("TASK_FINISH"));
    KitButton::SetUIButtonUsable(&RewardBtn->GetObject(), false);
}

void XwTaskDayPanel::Show() {
    ShowTotal(XwTaskController::Instance->taskCount, XwTaskDataMgr::GetDailyInfo().dailyQuestTotalCount,
              XwTaskController::GetDayCumulateReward());
    const auto tasks = XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_DAY);
    const bool isAllDone =
        !tasks.empty() && tasks[0].state == XwTaskItem::TASK_STATE_COMPLETE;  // completed ones come last
    if (isAllDone && !XwTaskController::CheckDayCanGet()) ShowAllTaken();
    ShowTasks(XwTaskItem::TASK_TYPE_DAY, "CityPrefab/Task/TaskCommonItem");
    const DateTime now = XwServerTime::GetServerDateTime();
    m_taskTimeText->SetLeft((now.Date().AddDays(1) - now).TotalSeconds());
    m_taskTimeText->onOver = &XwTaskController::SendUpdataTaskList;
}
void XwTaskDayPanel::ClickReward() {
    if (XwTaskController::CheckDayCanGet()) XwTaskController::GetTaskAward();
}

void XwTaskAchPanel::Show() {
    const XwTaskController& tasks = *XwTaskController::Instance;
    if (const auto step = XwTaskDataMgr::GetAchievementInfo(tasks.achIndex))
        ShowTotal(tasks.achCount, step->achievementPoint, step->achivementSpeDrop);
    if (tasks.achIndex >= int(XwTaskDataMgr::m_questCntx->m_achievementList.size())) ShowAllTaken();
    ShowTasks(XwTaskItem::TASK_TYPE_ACH, "CityPrefab/Task/TaskCommonItem");
}
void XwTaskAchPanel::ClickReward() {
    const XwTaskController& tasks = *XwTaskController::Instance;
    if (XwTaskController::CheckAchCanGet(tasks.achCount, tasks.achIndex)) XwTaskController::GetAchAward();
}

using Price = XwLocalVipTimeToPriceData;

static bool CanAcceptRewardTask() {  // if not, tells the player why
    constexpr int MAX_PER_DAY = 10;
    if (XwTaskController::Instance->rewardTaskDoneCount < MAX_PER_DAY) return true;
    XwPopupWindow::ShowPopupWindow(Text("TASK_ALL_FINISH_TIPS"));
    return false;
}
static int GetFreeCount() {  // free refreshes of the notice board per day
    return XwVipLocalDataMgr::GetFreeTimes(&Price::m_rewardQuestPrice);
}

void XwTaskRewardPanel::Show() {
    const XwTaskController& tasks = *XwTaskController::Instance;
    const int free = GetFreeCount();
    DoneCountLabel->SetText(Text("TASK_DONE_COUNT", tasks.rewardTaskDoneCount, XwTaskDataMgr::GetRewardFinishCount()));
    RefurshTimeLabel->SetText(Text("TASK_REFRESH_LEFT", std::max(0, free - tasks.refreshCount), free));
    ShowTasks(XwTaskItem::TASK_TYPE_REWARD, "CityPrefab/Task/TaskRewardItem");
}
void XwTaskRewardPanel::OnClickRefurish() {
    if (!CanAcceptRewardTask()) return;
    const int used = XwTaskController::Instance->refreshCount, free = GetFreeCount();
    const int price = XwVipLocalDataMgr::GetPrice(used + 1, &Price::m_rewardQuestPrice);
    XwMoney::AskForDiamond(
        price, used < free ? Text("TASK_REFRESH_FREE_TIPS", free - used, free) : Text("TASK_REFRESH_TIPS", price),
        Callback<>(this, [] { HttpMgr::HttpCmdWaitingRequest(RefreshOptionalTasksCS{}); }));
}

// ---- Rows

static void ShowButton(const Ref<KitSprite>& button, XwCommon::BtnState look, const char* text) {
    XwCommon::SetButtonState(button, look, Text(text));
    KitButton::SetUIButtonUsable(&button->GetObject(), look != XwCommon::BTN_STATE_GRAY);
}

void TaskCommonItem::ChangeContext() {
    const bool isDone = CheckTaskComponent(m_data), isAchievement = m_model->questType == TASK_TYPE_ACH;
    m_TaskName->SetText(m_model->questName);
    TaskTargetLabel->SetText(Text("TASK_PROGRESS", m_data.progress, m_data.target));
    TaskDescLabel->SetText(m_model->questTarget);
    XwCommon::CreateRewardItem(m_model->questDrop, RewardGrid, 0.8f);
    SetActive(AchPointLabel, isAchievement);
    AchPointLabel->SetText(Text("TASK_POINT", m_model->questAchivementPoint));
    XwCommon::SetStarIcons(isAchievement ? m_model->questQuality : 0, Stars, false);
    TaskIconSprite->SetSpriteName(m_model->taskIcon);
    SetActive(m_redPoint, CheckRedPoint(m_data));

    if (isDone && m_data.state == TASK_STATE_RUN) ShowButton(BtnSprite, XwCommon::BTN_STATE_CONFIRM, "RECEIVE_REWARD");
    else if (isDone) ShowButton(BtnSprite, XwCommon::BTN_STATE_GRAY, "TASK_FINISH");
    else if (isAchievement) ShowButton(BtnSprite, XwCommon::BTN_STATE_GRAY, "TASK_UNENABLE");
    else ShowButton(BtnSprite, XwCommon::BTN_STATE_CANCEL, "TASK_GO");
}

void TaskCommonItem::HandldeClickTask() {
    const bool isAchievement = m_model->questType == TASK_TYPE_ACH;
    if (CheckRedPoint(m_data)) {
        XwTaskController::CompleteTask(m_data);
        if (isAchievement && !m_model->preQuestId)
            XwAndroidSdkMgr::SubmitEvent("EventGetAchivement", Format("{0}_{1}", m_model->questName, m_model->questId));
    } else if (!CheckTaskComponent(m_data) && !isAchievement && XwMainPlayerController::m_self)
        XwMainPlayerController::m_self->TaskPathFinding(m_data);
}

void TaskRewardItem::ChangeContext() {
    const bool isDone = CheckTaskComponent(m_data);
    m_TaskName->SetText(m_model->questName);
    TaskTargetLabel->SetText(Text("TASK_TARGET", m_model->questTarget, m_data.progress, m_data.target));
    TaskIconSprite->SetSpriteName(m_model->taskIcon);
    XwCommon::SetStarIcons(m_model->questQuality, Stars, false);
    XwCommon::CreateRewardItem(m_model->questDrop, RewardGrid, 0.8f);
    SetActive(m_redPoint, CheckRedPoint(m_data));
    const bool isRunning = m_data.state == TASK_STATE_RUN && !isDone;
    SetActive(FinishBtn, isRunning);
    SetActive(RenounceBtn, isRunning);
    if (m_data.state == TASK_STATE_COMPLETE) ShowButton(BtnSprite, XwCommon::BTN_STATE_GRAY, "TASK_FINISH");
    else if (m_data.state == TASK_STATE_NOTRECEIVE)
        ShowButton(BtnSprite, XwCommon::BTN_STATE_CONFIRM, "TASK_REWARD_RECEIVE");
    else if (isDone) ShowButton(BtnSprite, XwCommon::BTN_STATE_CONFIRM, "RECEIVE_REWARD");
    else ShowButton(BtnSprite, XwCommon::BTN_STATE_CANCEL, "TASK_GO");
}

void TaskRewardItem::HandldeClickTask() {
    if (m_data.state == TASK_STATE_NOTRECEIVE) {
        if (!CanAcceptRewardTask()) return;
        const auto held = XwTaskController::GetHeldNotice();
        const auto other = held && !CheckTaskComponent(*held) ? XwTaskDataMgr::GetTaskItemInfo(held->taskId) : nullptr;
        if (!other) return XwTaskController::SendRenounceOrAcceptTask(GetId());  // refused if `held` is finished
        XwCommon::Ask(Text("TASK_ACCEPT_REWARD_TIPS", other->questName, m_model->questName),
                      [id = GetId()] { XwTaskController::SendRenounceOrAcceptTask(id); });
    } else if (CheckRedPoint(m_data)) XwTaskController::CompleteRewardTask();
    else if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->TaskPathFinding(m_data);
}

void TaskRewardItem::FinishTask() {
    // The price depends on the notice's stars.
    const int price = XwVipLocalDataMgr::GetPrice(m_model->questQuality, &Price::m_fastfFinishStarPrice);
    XwMoney::AskForDiamond(price, Text("TASK_QUICK_FINISH_TIPS", price), &XwTaskController::SendQuickFinishTask);
}
void TaskRewardItem::RenounceTask() {
    XwCommon::Ask(Text("TASK_RENOUNCE_TIPS", m_model->questName),
                  [] { XwTaskController::SendRenounceOrAcceptTask(0); });
}

RED_POINT(DayTasks) { return XwTaskController::CheckDayRedPoint(); }
RED_POINT(RewardTasks) { return XwTaskController::CheckRewardRedPoint(); }
RED_POINT(Achievements) { return XwTaskController::CheckAchRedPoint(); }
RED_POINT(TaskBtn) { return XwTaskController::ChecShowRedPoint(); }

UI_ROUTE(OPENUI_TASK_EVERYDAY) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_DAY_TASK)) XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);
}
UI_ROUTE(OPENUI_TASK_REWARD) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_DAY_TASK)) XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
}
// The achievements are open from the beginning, the daily tasks later.
UI_ROUTE(OPENUI_TASKS) {
    const bool hasDailyTasks = XwFunctionOpen::IsLevelReached(XwFunctionOpen::E_DAYTASK);
    XwTaskWindow::Open(hasDailyTasks ? XwTaskWindow::DAY_TASK_TAB : XwTaskWindow::ACH_TASK_TAB);
}
