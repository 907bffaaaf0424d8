// The rows of the friend window.
#include "WindowKit.h"
#include "XwChatPanel.h"
#include "XwFriendListWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwLockScreenWindow.h"
#include "friends.h"

XW_COMPONENT(XwFriendItem)
XW_COMPONENT(XwRecommendItem)
XW_COMPONENT(XwWaitRequestItem)
XW_COMPONENT(XwWaitReceiveItem)

static void ShowPopup(const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); }

// ---- Friends

void XwFriendItem::Show(const FriendData& data) {
    m_friendData = data;
    if (data.friendInfo) SetPlayer(*data.friendInfo, data.offtime);
    const auto show = [](const Ref<KitSprite>& button, bool isUsable, const char* text) {
        XwCommon::SetButtonState(button, isUsable ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY, Text(text),
                                 isUsable);
        KitButton::SetUIButtonUsable(&button->GetObject(), isUsable);
    };
    show(m_sendPhyBtn, data.vitGiveSurplus, data.vitGiveSurplus ? "SEND" : "HAD_SEND");
    show(m_getPhyBtn, data.vitGainSurplus > 0, data.vitGainSurplus > 0 ? "PHY_RECEIVE" : "HAD_RECVEIVE");
    SetActive(m_getPhyBtn, data.vitGainSurplus >= 0);  // below 0 if the friend hasn't sent any
    if (XwFriendListWindow::GetInstance()->m_leftGetPhyPowerCount < 1)
        SetActive(m_getPhyBtn->GetObject().Find("RedPoint"), false);
    m_alwaysSee->SetGray(!data.alwaySee);
}

void XwFriendItem::SendFriendPhyPower() {
    if (XwFriendListWindow::GetInstance()->m_leftSendPhyPowerCount < 1) return ShowPopup("PHY_POWER_SEND_COMPLETE");
    HttpMgr::HttpCmdWaitingRequest(FriendVitGiveCS{.friendId = m_friendData.friendId});
}
void XwFriendItem::GetFriendPhyPower() {
    if (XwFriendListWindow::GetInstance()->m_leftGetPhyPowerCount < 1) return ShowPopup("PHY_POWER_GET_COMPLETE");
    HttpMgr::HttpCmdWaitingRequest(FriendVitGainCS{.friendId = m_friendData.friendId});
}
void XwFriendItem::HandlePrivateFight() {
    constexpr float LOCK_TIME = 0.5f;
    if (m_friendData.offtime != 0) return ShowPopup("CANT_PRIVATE_FIGHT");
    XwLockScreenWindow::Create(LOCK_TIME);
    XwInteractionDataMgr::SendFriendFightMessage(m_friendData.friendId);
}
void XwFriendItem::HandlePrivateTalk() {
    const PlayerInfo partner = *m_friendData.friendInfo;
    if (const auto chat = XwChatPanel::Create()) chat->PrivateChatting(partner);
}
void XwFriendItem::CheckAlwaysListen() {
    XwPopupWindow::ShowPopupWindow(
        Text(m_friendData.alwaySee ? "FRIEND_OUT_OF_SIGHT" : "FRIEND_IN_SIGHT", m_friendData.friendInfo->name));
    HttpMgr::HttpCmdWaitingRequest(AlwaySeeFriendCS{.id = m_friendData.friendId, .alwaySee = !m_friendData.alwaySee});
}
void XwFriendItem::DeleteFriends() {
    XwCommon::Ask(Text("ASK_DELETE_FRIEND", m_friendData.friendInfo->name),
                  [id = m_friendData.friendId] { HttpMgr::HttpCmdWaitingRequest(RemoveFriendCS{.friendId = id}); });
}

// ---- Found players and friend requests

void XwRecommendItem::AddFriends() {
    const XwFriendListWindow& window = *XwFriendListWindow::GetInstance();
    if (window.HasSentRequestTo(GetPlayerId())) return ShowPopup("ADDED_FRIEND");
    if (window.IsFull()) return;
    HttpMgr::HttpCmdWaitingRequest(ApplyFriendCS{.friendId = GetPlayerId()});
}

void XwWaitRequestItem::Show(const FriendMsg& message) {
    m_friendMsgId = message.msgId;
    if (message.friendInfo) SetPlayer(*message.friendInfo);
}
void XwWaitRequestItem::CancelFriends() {
    XwCommon::Ask(Text("ASK_CANCEL_REQUEST"),
                  [id = m_friendMsgId] { HttpMgr::HttpCmdWaitingRequest(RejectFriendMsgCS{.msgId = id}); });
}

void XwWaitReceiveItem::ReceiveListen() {
    if (XwFriendListWindow::GetInstance()->IsFull()) return;
    HttpMgr::HttpCmdWaitingRequest(ConfirmFriendMsgCS{.msgId = m_friendMsgId, .friendId = GetPlayerId()});
}
void XwWaitReceiveItem::RefuseListen() { HttpMgr::HttpCmdWaitingRequest(RejectFriendMsgCS{.msgId = m_friendMsgId}); }
