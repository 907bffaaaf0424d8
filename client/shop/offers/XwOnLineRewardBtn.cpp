#include "XwOnLineRewardBtn.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwGift.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPages.h"
#include "XwSetRedPoint.h"
#include "activity_tables.h"
#include "drop_tables.h"

XW_COMPONENT(XwOnLineRewardBtn)
XW_COMPONENT(XwOnLineRewardWindow)

// ---- The button

int XwOnLineRewardBtn::GetLeft() const { return m_time->GetLeft(); }
bool XwOnLineRewardBtn::IsReady() const {
    return m_CurrentOnlineInfo.progress && !m_CurrentOnlineInfo.isOverToday && m_time->IsOver();
}
RED_POINT(OnLineRewardBtn) { return XwOnLineRewardBtn::Instance && XwOnLineRewardBtn::Instance->IsReady(); }

void XwOnLineRewardBtn::SendReceiveRewardMessage(int step) {
    HttpMgr::HttpCmdWaitingRequest(GetOnlineGiftCS{.progress = step});
}

void XwOnLineRewardBtn::Created() {
    Instance = this;
    OnReply(&XwOnLineRewardBtn::OnState);
    OnReply(&XwOnLineRewardBtn::OnClaimed, &XwOnLineRewardBtn::Ask);  // the message is shown anyway
    ShowButton(false);
    Ask();
}
void XwOnLineRewardBtn::Ask() { HttpMgr::HttpCmdWaitingRequest(OnlineGiftInfoCS{}); }

void XwOnLineRewardBtn::OnState(const OnlineGiftInfoSC& state) {
    m_CurrentOnlineInfo = state;
    m_time->SetLeft(state.timeRemaining);
    ShowButton(!state.isOverToday);
}
void XwOnLineRewardBtn::OnClaimed(const GetOnlineGiftSC& reply) {
    if (reply.next) OnState(*reply.next);
}
void XwOnLineRewardBtn::OnClick() { XwOnLineRewardWindow::Create(); }

// ---- The window

void XwOnLineRewardWindow::Create() {
    if (XwOnLineRewardBtn::Instance) Make("Windows/OnLineRewardWindow_UI_Root");
}
void XwOnLineRewardWindow::Created() {
    OnReply(&XwOnLineRewardWindow::OnState);  // called after the button's handler
    OnReply(&XwOnLineRewardWindow::OnClaimed);
    m_time->onOver = Callback(this, &XwOnLineRewardWindow::Show);
    m_time->SetLeft(XwOnLineRewardBtn::Instance->GetLeft());
    Show();
}
void XwOnLineRewardWindow::OnState(const OnlineGiftInfoSC& state) {
    if (state.isOverToday) return CloseWindow();
    m_time->SetLeft(state.timeRemaining);
    Show();
}
void XwOnLineRewardWindow::OnClaimed(const GetOnlineGiftSC& reply) {
    if (reply.next) OnState(*reply.next);
}

void XwOnLineRewardWindow::Show() {
    const XwOnLineRewardBtn& button = *XwOnLineRewardBtn::Instance;
    const auto& steps = XwLocalActivityDataMgr::GetAllOnlineReward();
    int current = 0;
    m_steps->Fill<XwGift>("Shop/GiftCard", steps, [&](XwGift& card, const XwLocalOnLineReward& step, int i) {
        const bool isNow = step.m_OnlineTime == button.GetStep(), isReady = isNow && m_time->IsOver();
        const bool isNext = step.m_OnlineTime > button.GetStep() && m_time->IsOver();  // must wait for the current one
        if (isNow) current = i;
        Gift gift{.title = Text("ONLINE_STEP", step.m_OnlineTime),
                  .state = isReady                                ? enBtnState::CanGet
                           : step.m_OnlineTime < button.GetStep() ? enBtnState::HaveGet
                                                                  : enBtnState::DontGet,
                  .button = isNext              ? Text("ONLINE_NEXT")
                            : isNow && !isReady ? Text("LATER_RECEIVE")
                                                : "",
                  .onClick = Callback<>(this, [minutes = int(step.m_OnlineTime)] {
                      XwOnLineRewardBtn::SendReceiveRewardMessage(minutes);
                  })};
        if (const auto drop = XwItemDataMgr::GetDropInfo(step.m_OnlineRewardId))
            for (const auto& entry : drop->m_dropInfoList)
                gift.items.push_back({.itemId = entry.m_itemId, .itemCount = entry.m_amount});
        card.Show(gift);
    });
    m_steps->ShowFirst(current / m_steps->GetPlaces());
}
void XwOnLineRewardWindow::CloseWindow() { Destroy(GetObject()); }
