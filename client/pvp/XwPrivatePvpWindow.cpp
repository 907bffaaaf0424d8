#include "XwPrivatePvpWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwInstanceItem.h"
#include "XwInteractionDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"
#include "friend_fights.h"

XW_COMPONENT(XwPrivatePvpWindow)

using Reply = XwInteractionDataMgr::ReplyType;

void XwPrivatePvpWindow::Create(const FriendFightMsg& fight) {
    const Ref<Object> made = Make("Windows/PrivatePvpWindow");
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PRIVATE_PVP, made)) return;
    const auto room = made->GetBelow<XwPrivatePvpWindow>();
    room->m_opponentId = fight.pvpInfo->playerId;
    room->m_fightId = fight.indexId;
    room->m_opponent->Show(*fight.pvpInfo);
}
void XwPrivatePvpWindow::Created() {
    XwRealPvpWindow::Created();
    for (const auto& times : {m_openTimes, m_leftTimes}) SetActive(times->GetObject(), false);
}

void XwPrivatePvpWindow::Answer(int replyType) {
    HttpMgr::HttpCmdWaitingRequest(
        ProtocolId::E_FRIEND_FIGHT_REPLY_5232,
        FriendFightReplyCS{.targetId = m_opponentId, .indexId = m_fightId, .replyType = replyType});
}
void XwPrivatePvpWindow::OnClickStartMatch() {
    if (XwTeamsData::GetRealPvpTeamCardList().empty()) return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    StartSearch();
    Answer(Reply::Ready);
}
void XwPrivatePvpWindow::OnClickCancelMatch() {
    EndSearch();
    Answer(Reply::CancelReady);
}
void XwPrivatePvpWindow::Fight(const PVPGetBattleSC& fight) { XwInstanceItem::GoBattle(fight, true, false); }
void XwPrivatePvpWindow::FightOver() { Close(); }
void XwPrivatePvpWindow::OnClickRule() { RuleWindow::Create(Text("PRIVATE_RULE")); }
