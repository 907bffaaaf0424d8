#include "xwMyHomeWindow.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwUtils.h"

XW_COMPONENT(xwMyHomeWindow)

using Self = xwMyHomeWindow;
using Data = PetHomeLandDataMgr;

void Self::CreatWindow() { ResourceMgr::CreateUiPrefab("xwMyHomeWindow"); }
void Self::CancelListen() { Destroy(GetObject()); }

std::string Self::GetAddress(const HomelandMyHouse& house) {
    const auto* area = Data::GetAreaInfoByAreaId(house.areaId);
    const auto* tender = Data::GetHouseTenderInfo(house.areaId, house.houseId);
    return area && tender ? area->m_areaIndex + "-" + tender->m_houseNum : "";
}

void Self::Created() {
    OnReply(ProtocolId::E_HOMELAND_GET_MYHOUSE_4000022, &Self::Renewal);
    OnReply(ProtocolId::E_HOME_TENDER_4000035, [] {
        XwPopupWindow::ShowPopupWindow(Text("HOMELAND_WORKSHOP_YES"));
        HttpMgr::HttpHomaLandWaitRequest(ProtocolId::E_HOMELAND_GET_MYHOUSE_4000022, 0, true);
    });
    Ask();
}
void Self::Ask() { HttpMgr::HttpHomaLandWaitRequest(ProtocolId::E_HOMELAND_GET_MYHOUSE_4000022, 0, true); }

void Self::Renewal(const HomelandMyHouseSC& info) {
    m_ResourcesLabel->SetText(info.vorlTheme);
    m_ScoreLabel->SetText(std::to_string(info.myScore));
    m_RankingLabel->SetText(std::to_string(info.myRank));
    SetActive(m_nothing, info.myHouses.empty());
    m_houses->Fill<Object>("HomeLand/MyHouse", info.myHouses, [](Object& row, const HomelandMyHouse& house) {
        const auto* type = Data::GetHouseInfo(house.areaId, house.houseId);
        row.SetName(Format("{0}_{1}", house.areaId, house.houseId));
        row.Find("Address")->Get<KitLabel>()->SetText(GetAddress(house));
        if (!type) return;
        row.Find("Type")->Get<KitLabel>()->SetText(type->m_houseTypeName);
        row.Find("Picture")->Get<KitSprite>()->SetSpriteName(type->m_houseResource);
    });
}

void Self::Choose(Object& button) {
    const auto ids = SplitText(button.GetParent()->GetName(), "_");
    m_chosen = {.areaId = XwUtils::ParseInt(ids.at(0)), .houseId = XwUtils::ParseInt(ids.at(1))};
}
void Self::OnEnter(Object& button) {
    Choose(button);
    CancelListen();
    PetHomeLandSysMgr::Enter(m_chosen.areaId, m_chosen.houseId);
}
void Self::OnGiveUp(Object& button) {
    Choose(button);
    XwCommon::Ask(Text("HOMELAND_HOUSE_GIVE_UP"), Callback(this, &Self::Sell));
}
void Self::Sell() {
    HttpMgr::HttpHomaLandWaitRequest(ProtocolId::E_HOME_TENDER_4000035,
                                     HomelandSellHouseCS{.areaId = m_chosen.areaId, .houseId = m_chosen.houseId});
}
