#include "XwMatchWindow.h"

#include "MsgNode.h"
#include "TcpLcMgr.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwUIRoyalSettlement.h"
#include "XwWaitingWindow.h"
#include "balance_battle.h"
#include "game_session.h"
#include "live_fight_matching.h"
#include "road_museum.h"

XW_COMPONENT(XwMatchWindow)

static void ShowNotice(const char* what) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text(what), Text("CONFIRM"), "", {}, {}, true);
}

void XwMatchWindow::Created() {
    for (const int request : {PVPRequestMatchCS::MESSAGE, GymRequestMatchCS::MESSAGE,
                              BalanceBattleRequestMatchCS::MESSAGE, PVPRequestMultiMatchCS::MESSAGE})
        OnReply(
            request, [] {}, &XwMatchWindow::OnSearchRefused);
    OnReply(&XwMatchWindow::OnMatch, &XwMatchWindow::OnRefused);
    OnReply(&XwMatchWindow::OnCancelled, &XwMatchWindow::OnCancelRefused);
    OnFightMessage(PVPLoginSC::MESSAGE, &XwMatchWindow::OnFightLogin, OWN_WORDS);
    OnFightMessage(&XwMatchWindow::OnTeams, &XwMatchWindow::OnFightCancelled);
    OnFightMessage(PVPActionCS::MESSAGE, [] {});  // only subscribes, so that refusals are shown
    OnFightMessage(&XwMatchWindow::OnOffline);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwMatchWindow::OnSceneClosed);
}

// ---- Searching

void XwMatchWindow::Search(const AnyRequest& request) {
    StartSearch();
    HttpMgr::HttpCmdWaitingRequest(request);
}
void XwMatchWindow::SetState(State state) {
    m_state = state;
    SetActive(GetObject().Find("CloseButton"), state == IDLE);  // the player must cancel the search first
}
void XwMatchWindow::StartSearch() {
    SetState(SEARCHING);
    m_isReplyUnreadable = false;
    m_token.reset();
    m_seconds = 0;
    ShowSearch(true);
    ShowSeconds(0);
    InvokeReal(&XwMatchWindow::CountSeconds, 1, 1);
}
void XwMatchWindow::EndSearch() {
    if (m_state == IDLE) return;
    SetState(IDLE);
    CancelInvoke(&XwMatchWindow::CountSeconds);
    ShowSearch(false);
}

void XwMatchWindow::OnClickCancelMatch() { HttpMgr::HttpCmdWaitingRequest(PVPCancelRequestMatchCS{}); }

// If the server has found an opponent in the meantime, the fight begins nevertheless.
void XwMatchWindow::OnCancelled(const PVPCancelRequestMatchSC& reply) {
    constexpr int CANCELLED = 1, MAX_WAIT = 10;
    if (m_state == IDLE) m_wasCancelledEarly = m_partnerSearches;
    if (m_state != SEARCHING) return;
    if (reply.state == CANCELLED) {
        TcpLcMgr::CloseNetwork();
        EndSearch();
    } else XwWaitingWindow::ShowWaitingWindow(MAX_WAIT);
}

void XwMatchWindow::OnRefused() {
    if (m_state == SEARCHING) EndSearch();
}
void XwMatchWindow::OnSearchRefused(const ErrSC& error) {
    if (m_state != SEARCHING) return;
    if (error.code != XwProtocol::UNREADABLE) return EndSearch();
    m_isReplyUnreadable = true;  // the server may be searching, or may even have found an opponent
    OnClickCancelMatch();
}
void XwMatchWindow::OnCancelRefused() {  // the unreadable reply may have been a refusal
    if (m_isReplyUnreadable) OnRefused();
}

void XwMatchWindow::WarnIfNotCounted(bool isCounted) {
    if (!isCounted && !m_isRoom && GetObject().IsActive() && std::exchange(m_isFirstEnter, false))
        ShowNotice("PVP_NOT_COUNTED");
}

// ---- Found

// Whether this window should react to the messages that lead to a fight. This is also possible before or after a
// search: in a room, the player may have cancelled when both were already ready, which is too late. And when two
// players search as a team, the teammate may learn of the fight before the search.
bool XwMatchWindow::ExpectsFight() {
    if (m_state == IDLE && (m_isRoom || m_partnerSearches) && GetObject().IsActive()) StartSearch();
    return m_state == SEARCHING;
}

void XwMatchWindow::OnMatch(const PVPMatchResultSC& match) {
    if (!ExpectsFight()) return;
    XwWaitingWindow::HideWaitingWindow();
    // Some servers repeat the result. A new connection would look as if the player had left the fight.
    if (match.code == 0 && std::exchange(m_token, match.token) == match.token) return;
    if (match.code == 0) return TcpLcMgr::LuanchTcpLC(match.host, match.port, match.token);
    EndSearch();
    ShowNotice("MATCH_FAILED");
}

void XwMatchWindow::OnFightLogin(const MsgNode& reply) {
    if (!ExpectsFight()) return;
    if (reply.retCode == 0) return TcpLcMgr::SendCmdWaitingRequest(PVPGetBattleCS{});
    TcpLcMgr::CloseNetwork();
    EndSearch();
    ShowNotice("REAL_PVP_LOGIN_FAILED");
}

void XwMatchWindow::OnFightCancelled() {
    if (m_state == SEARCHING) {
        TcpLcMgr::CloseNetwork();
        EndSearch();
    }
}

void XwMatchWindow::OnTeams(const PVPGetBattleSC& fight) {
    if (!ExpectsFight()) return;
    EndSearch();
    SetState(FIGHTING);
    m_currBattleInfo = fight;
    XwLockScreenWindow::Create(m_presentTime + 0.3f);
    Present(fight);
    Invoke(&XwMatchWindow::Begin, m_presentTime);
}

void XwMatchWindow::Begin() {
    XwLockScreenWindow::Hide();
    if (m_state == FIGHTING) Fight(m_currBattleInfo);  // not if the connection was lost
}
void XwMatchWindow::Fight(const PVPGetBattleSC& fight) { GoBattle(fight, false, false); }

// Whether all creatures of this player have fainted in LAST_STANDING. Leaving is normal then.
static bool IsBeaten(int battleIndex) {
    if (!XwBattleDataMgr::m_currInstanceInfo.m_IsSD) return false;
    const auto side = XwBattleDataMgr::GetPlayerEntityByBattleIndex(battleIndex);
    return side && side->GetDeathEntitys().size() == side->GetAllEntities().size();
}

void XwMatchWindow::OnOffline(const PVPOfflineSC& gone) {
    if (m_state != FIGHTING || XwUIRoyalSettlement::IsShown()) return;
    for (const PVPTeam& team : m_currBattleInfo.teams)
        for (const PVPPlayer& player : team.players)
            if (std::ranges::count(gone.battleIndexes, player.battleIndex) && !IsBeaten(player.battleIndex))
                XwPopupWindow::ShowPopupWindow(Text(m_offlineText, player.name));
}

// ---- The end

void XwMatchWindow::OnSceneClosed() {
    if (m_state == IDLE) return;
    TcpLcMgr::CloseNetwork();
    EndSearch();
    FightOver();
}
