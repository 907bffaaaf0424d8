#include "xwMyHomeWindow.h"

#include "HomeLandPosState.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneDataMgr.h"
#include "RedPointKind.h"
#include "ResourceMgr.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwMainPlayerController.h"
#include "XwSetRedPoint.h"

XW_COMPONENT(xwMyHomeWindow)

// The red dot for ripe fields. It is only on in the street, from where the button leads to the yard with the fields.
RED_POINT(MyHomeBtn) {
    return PetHomeLandSysMgr::MHomeLandPosState == HomeLandPosState::E_In_Big_Area &&
           XwSetRedPoint::IsSetByServer(WAITS_FIELDS);
}

using Self = xwMyHomeWindow;
using Data = PetHomeLandDataMgr;

void Self::CreatWindow() { ResourceMgr::CreateUiPrefab("xwMyHomeWindow"); }
void Self::CancelListen() { Destroy(GetObject()); }

std::string Self::GetAddress(const HomelandMyHouse& house) {
    const auto area = Data::GetAreaInfoByAreaId(house.areaId);
    const auto tender = Data::GetHouseTenderInfo(house.areaId, house.houseId);
    return area && tender ? area->m_areaIndex + "-" + tender->m_houseNum : "";
}

void Self::Created() {
    OnReply(&Self::Renewal);
    OnReply(HomelandSellHouseCS::MESSAGE, [] {
        XwPopupWindow::ShowPopupWindow(Text("HOMELAND_WORKSHOP_YES"));
        HttpMgr::HttpHomaLandWaitRequest(HomelandMyHouseCS{}, true);
    });
    Ask();
}
void Self::Ask() { HttpMgr::HttpHomaLandWaitRequest(HomelandMyHouseCS{}, true); }

void Self::Renewal(const HomelandMyHouseSC& info) {
    m_ResourcesLabel->SetText(info.vorlTheme);
    m_ScoreLabel->SetText(std::to_string(info.myScore));
    m_RankingLabel->SetText(std::to_string(info.myRank));
    SetActive(m_nothing, info.myHouses.empty());
    m_owned = info.myHouses;
    m_houses->Fill<Object>("HomeLand/MyHouse", info.myHouses, [](Object& row, const HomelandMyHouse& house, int place) {
        const auto type = Data::GetHouseInfo(house.areaId, house.houseId);
        row.SetId(place);
        row.Find("Address")->Get<KitLabel>()->SetText(GetAddress(house));
        if (!type) return;
        row.Find("Type")->Get<KitLabel>()->SetText(type->m_houseTypeName);
        row.Find("Picture")->Get<KitSprite>()->SetSpriteName(type->m_houseResource);
    });
}

static bool IsInside(const HomelandMyHouse& house) {
    using Home = PetHomeLandSysMgr;
    return Home::MHomeLandPosState == HomeLandPosState::E_In_In_House && Home::m_homeLandAreaId == house.areaId &&
           Home::m_homeLandHouseId == house.houseId;
}
// Returns the way into the house on the current map: on the street its gate, in its yard the door. Null if there is
// none.
static RowPtr<PixelMapObjectInfo> FindDoor(const HomelandMyHouse& house) {
    using Home = PetHomeLandSysMgr;
    const auto type = Data::GetHouseInfo(house.areaId, house.houseId);
    const auto map = PixelSceneDataMgr::Instance->GetCurrMapContext();
    if (!type || !map || Home::m_homeLandAreaId != house.areaId) return nullptr;
    if (Home::MHomeLandPosState == HomeLandPosState::E_In_Big_Area)
        return FindRow(map->m_portalInfoList, &PixelMapObjectInfo::m_number, house.houseId);
    if (Home::m_homeLandHouseId != house.houseId) return nullptr;
    return FindRow(map->m_portalInfoList, &PixelMapObjectInfo::m_value, type->m_inHouseSceneId);
}
void Self::OnEnter(int place) {
    const HomelandMyHouse house = m_owned.at(size_t(place));
    CancelListen();
    if (IsInside(house)) return;
    if (const auto door = FindDoor(house)) XwMainPlayerController::m_self->MoveToTarget(door->m_row, door->m_col);
    else Travel::EnterHomeLand(house.areaId, house.houseId);  // too far to walk
}
void Self::OnGiveUp(int place) {
    m_chosen = m_owned.at(size_t(place));
    XwCommon::Ask(Text("HOMELAND_HOUSE_GIVE_UP", GetAddress(m_chosen)), Callback(this, &Self::Sell));
}
void Self::Sell() {
    HttpMgr::HttpHomaLandWaitRequest(HomelandSellHouseCS{.areaId = m_chosen.areaId, .houseId = m_chosen.houseId});
}
