#include "XwPrivatePvpWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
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
    room->m_fight = fight;
    room->m_opponent->Show(*fight.pvpInfo);
}
void XwPrivatePvpWindow::Created() {
    m_isRoom = true;
    XwRealPvpWindow::Created();
    OnReply(&XwPrivatePvpWindow::OnStates);
    m_openTimes->SetText(Text("PRIVATE_TEAM"));
    SetActive(m_leftTimes, false);
}

void XwPrivatePvpWindow::OnStates(const FriendFightStatusSC& states) {
    for (const FriendFightMsg& state : states.askMsg) {
        if (state.indexId != m_fight.indexId) continue;
        const bool isReady = state.status == Reply::Ready;
        if (state.pvpInfo) m_opponent->Show(*state.pvpInfo);
        if (isReady || state.status == Reply::CancelReady) m_opponent->SetReady(isReady);
        if (isReady && !IsSearching()) XwPopupWindow::ShowPopupWindow(Text("PLAYER_READY"));
        if (state.status != Reply::QuitFight) continue;
        XwPopupWindow::ShowPopupWindow(Text("REAL_PVP_OP_QUIT"));
        EndSearch();
        return Close();
    }
}

void XwPrivatePvpWindow::OnClickStartMatch() {
    if (XwTeamsData::GetRealPvpTeamCardList().empty()) return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    StartSearch();
    XwInteractionDataMgr::Answer(m_fight, Reply::Ready);
}
void XwPrivatePvpWindow::OnClickCancelMatch() {
    EndSearch();
    XwInteractionDataMgr::Answer(m_fight, Reply::CancelReady);
}
void XwPrivatePvpWindow::OnClickCloseButton() {
    XwInteractionDataMgr::Answer(m_fight, Reply::QuitFight);
    Close();
}
void XwPrivatePvpWindow::Fight(const PVPGetBattleSC& fight) { GoBattle(fight, true, false); }
void XwPrivatePvpWindow::FightOver() { OnClickCloseButton(); }
void XwPrivatePvpWindow::OnClickRule() { RuleWindow::Create(Text("PRIVATE_RULE")); }
