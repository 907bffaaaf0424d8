#include "PetHomeTenderRank.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeTender.h"
#include "PixelSceneDataMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwMainPlayerController.h"
#include "XwServerTime.h"

XW_COMPONENT(PetHomeTenderRank)

using Self = PetHomeTenderRank;

void Self::CreatWindow(int areaId) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwPetHomeTenderRanks");
    if (!made) return;
    made->Get<Self>()->m_areaId = areaId;
    HttpMgr::HttpHomaLandWaitRequest(GetHomelandHouseBidInfoCS{.areaId = areaId});
}
void Self::AskAgain() { HttpMgr::HttpHomaLandNoWaitRequest(GetHomelandHouseBidInfoCS{.areaId = m_areaId}); }
void Self::OnClickCloseButton() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(&Self::SetWebData);
    constexpr float REFRESH_INTERVAL = 5;  // seconds; late bids extend the auctions
    InvokeReal(&Self::TimeGo, 1, 1);
    InvokeReal(&Self::AskAgain, REFRESH_INTERVAL, REFRESH_INTERVAL);
}
void Self::SetWebData(const GetHomelandHouseBidInfoSC& reply) {
    m_houseData = reply.infos;
    std::ranges::stable_sort(m_houseData, {}, &HomelandHouseBidInfo::houseId);
    m_receivedAt = XwServerTime::GetServerTime();
    ShowRows();
}
int Self::GetSecondsLeft(const HomelandHouseBidInfo& bid) const {
    return int((m_receivedAt + bid.remainingTime - XwServerTime::GetServerTime()) / 1000);
}

// A house is sold if there is a bid when its time is over.
void Self::ShowRows() {
    using Data = PetHomeLandDataMgr;
    m_nowTenderBtn->SetValue(!m_isOver);
    m_overTenderBtn->SetValue(m_isOver);
    const std::vector<const HomelandHouseBidInfo*> bids = FindRows(m_houseData, [this](const auto& bid) {
        const bool isSold = !bid.playerName.empty() && bid.remainingTime < 1;
        return isSold == m_isOver && Data::GetAreaInfoByAreaId(bid.areaId) &&
               Data::GetHouseTenderInfo(bid.areaId, bid.houseId);
    });
    SetActive(m_nothing, bids.empty());
    SetActive(m_howTo, !m_isOver);
    m_rows->Fill<Object>("HomeLand/TenderRow", bids, [this](Object& row, const HomelandHouseBidInfo* bid, int index) {
        const auto label = [&](const char* name) { return row.Find(name)->Get<KitLabel>(); };
        row.SetId(bid->houseId);
        row.Get<KitBox>()->SetEnabled(!m_isOver);
        label("Number")->SetText(std::to_string(index + 1));
        label("Area")->SetText(Data::GetAreaInfoByAreaId(bid->areaId)->m_areaName);
        label("House")->SetText(Data::GetHouseTenderInfo(bid->areaId, bid->houseId)->m_houseNum);
        label("Price")->SetText(std::to_string(bid->currPrice));
    });
    TimeGo();
}
void Self::TimeGo() {
    for (const auto& row : m_rows->GetObject().GetChildren()) {
        const auto* bid = FindRow(m_houseData, &HomelandHouseBidInfo::houseId, row->GetId());
        if (bid)
            row->Find("Time")->Get<KitLabel>()->SetText(
                bid->playerName.empty() ? Text("TENDER_NO_BIDS") : PetHomeTender::GetTimeText(GetSecondsLeft(*bid)));
    }
}

void Self::OnClickNowTenderButton() {
    m_isOver = false;
    ShowRows();
}
void Self::OnClickOverTebderButton() {
    m_isOver = true;
    ShowRows();
}

// Makes the player walk to the door of the house, and opens its auction there. If the player goes elsewhere on the way,
// nothing opens.
void Self::OnHouse(int house) {
    const int area = PetHomeLandSysMgr::m_homeLandAreaId;
    const auto street = PixelSceneDataMgr::Instance->GetCurrMapContext();
    const auto door = street ? FindRow(street->m_homeLandHouseList, &PixelMapObjectInfo::m_value, house) : nullptr;
    if (!door) return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_OTHER_STREET"));
    OnClickCloseButton();
    const auto player = XwMainPlayerController::m_self;
    player->MoveToTarget(door->m_row, door->m_col, [=, row = door->m_row, col = door->m_col] {
        if (player->GetCurrRow() == row && player->GetCurrCol() == col) PetHomeTender::CreatWindow(area, house);
    });
}
