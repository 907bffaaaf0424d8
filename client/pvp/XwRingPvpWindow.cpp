#include "XwRingPvpWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwRingPvpWindow)

using Room = XwRingPvpWindow;

void Room::Create(int ringId, const std::string& name, const PVPPlayer* opponent, bool isOpponentReady) {
    const Ref<Object> made = Make("Windows/RingPvpWindow");
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_RING_PVP, made)) return;
    m_self = made->GetBelow<Room>();
    m_self->m_ringId = ringId;
    m_self->m_openTimes->SetText(Text("ARENA_NAME", name, ringId));
    if (opponent) m_self->m_other = *opponent;
    m_self->ShowOpponent(isOpponentReady);
}
void Room::Created() {
    m_isRoom = true;
    XwRealPvpWindow::Created();
    OnReply(&Room::OnEntered);
    OnReply(&Room::OnLeft);
    OnReply(&Room::OnStatus);
    OnReply(
        ReadyToRingSC::MESSAGE, [] {}, &Room::OnRefused);
    OnReply(PVPRingExitCS::MESSAGE, &Room::OnExit);
}
void Room::OnClickCloseButton() {
    HttpMgr::HttpCmdWaitingRequest(QuitRingCS{});
    Close();
}

// ---- The opponent

void Room::ShowOpponent(bool isReady) {
    constexpr int READY_TIMEOUT = 30;
    if (m_other) m_opponent->Show(*m_other);
    else m_opponent->Clear();
    m_opponent->SetReady(m_other && isReady);
    CancelInvoke(&Room::CountDown);
    SetActive(m_leftTimes, false);
    if (!m_other || !isReady || IsSearching()) return;
    m_left = READY_TIMEOUT;
    InvokeReal(&Room::CountDown, 0, 1);
}
void Room::CountDown() {
    SetActive(m_leftTimes, m_left > 0 && !IsSearching());
    m_leftTimes->SetText(Text("REAL_PVP_PREPARE_CD", m_left));
    if (m_left-- <= 0) CancelInvoke(&Room::CountDown);
}
void Room::OnEntered(const RingFightMsg& ring) {
    if (!ring.pvpInfo || ring.pvpInfo->playerId == XwPlayer::Instance->GetId()) return;
    m_other = *ring.pvpInfo;
    ShowOpponent(ring.opStatus);
}
void Room::OnLeft(const QuitRingSC& left) {
    if (left.playerId == XwPlayer::Instance->GetId()) return;
    if (std::exchange(m_other, {})) XwPopupWindow::ShowPopupWindow(Text("REAL_PVP_OP_QUIT"));
    EndSearch();
    ShowOpponent(false);
}
void Room::OnStatus(const RingFightReadyStatus& status) {
    enum { READY = 7, NOT_READY };
    if (status.ringId == 0)
        return XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("RING_TIME_OVER"), Text("CONFIRM"), "",
                                              {this, &Room::Close}, {this, &Room::Close}, true);
    if (status.playerId == XwPlayer::Instance->GetId()) {  // other servers also send what the player has just chosen
        if (status.status != NOT_READY || !IsSearching()) return;
        XwPopupWindow::ShowPopupWindow(Text("RING_OTHER_RULES"));  // they have changed since the player got ready
        return EndSearch();
    }
    if (status.status == READY && !IsSearching()) XwPopupWindow::ShowPopupWindow(Text("PLAYER_READY"));
    ShowOpponent(status.status == READY);
}

// ---- The fight

void Room::SendReady(bool isReady) {
    HttpMgr::HttpCmdWaitingRequest(ReadyToRingCS{.ringId = m_ringId, .ready = isReady, .updateFormaiton = isReady});
}
void Room::OnClickStartMatch() {
    if (XwTeamsData::GetRealPvpTeamCardList().empty()) return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    StartSearch();
    SendReady(true);
}
void Room::OnClickCancelMatch() {
    EndSearch();
    SendReady(false);
}
void Room::Fight(const PVPGetBattleSC& fight) { GoBattle(fight, true, false); }
void Room::FightOver() {
    XwMatchRoom::FightOver();
    ShowOpponent(false);
}
void Room::OnClickRule() { RuleWindow::Create(Text("RING_RULE")); }
