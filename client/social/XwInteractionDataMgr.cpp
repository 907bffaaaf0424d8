#include "XwInteractionDataMgr.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PlayerInfoPanel.h"
#include "Texts.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"

XW_EARLY(XwInteractionDataMgr)

using Mgr = XwInteractionDataMgr;

Mgr::XwInteractionDataMgr() {
    OnReply(
        FriendFightCS::MESSAGE, [] {}, &Mgr::OnRefused);
    OnReplyFirst(&Mgr::OnStates);
    OnReplyFirst(FriendFightShieldCS::MESSAGE, &Mgr::OnShield);
}

void Mgr::SendSeeTargetInfoMessage(PlayerId playerId, int gymId, int serverId) {
    PlayerInfoPanel::Look(playerId, serverId, gymId);
}

void Mgr::SendFriendFightMessage(PlayerId playerId) {
    Instance->m_isRequest = true;
    HttpMgr::HttpCmdWaitingRequest(
        FriendFightCS{.targetId = playerId, .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void Mgr::OnRefused() { m_isRequest = false; }
bool Mgr::IsOwn(const FriendFightMsg& fight) { return fight.attackeId == XwPlayer::Instance->GetId(); }
void Mgr::Answer(const FriendFightMsg& fight, int reply) {
    if (reply == ReplyType::Cancel) Instance->m_isRequest = false;  // the server only tells the other player
    HttpMgr::HttpCmdWaitingRequest(FriendFightReplyCS{
        .targetId = IsOwn(fight) ? fight.defendId : fight.attackeId, .indexId = fight.indexId, .replyType = reply});
}

void Mgr::OnStates(const FriendFightStatusSC& states) {
    for (const FriendFightMsg& fight : states.askMsg) {
        if (IsOwn(fight)) OnOwn(fight);
        else OnAsked(fight);
    }
}
void Mgr::OnOwn(const FriendFightMsg& fight) {
    m_isRequest = fight.status == ReplyType::WaittingReply;
    const auto missed = std::ranges::find_if(
        m_invitations, [&](const Invitation& one) { return one.fight.attackeId == fight.defendId && !one.IsOpen(); });
    if (missed != m_invitations.end()) Forget(missed->fight.indexId);  // the player has called them back
    if (fight.status == ReplyType::Refuse) XwPopupWindow::ShowPopupWindow(Text("INVITE_REFUSE_TIPS"));
    if (fight.status == ReplyType::Busy) XwPopupWindow::ShowPopupWindow(Text("INVITE_BUSY_TIPS"));
}

// ---- Invitations from other players

bool Mgr::Invitation::IsOpen() const { return fight.status == ReplyType::WaittingReply && Time::Real() < until; }
bool Mgr::IsAsked() { return std::ranges::any_of(Instance->m_invitations, &Invitation::IsOpen); }

void Mgr::OnAsked(const FriendFightMsg& fight) {
    constexpr size_t MAX_INVITATIONS = 100;  // the latest; limits a malicious server
    FriendFightMsg kept = fight;
    kept.pvpInfo = {};  // only for the window of the fight
    const auto known =
        std::ranges::find(m_invitations, fight.indexId, [](const auto& one) { return one.fight.indexId; });
    const bool isNew = known == m_invitations.end();
    const bool isOver = fight.status == ReplyType::EnterBattle || fight.status == ReplyType::Cancel;
    if (!isNew) known->fight = kept;
    else if (fight.status == ReplyType::WaittingReply)
        m_invitations.push_back({kept, Time::Real() + float(fight.lastTime)});
    if (m_invitations.size() > MAX_INVITATIONS) m_invitations.erase(m_invitations.begin());
    if (fight.status == ReplyType::EnterBattle) m_isRequest = false;
    if (isOver) Forget(fight.indexId);
    else Messenger::Broadcast(XwMacro::CST_FRIEND_FIGHT_UPDATE);
    if (!isNew || !IsAsked()) return;
    XwPopupWindow::ShowPopupWindow(Text("FIGHT_CALLED", fight.name));  // a window may cover the invitations button
}
void Mgr::Forget(int fightId) {
    std::erase_if(Instance->m_invitations, [=](const Invitation& one) { return one.fight.indexId == fightId; });
    Messenger::Broadcast(XwMacro::CST_FRIEND_FIGHT_UPDATE);
}
void Mgr::ClearData() {
    for (const Invitation& one : std::exchange(Instance->m_invitations, {}))
        if (one.IsOpen()) Answer(one.fight, ReplyType::Refuse);
}

void Mgr::OnShield(const RspMsgCntx& reply) {  // some servers only confirm the request, without a record
    if (reply.code == 0 && !reply.cmd.empty()) m_isShielded = reply.Read<FriendFightShieldSC>().shield;
}
void Mgr::SetShielded(bool on) {
    Instance->m_isShielded = on;
    HttpMgr::HttpCmdWaitingRequest(FriendFightShieldCS{.shield = on});
}
