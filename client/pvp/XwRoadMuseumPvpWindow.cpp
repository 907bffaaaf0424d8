#include "XwRoadMuseumPvpWindow.h"

#include "WindowKit.h"
#include "XwEnterGameUI.h"
#include "XwGameEntityUtils.h"
#include "XwPVPRewardWindow.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwTeamsData.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwRoadMuseumPvpWindow)

using Mgr = XwPVPRoadMuseumDataMgr;

static RowPtr<XwLocalRoadMuseum> GetYard() { return Mgr::GetRoadMuseumInfoById(Mgr::Instance->m_GymInfo.gymId); }

void XwRoadMuseumPvpWindow::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ROAD_MUSEUM_PVP, Make("Windows/RoadMuseumPvpWindow"));
}

void XwRoadMuseumPvpWindow::Created() {
    XwMatchRoom::Created();
    OnReply(GetGymInfo::MESSAGE, &XwRoadMuseumPvpWindow::ShowOwn, QUIET);
    OnNextDay([] { HttpMgr::HttpCmdWaitingRequest(GetGymInfoCS{}); });  // the yard changes every day
    m_leftTimes->SetText("");
}
void XwRoadMuseumPvpWindow::ShowOwn() {
    m_openTimes->SetText(GetYard() ? GetYard()->m_RoadMuseumName : "");
    const GetGymInfo& info = Mgr::Instance->m_GymInfo;
    PVPPlayer own = XwMatchSide::GetOwn(XwTeamsData::GetRoadMuseumPvpTeamCardList());
    own.score = info.score;
    own.ranking = info.ranking;
    own.pvpLevel = XwPvpExplain::GetRankOf(info.score);
    own.pvpWinStreak = info.winTimes;
    m_own->Show(own);
}

void XwRoadMuseumPvpWindow::OnClickTeam() {
    if (const auto yard = GetYard())
        XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                    Formationtype::FORMATION_PVP_ROAD_MUSEUM, "", yard->m_Element, yard->m_gymOnRule);
}
void XwRoadMuseumPvpWindow::OnClickStartMatch() {
    const auto team = XwTeamsData::GetRoadMuseumPvpTeamCardList();
    if (team.empty()) return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    // The line-up may be for yesterday's yard.
    if (const auto yard = GetYard())
        for (const CardPtr& card : team)
            if (!XwEnterGameUI::HasOneOf(*card, yard->m_Element))
                return XwPopupWindow::ShowPopupWindow(Text("YARD_WRONG_TEAM"));
    Search(GymRequestMatchCS{.fights = XwGameEntityUtils::GetCharacterPowerList(team),
                             .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void XwRoadMuseumPvpWindow::FightOver() {
    XwMatchRoom::FightOver();
    HttpMgr::HttpCmdWaitingRequest(GetGymInfoCS{});
}
void XwRoadMuseumPvpWindow::OnClickRule() {
    const auto& yards = Mgr::m_data->m_RoadMuseum;
    for (size_t i = 0; i < yards.size(); ++i)
        if (yards[i].m_RoadMuseumId == Mgr::Instance->m_GymInfo.gymId) XwPVPRewardWindow::Create(int(i));
}
