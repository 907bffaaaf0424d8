#include "XwTaskListPanel.h"

#include "WindowKit.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwStoryChatDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTopDialog.h"
#include "areas.h"

XW_COMPONENT(XwTaskListPanel)
XW_COMPONENT(XwTaskDescItem)
XW_COMPONENT(XwTaskDescPanel)

Ref<Object> XwTaskListPanel::Create(const std::vector<TaskData>& tasks, const Ref<Object>& parent, Vec3 position) {
    const Ref<Object> object = Make("CityPrefab/Task/TaskListPanel", parent);
    if (!object) return {};
    object->SetLocalPosition(position);
    object->Get<XwTaskListPanel>()->m_taskListGrid->Fill<XwTaskDescItem>("CityPrefab/Task/TaskDescItem", tasks,
                                                                         &XwTaskItem::Bind);
    return object;
}
void XwTaskListPanel::Created() {
    Messenger::AddListener(XwMacro::CST_CLICK_TASK_DESC_ITEM, this, &XwTaskListPanel::OnClickDescItem);
}
void XwTaskListPanel::OnClickDescItem(const TaskData&) { SetActive(GetObject(), false); }

void XwTaskDescItem::ChangeContext() {
    const char* state = m_data.state == TASK_STATE_NOTRECEIVE ? "TASK_TO_ACCEPT"
                        : CheckTaskComponent(m_data)          ? "TXT_FINISH"
                                                              : "TASK_UN_FINISH";
    m_TaskName->SetText(m_model->questName + Text(state));
    m_taskType->SetSpriteName("task_type_" + std::to_string(m_model->questType));
}
void XwTaskDescItem::OnClickItem() { Messenger::Broadcast(XwMacro::CST_CLICK_TASK_DESC_ITEM, TaskData(m_data)); }

// ---- One task

Ref<Object> XwTaskDescPanel::Create(const TaskData& task, const Ref<Object>& parent, Vec3 position) {
    const TaskData* known = XwTaskController::GetTaskDataById(task.id);
    const Ref<Object> object = known ? Make("CityPrefab/Task/TaskDescPanel", parent) : Ref<Object>();
    if (!object) return {};
    object->SetLocalPosition(position);
    const auto panel = object->Get<XwTaskDescPanel>();
    panel->m_taskData = *known;
    panel->ResetView();
    return object;
}

void XwTaskDescPanel::Created() {
    Messenger::AddListener(XwMacro::DIALOG_START_OR_END, this, &XwTaskDescPanel::OnDialog);
    OnReply(VisitNPCCS::MESSAGE, &XwTaskDescPanel::OnVisited);
}

void XwTaskDescPanel::ResetView() {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(m_taskData.taskId);
    if (!row) return;
    m_nameLabel->SetText(row->questName);
    const char* todo = XwTaskItem::CheckTaskComponent(m_taskData)              ? "TASK_REWARD_FINISH"
                       : m_taskData.state == XwTaskItem::TASK_STATE_NOTRECEIVE ? "TASK_REWARD_RECEIVE"
                                                                               : "TASK_GO";
    XwCommon::SetButtonState(m_btnSprite, XwCommon::BTN_STATE_CONFIRM, Text(todo));
    m_descLabel->SetText(Text("TASK_TARGET", row->questTarget, m_taskData.progress, row->conditionArgsNum));
    XwCommon::CreateRewardItem(row->questDrop, m_rewardGrid, 0.7f);
}

void XwTaskDescPanel::OnHandleTask() {
    if (m_taskData.state == XwTaskItem::TASK_STATE_NOTRECEIVE)
        return XwTaskController::SendAcquireTaskMessage(m_taskData.taskId,
                                                        Callback(this, &XwTaskDescPanel::OnHandleAcquireTask));
    if (XwTaskItem::CheckTaskComponent(m_taskData)) XwTaskController::CompleteTask(m_taskData);
    const TaskData task = m_taskData;
    CloseDialog();
    if (!XwTaskItem::CheckTaskComponent(task) && XwMainPlayerController::m_self)
        XwMainPlayerController::m_self->TaskPathFinding(task);
}

void XwTaskDescPanel::OnHandleAcquireTask() {
    SetActive(GetObject(), false);
    m_isVisiting = true;
    XwSceneDataMgr::SendVisitNpcMessage(m_taskData.targetId, false);
}
// The task's new progress arrives right after the reply to the visit.
void XwTaskDescPanel::OnVisited() {
    if (std::exchange(m_isVisiting, false)) Invoke(&XwTaskDescPanel::HandIn, 0.05f);
}
void XwTaskDescPanel::HandIn() {
    const TaskData* task = XwTaskController::GetTaskDataById(m_taskData.id);
    const auto row = XwTaskDataMgr::GetTaskItemInfo(m_taskData.taskId);
    if (!task || !row || !XwTaskItem::CheckTaskComponent(*task)) return CloseDialog();
    XwTaskController::CompleteTask(*task);
    // The task was to talk to this NPC, who therefore answers in the same dialogue.
    XwTopDialog::Show(XwSceneMgr::Instance->GetNpcController(row->completeNpc),
                      XwStoryChatDataMgr::GetDialogContent(row->questDialogBefore));
}

void XwTaskDescPanel::OnDialog(bool starts) {
    if (!starts) SetActive(GetObject(), false);
}
void XwTaskDescPanel::CloseDialog() {
    if (const auto dialog = XwTopDialog::SharedInstance()) dialog->CloseDialogWindow();
}
