#include "XwTaskCityShowPanel.h"

#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwFunctionOpen.h"
#include "XwMainPlayerController.h"
#include "XwMainTaskPanel.h"
#include "XwPlayer.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTopDialog.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"

XW_COMPONENT(XwTaskCityShowPanel)
XW_COMPONENT(XwCityTaskItem)

void XwTaskCityShowPanel::Created() {
    ShareInstance = this;
    Messenger::AddListener(XwMacro::CST_UPDATE_ACH_INFO, this, &XwTaskCityShowPanel::ShowTaskPanel);
    if (XwAppManager::IsApCheck()) SetActive(GetObject(), false);
}

// Returns one accepted side task or notice, if there are any; preferably one that can be handed in.
static XwTaskController::Tasks GetAcceptedTask() {
    XwTaskController::Tasks promises;
    for (const int type : {XwTaskItem::TASK_TYPE_SIDE, XwTaskItem::TASK_TYPE_REWARD})
        for (const TaskData& task : XwTaskController::GetTaskDataByType(type))
            if (task.state == XwTaskItem::TASK_STATE_RUN) promises.push_back(task);
    std::ranges::stable_partition(promises, &XwTaskItem::CheckTaskComponent);
    if (promises.size() > 1) promises.resize(1);
    return promises;
}

// For players who have finished the story: returns the running world task with the highest required level, if there are
// any.
static XwTaskController::Tasks GetOpenWorldTask() {
    auto left = XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_WORLD);
    std::erase_if(left, [](const TaskData& task) { return task.state != XwTaskItem::TASK_STATE_RUN; });
    std::ranges::stable_sort(left, std::greater(), [](const TaskData& task) {
        const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
        return row ? int(row->questNeedLv) : 0;
    });
    if (left.size() > 1) left.resize(1);
    return left;
}

void XwTaskCityShowPanel::ShowTaskPanel() {
    if (!ShareInstance) return;
    auto tasks = XwTaskController::GetCityShowAllTask();
    if (tasks.empty()) tasks = GetOpenWorldTask();
    ShareInstance->taskGrid->Fill<XwCityTaskItem>("CityPrefab/Task/CityTaskItem", tasks, &XwTaskItem::Bind);
    ShareInstance->m_promise->Fill<XwCityTaskItem>("CityPrefab/Task/CityPromise", GetAcceptedTask(), &XwTaskItem::Bind);
    SetActive(ShareInstance->m_nothing, tasks.empty());
}

void XwTaskCityShowPanel::OnClickAll() { XwMainTaskPanel::Create(); }
void XwTaskCityShowPanel::OnShrinkCityTaskPanel() {
    if (taskGrid->GetObject().GetChildCount())
        XwPopupWindow::ShowPopupWindow(Text(m_isShrink ? "CITY_TASK_FOLDED" : "CITY_TASK_UNFOLDED"));
    if (m_isShrink) m_tweenPos->PlayForward();
    else m_tweenPos->PlayReverse();
    m_shrinkSprite->SetLocalAngles({0, 0, m_isShrink ? 180.0f : 0.0f});
    m_isShrink = !m_isShrink;
}

// ---- A row

void XwCityTaskItem::Created() {
    Messenger::AddListener(XwMacro::CST_CLICK_CITY_TASK_ITEM, this, &XwCityTaskItem::ClickCityTaskItem);
    Messenger::AddListener(XwMacro::CST_DO_MAIN_TASK_GO, Callback<>(this, [this] {
                               if (m_data.type == TASK_TYPE_MAIN) DoGo();  // the other rows ignore this event
                           }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwCityTaskItem::CheckSoon);
}

void XwCityTaskItem::Enabled() {
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, this, &XwCityTaskItem::ShowTopDialogProc);
    Messenger::AddListener(XwMacro::CST_START_TUTORIAL, this, &XwCityTaskItem::HideArrowTip);
    Messenger::AddListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &XwCityTaskItem::CheckSoon);
    Invoke(&XwCityTaskItem::DoCheckWeakTutorial, 1.5f);
}
void XwCityTaskItem::Disabled() {
    Messenger::RemoveListener(XwMacro::SHOW_TOP_DIALOG, this, &XwCityTaskItem::ShowTopDialogProc);
    Messenger::RemoveListener(XwMacro::CST_START_TUTORIAL, this, &XwCityTaskItem::HideArrowTip);
    Messenger::RemoveListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &XwCityTaskItem::CheckSoon);
}

void XwCityTaskItem::ChangeContext() {
    const bool isDone = CheckTaskComponent(m_data);
    if (isDone) CheckSoon();
    m_TaskName->SetText(m_model->questName);
    SetActive(m_redPoint, CheckRedPoint(m_data));
    m_taskTypeLabel->SetText(Text("TASK_CITY_DES_" + std::to_string(m_data.type)));
    if (m_TaskDesLabel) ShowTarget(isDone ? "[FDD260FF][" + Text("TASK_COMPLETE") + "]" : "");
    std::string state;
    if (m_data.state == TASK_STATE_LOCK) state = Text("TASK_NEED_LV", m_model->questNeedLv);
    else if (!m_TaskDesLabel)
        state = isDone ? Text("TASK_COMPLETE") : Format("{0}/{1}", m_data.progress, m_data.target);
    m_needLvTipsLabel->SetText(state);
    ClickCityTaskItem(0);
}

void XwCityTaskItem::ShowTarget(const std::string& outcome) {
    const std::string target = Text("TASK_TARGET", m_model->questTarget, m_data.progress, m_model->conditionArgsNum);
    m_TaskDesLabel->SetText(target);
    const int lines = m_TaskDesLabel->GetLineCount();
    m_TaskDesLabel->SetText(target + outcome);
    // If the outcome doesn't fit into the last line, it gets a line of its own.
    if (m_TaskDesLabel->GetLineCount() > lines) m_TaskDesLabel->SetText(target + "\n" + outcome);
}

void XwCityTaskItem::ClickCityTaskItem(int taskId) {
    SetActive(m_itemClickBg, taskId == GetId());
    SetActive(m_itemBg, taskId != GetId());
}

void XwCityTaskItem::DoGo() {
    HideArrowTip();
    m_isArrowTipActive = false;
    const auto& player = XwMainPlayerController::m_self;
    if (m_data.state == TASK_STATE_LOCK)
        return XwPopupWindow::ShowPopupWindow(Text("TASK_NEED_TIPS", m_model->questNeedLv));
    const int id = GetId();
    const bool isDone = CheckTaskComponent(m_data);
    if (isDone && m_data.type == TASK_TYPE_REWARD) return XwTaskController::CompleteRewardTask();
    if (!player || !m_model) return;
    if (isDone && !m_model->completeNpc) {
        XwTaskController::CompleteTask(m_data);
        return Messenger::Broadcast(XwMacro::CST_CLICK_CITY_TASK_ITEM, id);
    }
    if (player->TaskPathFinding(m_data)) return Messenger::Broadcast(XwMacro::CST_CLICK_CITY_TASK_ITEM, id);
    player->StopMove(XwCharacterControllerBase::CharacterState::IDLE);
}

void XwCityTaskItem::DoCheckWeakTutorial() {
    constexpr int FIRST_LV = 7, LAST_LV = 10;
    using State = XwCharacterControllerBase::CharacterState;
    const int level = XwPlayer::Instance->m_lv;
    if (level < FIRST_LV || level > LAST_LV || m_data.type != TASK_TYPE_MAIN) return;
    m_isArrowTipActive = true;
    const auto windows = XwUIWindowMgr::SharedInstance();
    const auto& player = XwMainPlayerController::m_self;
    const bool isBusy = player && (player->CheckState(State::BATTLE) || player->CheckState(State::DIALOG));
    if (!XwFunctionOpen::m_isShowFunctionOpenPanel && windows && windows->IsEmpty() && XwUnasked::m_isTutorialIdle &&
        XwTopDialog::IsInIdle() && !isBusy)
        SetActive(m_arrowTip, true);
}
void XwCityTaskItem::ShowTopDialogProc(bool isShow) {
    if (!isShow && m_isArrowTipActive) DoCheckWeakTutorial();
    else HideArrowTip();
}
void XwCityTaskItem::HideArrowTip() { SetActive(m_arrowTip, false); }
