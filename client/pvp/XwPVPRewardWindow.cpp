#include "XwPVPRewardWindow.h"

#include "WindowKit.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUserDataMgr.h"
#include "title_tables.h"

XW_COMPONENT(XwPVPRewardWindow)
XW_COMPONENT(XwRoadMuseumRewardItem)

using Mgr = XwPVPRoadMuseumDataMgr;

void XwPVPRewardWindow::Create(int yard) {
    const Ref<Object> window = Make("Windows/PVPRewardWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_REALPVPREWARD, window))
        window->GetBelow<XwPVPRewardWindow>()->SetChoices(Mgr::GetNames(), yard);
}
void XwPVPRewardWindow::ShowChoice(int index) {
    rewardGtid->Fill<XwRoadMuseumRewardItem>(
        "Windows/RoadMuseumRewardItem",
        Mgr::GetRoadMuseumReward(Mgr::m_data->m_RoadMuseum[size_t(index)].m_RoadMuseumId),
        [](XwRoadMuseumRewardItem& row, const XwLocalRoadMuseumReward* reward) { row.Show(*reward); });
}

void XwRoadMuseumRewardItem::Show(const XwLocalRoadMuseumReward& reward) {
    const auto title = reward.m_TitleReward ? XwUserDataMgr::GetTitleInfoById(reward.m_TitleReward) : nullptr;
    nameLabel->SetText(reward.m_LvName);
    needRankLabel->SetText(Text("PVP_UP_TO_PLACE", reward.m_RankNeed));
    rewardTitleLabel->SetText(title ? Text("PVP_BRINGS_TITLE", title->m_TitleName) : "");
    XwCommon::CreateRewardItem(reward.m_WeekReward, rewardGrid, 0.8f);
}
