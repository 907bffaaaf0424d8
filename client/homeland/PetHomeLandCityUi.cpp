#include "PetHomeLandCityUi.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeTenderRank.h"
#include "RuleWindow.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwHomeLandRanking.h"
#include "xwMyHomeWindow.h"

XW_COMPONENT(PetHomeLandCityUi)

using Self = PetHomeLandCityUi;
using Home = PetHomeLandSysMgr;

void Self::Created() {
    Messenger::AddListener(XwMacro::CAST_CITY_SHOW_HOMELAND, this, &Self::OnShow);
    Messenger::AddListener(XwMacro::CAST_HOMELAND_AREA_UPDATE, this, &Self::HandleAreaNumberUpdate);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &Self::HandleAreaNumberUpdate);
    OnShow(Home::m_inHomeLandSys);
}
void Self::OnShow(bool isAtHome) {
    SetActive(m_panel, isAtHome);
    HandleAreaNumberUpdate();
}
void Self::HandleAreaNumberUpdate() {
    if (!Home::m_inHomeLandSys) return;
    if (Home::MHomeLandPosState != HomeLandPosState::E_In_Big_Area && Home::m_homeLandHouseId) {
        const std::string address =
            xwMyHomeWindow::GetAddress({.areaId = Home::m_homeLandAreaId, .houseId = Home::m_homeLandHouseId});
        return m_numberDes->SetText(Text(PetHomeLandDataMgr::CurrentHouseIsMine()          ? "HOMELAND_MY_YARD"
                                         : PetHomeLandDataMgr::GetHouseOwnerMainPlayerIn() ? "HOMELAND_YARD"
                                                                                           : "HOMELAND_FREE_YARD",
                                         address));
    }
    const HomelandArea* area = PetHomeLandDataMgr::GetCurrHomeLandAreaInfo();
    m_numberDes->SetText(Text("HOMELAND_AREA_NUMBER_DES", area ? area->soldNum : 0,
                              PetHomeLandDataMgr::GetAreaPlayerLimit(Home::m_homeLandAreaId)));
}

void Self::ShrinkBtnClick() {
    m_buttons->SetActive(!m_buttons->IsActive());
    m_shrinkBtn->SetLocalAngles({0, 0, m_buttons->IsActive() ? 0.0f : 180.0f});
}
void Self::MyHomeBtnClick() {
    if (Home::m_myHousesInfo.empty()) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HTEME_NO"));
    else xwMyHomeWindow::CreatWindow();
}
void Self::RuleBtnClick() { XwTeamRuleWin::CreateWin("HOMELAND_RULE_DES"); }
void Self::SellBtnClick() { PetHomeTenderRank::CreatWindow(Home::m_homeLandAreaId); }
void Self::RankBtnClick() { XwHomeLandRanking::CreatHomeRankWindow(); }
void Self::ReturnBtnClick() { Travel::LeaveHomeLand(); }
