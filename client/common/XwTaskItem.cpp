#include "XwTaskItem.h"

#include "Engine.h"
#include "KitWidgets.h"
#include "Texts.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwTaskItem)

bool XwTaskItem::InitWith(const TaskData& task) {
    m_data = task;
    m_model = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    return ResetView();
}

bool XwTaskItem::ResetView() {
    if (!m_model) return false;
    ChangeContext();
    return true;
}

void XwTaskItem::ChangeContext() {
    if (m_TaskName) m_TaskName->SetText(m_model->questName + (CheckTaskComponent(m_data) ? Text("TXT_FINISH") : ""));
    SetActive(m_redPoint, CheckRedPoint(m_data));
}

bool XwTaskItem::CheckIsInCurrentTask(int taskId) {
    const auto task = XwTaskController::GetMainTask();
    return task && task->taskId == taskId;
}

void XwTaskBtn::setBtnActive(const Ref<Object>& button, int state) {
    if (!button) return;
    for (int i = btnState_nojump; i <= btnState_canGet; ++i)
        SetActive(button->Find(Format("state_{0:D2}", i)), i == state);
    if (state != btnState_ok) return;
    XwUtils::SetBoxColliderUsable(button, false);
    if (const auto ground = button->Find("Background"); ground && ground->Get<KitSprite>())
        ground->Get<KitSprite>()->SetGray(true);
}
