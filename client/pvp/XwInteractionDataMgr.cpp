#include "XwInteractionDataMgr.h"

#include "HttpMgr.h"
#include "OnReply.h"
#include "PlayerInfoPanel.h"
#include "Texts.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwPrivatePvpWindow.h"
#include "friend_fights.h"
#include "game_session.h"

XW_COMPONENT(XwInteractionDataMgr)

using Mgr = XwInteractionDataMgr;
using enum ProtocolId;

void Mgr::Created() {
    OnReply(
        E_FRIEND_FIGHT_5230, [] {}, &Mgr::OnRefused);
    OnReply(E_FRIEND_FIGHT_STATES_5231, &Mgr::OnStates);
}

void Mgr::SendSeeTargetInfoMessage(int playerId, int, int serverId) { PlayerInfoPanel::Look(playerId, serverId); }

void Mgr::SendFriendFightMessage(int playerId) {
    if (!m_self) m_self = Object::Create("Interaction").Add<Mgr>();
    m_self->m_isRequest = true;
    HttpMgr::HttpCmdWaitingRequest(
        E_FRIEND_FIGHT_5230,
        FriendFightCS{.targetId = playerId, .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void Mgr::OnRefused(const ErrSC& error) {
    m_isRequest = false;
    XwPopupWindow::ShowPopupWindow(error.msg);
}

void Mgr::OnStates(const FriendFightStatusSC& states) {
    for (const FriendFightMsg& fight : states.askMsg) {
        m_isRequest = fight.status == ReplyType::WaittingReply;
        if (fight.status == ReplyType::Refuse) XwPopupWindow::ShowPopupWindow(Text("INVITE_REFUSE_TIPS"));
        if (fight.status == ReplyType::Busy) XwPopupWindow::ShowPopupWindow(Text("INVITE_BUSY_TIPS"));
        if (fight.status == ReplyType::EnterBattle && fight.pvpInfo) XwPrivatePvpWindow::Create(fight);
    }
}
