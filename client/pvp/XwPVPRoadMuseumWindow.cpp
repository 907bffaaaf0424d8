#include "XwPVPRoadMuseumWindow.h"

#include "PropertyItem.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterShowItem.h"
#include "XwEnterGameUI.h"
#include "XwPVPRewardWindow.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPlayer.h"
#include "XwRoadMuseumChartWindow.h"
#include "XwRoadMuseumPvpWindow.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwPVPRoadMuseumWindow)

using Mgr = XwPVPRoadMuseumDataMgr;

static constexpr int RUNNING = 0, OVER = -1;  // special values of the seconds until the contest begins

void XwPVPRoadMuseumWindow::Open(int yard) {
    const Ref<Object> window = Make("Windows/PVPRoadMuseumWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PVP_ROAD_MUSEUM_WINDOW, window))
        window->GetBelow<XwPVPRoadMuseumWindow>()->m_first = yard;
}

void XwPVPRoadMuseumWindow::Created() {
    m_Gyminfo = Mgr::Instance->m_GymInfo;
    OnReply(&XwPVPRoadMuseumWindow::OnInfo);
    OnReply(&XwPVPRoadMuseumWindow::OnRanking);
    OnNextDay(&XwPVPRoadMuseumWindow::RequestInfo);  // the yard changes every day
    Messenger::AddListener(XwMacro::CAST_GOGAME_MUSEUM_FORMATION, this, &XwPVPRoadMuseumWindow::SaveTeam);
    InvokeReal(&XwPVPRoadMuseumWindow::CountDown, 1, 1);
}
void XwPVPRoadMuseumWindow::Enabled() {
    RequestInfo();
    if (m_CurrentShowId) RequestRanking();  // the player may have fought in the meantime
}
void XwPVPRoadMuseumWindow::RequestInfo() { HttpMgr::HttpCmdWaitingRequest(GetGymInfoCS{}); }
void XwPVPRoadMuseumWindow::RequestRanking() const { HttpMgr::HttpCmdRequest(GymRankingsCS{.gymId = m_CurrentShowId}); }

// ---- The contest

void XwPVPRoadMuseumWindow::OnInfo(const GetGymInfo& info) {
    const int before = std::exchange(m_Gyminfo, info).gymId;
    if (m_CurrentShowId && info.gymId == before) return ShowContest();
    if (m_CurrentShowId && m_CurrentShowId != before) m_first = m_CurrentShowId;  // keeps the yard that is shown
    const auto& yards = Mgr::m_data->m_RoadMuseum;
    const auto today = std::ranges::find(yards, info.gymId, &XwLocalRoadMuseum::m_RoadMuseumId);
    auto names = Mgr::GetNames();
    const size_t place = today == yards.end() ? 0 : size_t(today - yards.begin());
    if (today != yards.end() && info.remainingTime != OVER) names[place] = Text("YARD_TODAY", names[place]);
    const auto first = std::ranges::find(yards, std::exchange(m_first, 0), &XwLocalRoadMuseum::m_RoadMuseumId);
    SetChoices(names, first == yards.end() ? int(place) : int(first - yards.begin()));
}

void XwPVPRoadMuseumWindow::CountDown() {
    const bool isWaiting = m_Gyminfo.remainingTime > 0;
    int& left = isWaiting ? m_Gyminfo.remainingTime : m_Gyminfo.remainingTimeToClose;
    if (left > 0 && --left == 0) return RequestInfo();
    if (!m_CurrentShowId) return;
    ShowContest();
    if (m_Gyminfo.remainingTime != RUNNING || m_Gyminfo.refreshRankingsInterval <= 0 ||
        ++m_sinceRanking < m_Gyminfo.refreshRankingsInterval)
        return;
    m_sinceRanking = 0;
    RequestRanking();
}

static std::string InHours(const char* key, int seconds) {
    return Text(key, Format("{0:d2}", seconds / 3600), Format("{0:d2}", seconds / 60 % 60),
                Format("{0:d2}", seconds % 60));
}
void XwPVPRoadMuseumWindow::ShowContest() {
    const auto yard = Mgr::GetRoadMuseumInfoById(m_CurrentShowId);
    const bool isToday = m_Gyminfo.gymId == m_CurrentShowId;
    const int ranking = isToday ? m_Gyminfo.ranking : m_own.ranking;
    formationBtn->SetGray(!isToday);
    m_join->SetGray(!isToday || m_Gyminfo.remainingTime != RUNNING);
    scoreLabel->SetText(std::to_string(isToday ? m_Gyminfo.score : m_own.gymScore));
    rankLabel->SetText(ranking > 0 ? std::to_string(ranking) : Text("PVP_NO_RANK"));
    if (!isToday) timeLabel->SetText(yard ? yard->m_timeInDayDescription : "");
    else if (m_Gyminfo.remainingTime > 0) timeLabel->SetText(InHours("YARD_OPENS_IN", m_Gyminfo.remainingTime));
    else if (m_Gyminfo.remainingTime == OVER) timeLabel->SetText(Text("CONTEST_OVER"));
    else if (m_Gyminfo.remainingTimeToClose > 0)
        timeLabel->SetText(InHours("YARD_CLOSES_IN", m_Gyminfo.remainingTimeToClose));
    else timeLabel->SetText(Text("BEING_RACE"));
}

// ---- A yard

void XwPVPRoadMuseumWindow::ShowChoice(int index) {
    const XwLocalRoadMuseum& yard = Mgr::m_data->m_RoadMuseum[size_t(index)];
    m_CurrentShowId = yard.m_RoadMuseumId;
    m_own = {};
    roadMuseumLabel->SetText(yard.m_RoadMuseumName);
    ruleLabel->SetText(yard.m_gymRule);
    m_elements->Fill<PropertyItem>("Characters/PropertyItem", yard.m_Element,
                                   [](PropertyItem& item, int element) { item.Init(element); });
    ShowContest();
    for (const auto& place : m_ShowList) place->Clear();
    HttpMgr::HttpCmdWaitingRequest(GymRankingsCS{.gymId = m_CurrentShowId});
}

// NPCs fill the places that no player has yet.
void XwPVPRoadMuseumWindow::OnRanking(const GymRankingsSC& ranking) {
    if (ranking.gymId != m_CurrentShowId) return;
    const auto regulars = Mgr::GetRoadMuseumSpecialNpc(m_CurrentShowId);
    for (size_t i = 0; i < m_ShowList.size(); ++i) {
        if (i < ranking.itmes.size()) m_ShowList[i]->Show(ranking.itmes[i], ranking.gymId);
        else if (i < regulars.size()) m_ShowList[i]->Show(regulars[i]->m_npcName, regulars[i]->m_npcPicture);
        else m_ShowList[i]->Clear();
    }
    const auto own =
        FindRow(ranking.itmes, [](const RankingsItem& row) { return row.pinfo->id == XwPlayer::Instance->GetId(); });
    m_own = own ? *own : RankingsItem();
    ShowContest();
}

// ---- Line-up, fight and other buttons

static const char* FindObstacle(const GetGymInfo& info, int yard) {
    if (info.gymId == 0) return "NO_MATCH";
    if (info.gymId != yard) return "CURRENT_ROADMUSEUM_CLOSE";
    return info.remainingTime == OVER ? "CONTEST_OVER" : nullptr;
}

void XwPVPRoadMuseumWindow::OnFormation() {
    if (const char* obstacle = FindObstacle(m_Gyminfo, m_CurrentShowId))
        return XwPopupWindow::ShowPopupWindow(Text(obstacle));
    const XwLocalRoadMuseum& yard = *Mgr::GetRoadMuseumInfoById(m_CurrentShowId);
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_ROAD_MUSEUM, "", yard.m_Element, yard.m_gymOnRule);
}
void XwPVPRoadMuseumWindow::SaveTeam(const std::string& team) {
    XwTeamsData::Save(TeamType::E_TYPE_ROAD_MUSEUM_PVP, team);
}
void XwPVPRoadMuseumWindow::OnClickJoinBattle() {
    const char* obstacle = FindObstacle(m_Gyminfo, m_CurrentShowId);
    if (!obstacle && m_Gyminfo.remainingTime != RUNNING) obstacle = "NO_START";
    if (obstacle) XwPopupWindow::ShowPopupWindow(Text(obstacle));
    else XwRoadMuseumPvpWindow::Create();
}

void XwPVPRoadMuseumWindow::OnClickReward() { XwPVPRewardWindow::Create(GetChosen()); }
void XwPVPRoadMuseumWindow::OnClickMoreRank() { XwRoadMuseumChartWindow::Create(GetChosen()); }
void XwPVPRoadMuseumWindow::OnClickDes() {
    XwQuestTipsWindow::ShowQuestTipsWindow(Text("RULES"), Text("ROAD_MUSEUM_QUEST"));
}

UI_ROUTE(OPENUI_SXDG) { XwPVPRoadMuseumWindow::Create(); }
