#include "XwCommonRewardWindow.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwCommon.h"

XW_COMPONENT(XwCommonRewardWindow)

void XwCommonRewardWindow::Create(int dropId, const std::string& title, const std::string& content, RewardState state,
                                  Callback<> receive) {
    DestroyWindow();
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("RewardWindow_UI Root");
    if (!made) return;
    m_self = made->Get<XwCommonRewardWindow>();
    m_self->m_rewardCallBack = std::move(receive);
    m_self->m_titleDesLabel->SetText(title);
    m_self->m_contentLabel->SetText(content);
    XwCommon::CreateRewardItem(dropId, m_self->m_rewardGrid, 1, true);
    const char* text = state == AlreadyReceive ? "REWARD_ALREADY_RECEIVED"
                       : state == CanReceive   ? "TASK_CANGET"
                                               : "TASK_UNENABLE";
    XwCommon::SetButtonState(m_self->m_ConfirmBtn,
                             state == CanReceive ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY, Text(text));
    KitButton::SetUIButtonUsable(m_self->m_ConfirmBtn->GetObject(), state == CanReceive);
}
void XwCommonRewardWindow::DestroyWindow() { Destroy(m_self); }
void XwCommonRewardWindow::OnClose() { DestroyWindow(); }
void XwCommonRewardWindow::OnConfirm() {
    const Callback<> receive = m_rewardCallBack;
    DestroyWindow();
    receive();
}
