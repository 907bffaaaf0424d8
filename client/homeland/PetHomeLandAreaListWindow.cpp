#include "PetHomeLandAreaListWindow.h"

#include "OpenUIStyle.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "RedPointKind.h"
#include "ResourceMgr.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwFunctionOpen.h"
#include "XwSetRedPoint.h"
#include "XwUIDataMgr.h"
#include "home_land_scene.h"

XW_COMPONENT(PetHomeLandAreaListWindow)

RED_POINT(HomeLandBtn) { return XwSetRedPoint::IsSetByServer(WAITS_FIELDS); }

using Self = PetHomeLandAreaListWindow;
using Data = PetHomeLandDataMgr;

void Self::CreateWindow(const rec::List<HomelandArea>& areas) {
    const Ref<Object> made =
        Data::GetParts().empty() ? nullptr : ResourceMgr::CreateUiPrefab("HomeLandAreaChooseWindow");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_areas = areas;
    window->ShowAreaNode();
    window->ShowMyHouseInfo();
}
void Self::HandleCloseClick() { Destroy(GetObject()); }

void Self::Created() {
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CLOSE_ALL, this, &Self::HandleCloseClick);
    OnReply(HomelandMyHouseSC::MESSAGE, &Self::ShowMyHouseInfo);
    // Some servers only send the player's houses when asked. Without them, the player can't use any house.
    if (!PetHomeLandSysMgr::m_knowsMyHouses) HttpMgr::HttpHomaLandNoWaitRequest(HomelandMyHouseCS{});
}

constexpr int VISIBLE_TABS = 5;  // number of tabs that are visible at the same time
static int CountHidden() { return int(Data::GetParts().size()) - VISIBLE_TABS; }
static int GetPart(int areaId) {
    const std::vector<Data::Part> parts = Data::GetParts();
    const auto its = std::ranges::find_if(parts, [=](const Data::Part& part) {
        return std::ranges::count(part, areaId, &HomeLandAreaInfoItem::m_areaId) > 0;
    });
    return its == parts.end() ? 0 : int(its - parts.begin());
}
void Self::ShowAreaNode() {
    m_areaHeadListGrid->Fill<KitToggle>(
        "HomeLand/PartTab", Data::GetParts(), [](KitToggle& tab, const Data::Part& part) {
            tab.GetObject().GetBelow<KitLabel>()->SetText(part.front()->m_partToggleShow);
        });
    for (const Ref<Object>& arrow : m_arrows) SetActive(arrow, CountHidden() > 0);
    // Starts with the district of the player's first house. The server sends houses with ripe fields first.
    const auto& houses = PetHomeLandSysMgr::m_myHousesInfo;
    const int home = houses.empty() ? 0 : houses[0].areaId, part = GetPart(home);
    if (part >= VISIBLE_TABS) Move(part - VISIBLE_TABS + 1);
    ShowAreaList(part, home);
}
void Self::Move(int parts) {
    const float hidden = float(std::max(1, CountHidden()));
    m_topScrollView->SetProgress((std::round(m_topScrollView->GetProgress() * hidden) + float(parts)) / hidden);
}
void Self::AraeTopNodeClick(Object& tab) { ShowAreaList(tab.GetSiblingIndex()); }

void Self::ShowAreaList(int part, int areaId) {
    const auto tabs = m_areaHeadListGrid->GetObject().GetOfChildren<KitToggle>();
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->SetValue(int(i) == part);
    const Data::Part areas = Data::GetParts().at(size_t(part));
    m_areaId = areaId ? areaId : areas.front()->m_areaId;
    m_areaInfoListGrid->Fill<KitSprite>(
        "HomeLand/AreaRow", areas, [this](KitSprite& row, const HomeLandAreaInfoItem* area) {
            const auto* known = FindRow(m_areas, &HomelandArea::areaId, area->m_areaId);
            row.GetObject().SetId(area->m_areaId);
            row.GetObject().Find("Name")->Get<KitLabel>()->SetText(area->m_areaIndex + "  " + area->m_areaName);
            row.GetObject().Find("Sold")->Get<KitLabel>()->SetText(
                Text("HOMELAND_AREA_NUMBER_DES", known ? known->soldNum : 0, area->m_numberLimit));
            row.SetSpriteName(area->m_areaId == m_areaId ? "row_chosen" : "row");
        });
}
void Self::AreaInfoItemClick(Object& row) {
    m_areaId = row.GetId();
    for (const auto& other : m_areaInfoListGrid->GetObject().GetOfChildren<KitSprite>())
        other->SetSpriteName(&other->GetObject() == &row ? "row_chosen" : "row");
}

void Self::ShowMyHouseInfo() {
    std::string areas;
    for (const HomeLandAreaInfoItem& area : Data::m_data->m_areaInfoList)
        if (FindRow(PetHomeLandSysMgr::m_myHousesInfo, &HomelandMyHouse::areaId, area.m_areaId))
            areas += (areas.empty() ? "" : "、") + area.m_areaIndex;
    m_myHomeAreaDes->SetText(Text("HOMELAND_HOUSE_MYHOUSE_AREA", areas.empty() ? Text("NONE") : areas));
    SetActive(m_home, !areas.empty());
}

void Self::HandleEnterClick() { Travel::EnterHomeLand(m_areaId); }
void Self::GoHome() {
    const auto& houses = PetHomeLandSysMgr::m_myHousesInfo;
    const auto inStreet = FindRow(houses, &HomelandMyHouse::areaId, m_areaId);
    const HomelandMyHouse house = inStreet ? *inStreet : houses.at(0);
    Travel::EnterHomeLand(house.areaId, house.houseId);
}

// Outside the home land, this only logs in to its server. XwCityMainUICtrl_replies.cpp handles the replies and then
// opens the window.
UI_ROUTE(OPENUI_HOMELAND) {
    if (PetHomeLandSysMgr::m_inHomeLandSys) return Self::CreateWindow(Data::m_allServerHomeLandAreasInfos);
    if (!XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_HOMELAND)) return;
    if (HttpMgr::m_homaLandServerInfo.url.empty())
        return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_TIPS_DATA_IS_NOTREADY"));
    HttpMgr::HttpHomaLandWaitRequest(HomelandLoginCS{.token = HttpMgr::m_homaLandServerInfo.token}, true);
}
