#include "XwRoadMuseumChartWindow.h"

#include "WindowKit.h"
#include "XwCharacterShowItem.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwRankRows.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwRoadMuseumChartWindow)

using Mgr = XwPVPRoadMuseumDataMgr;

void XwRoadMuseumChartWindow::Create(int yard) {
    const Ref<Object> window = Make("Windows/RoadMuseumChartWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ROAD_MUSEUM_CHART, window))
        window->GetBelow<XwRoadMuseumChartWindow>()->SetChoices(Mgr::GetNames(), yard);
}
void XwRoadMuseumChartWindow::Created() {
    OnReply(&XwRoadMuseumChartWindow::OnRanking, QUIET);
    m_ranking->onRow =
        Callback<const RankingsItem&>(this, [this](const RankingsItem& row) { m_chosen->Show(row, GetYard()); });
}

int XwRoadMuseumChartWindow::GetYard() const { return Mgr::m_data->m_RoadMuseum[size_t(GetChosen())].m_RoadMuseumId; }

void XwRoadMuseumChartWindow::ShowChoice(int) {
    m_chosen->Clear();
    m_ranking->ResetPosition();
    const auto& known = Mgr::Instance->m_AllRankingDict;
    if (const auto ranking = known.find(GetYard()); ranking != known.end()) OnRanking(ranking->second);
    else HttpMgr::HttpCmdWaitingRequest(GymRankingsCS{.gymId = GetYard()});
}
// Also receives the rankings that the yard's own window requests, and therefore keeps the selected player.
void XwRoadMuseumChartWindow::OnRanking(const GymRankingsSC& ranking) {
    if (ranking.gymId != GetYard()) return;
    const GetGymInfo& today = Mgr::Instance->m_GymInfo;
    m_ranking->Show(
        ranking.itmes, [](const RankingsItem& row) { return row.gymScore; },
        today.gymId == ranking.gymId ? int(today.score) : 0);
    const auto chosen = FindRow(ranking.itmes, [this](const RankingsItem& row) { return m_chosen->Shows(row); });
    if (ranking.itmes.empty()) m_chosen->Clear();
    else m_chosen->Show(chosen ? *chosen : ranking.itmes[0], ranking.gymId);
}
