#include "XwRealPvpWindow.h"

#include "WindowKit.h"
#include "XwEnterGameUI.h"
#include "XwGameEntityUtils.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwRealPvpDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwRealPvpWindow)

void XwRealPvpWindow::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_REAL_PVP, Make("Windows/RealPvpWindow"));
}

void XwRealPvpWindow::Created() {
    XwMatchRoom::Created();
    OnReply(&XwRealPvpWindow::OnInfo);
    OnNextDay(&XwRealPvpWindow::RequestInfo);  // fights are limited per day
    m_openTimes->SetText(Text("REAL_PVP_OPEN_TIME", XwRealPvpDataMgr::GetPvpConfigTimeDay()));
    RequestInfo();
}

void XwRealPvpWindow::RequestInfo() { HttpMgr::HttpCmdWaitingRequest(PVPBattleCS{}); }

void XwRealPvpWindow::OnInfo(const PVPBattleSC& info) {
    ShowOwn();
    WarnIfNotCounted(info.isSettlementTime);
}

void XwRealPvpWindow::ShowOwn() {
    const PVPBattleSC& info = XwRealPvpDataMgr::Instance->m_infos;
    PVPPlayer own = XwMatchSide::GetOwn(XwTeamsData::GetRealPvpTeamCardList());
    own.score = info.score;
    own.ranking = info.ranking;
    own.pvpLevel = info.level;
    own.pvpWinStreak = info.winTimes;
    m_own->Show(own);
    if (!m_isRoom)  // fights in a room aren't limited
        m_leftTimes->SetText(Text("REAL_PVP_SURPLUS_TIMES_EX", info.remainingChallengeTimes));
}

// ---- The team

void XwRealPvpWindow::OnClickTeam() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP2);
}

// ---- The match

void XwRealPvpWindow::OnClickStartMatch() {
    const auto team = XwTeamsData::GetRealPvpTeamCardList();
    if (team.empty()) return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    if (XwRealPvpDataMgr::Instance->m_infos.remainingChallengeTimes < 0)
        return XwPopupWindow::ShowPopupWindow(Text("PLUNDER_NUM_NOT_ENOUGH"));
    Search(PVPRequestMatchCS{.fights = XwGameEntityUtils::GetCharacterPowerList(team),
                             .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void XwRealPvpWindow::FightOver() {
    XwMatchRoom::FightOver();
    RequestInfo();
}

void XwRealPvpWindow::OnClickRule() { XwPvpExplain::Create(XwPvpExplain::REAL); }

UI_ROUTE(OPENUI_LMDS) { XwRealPvpWindow::Create(); }
