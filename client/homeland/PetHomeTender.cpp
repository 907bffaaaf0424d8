#include "PetHomeTender.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwServerTime.h"
#include "named_currencies.h"

XW_COMPONENT(PetHomeTender)

using Self = PetHomeTender;

static constexpr int HOUR = 3600, DAY = 24 * HOUR;

void Self::CreatWindow(int areaId, int houseId) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwPetHomeTender");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_areaId = areaId;
    window->m_houseId = houseId;
    window->SetLocalData();
    window->Ask();
}
void Self::OnClicCloseButton() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(&Self::SetWebData);
    OnReply(HomelandHouseBidCS::MESSAGE, &Self::OnBid);
    constexpr float REFRESH_INTERVAL = 5;  // seconds; other players bid, too, and late bids extend the auction
    InvokeReal(&Self::TimeGo, 1, 1);
    InvokeReal(&Self::AskAgain, REFRESH_INTERVAL, REFRESH_INTERVAL);
}
void Self::Ask() {
    HttpMgr::HttpHomaLandWaitRequest(GetHomelandHouseBidInfoCS{.areaId = m_areaId, .houseId = m_houseId});
}
void Self::AskAgain() {
    HttpMgr::HttpHomaLandNoWaitRequest(GetHomelandHouseBidInfoCS{.areaId = m_areaId, .houseId = m_houseId});
}

std::string Self::GetTimeText(int seconds) {
    return seconds < 1 ? Text("TENDER_SETTLED")
                       : Text("TENDER_DAYS_LEFT", seconds / DAY, Format("{0:D2}", seconds / HOUR % 24),
                              Format("{0:D2}", seconds % HOUR / 60), Format("{0:D2}", seconds % 60));
}

// ---- The house and its auction

void Self::SetLocalData() {
    const auto tender = PetHomeLandDataMgr::GetHouseTenderInfo(m_areaId, m_houseId);
    const auto house = PetHomeLandDataMgr::GetHouseInfo(m_areaId, m_houseId);
    if (!tender || !house) return;
    m_houseName->SetSpriteName(house->m_houseResource);
    m_houseStyle->SetText(tender->m_houseNum + "  " + house->m_houseTypeName);
    std::string about = house->m_houseDescribe01 + "\n" + house->m_houseDescribe02;
    for (size_t at; (at = about.find("\\n")) != std::string::npos;) about.replace(at, 2, "\n");
    m_houseDes->SetText(about);
    m_basePrice->SetText(std::to_string(tender->m_houseOpeningBid));
    m_addNumPrice = tender->m_addPrice;
    m_step->SetText(Text("TENDER_STEP", m_addNumPrice));
    m_delayCycle->SetText(Text("TENDER_LATE_BIDS", tender->m_delayTime % HOUR / 60));
    m_nowOutPrice = tender->m_houseOpeningBid;
    m_nowPrice->SetText(std::to_string(m_nowOutPrice));
    ShowOffer(m_nowOutPrice);
}

void Self::SetWebData(const GetHomelandHouseBidInfoSC& reply) {
    const auto bid = FindRow(reply.infos, [this](const HomelandHouseBidInfo& info) {
        return info.areaId == m_areaId && info.houseId == m_houseId;
    });
    if (!bid) return;
    const auto tender = PetHomeLandDataMgr::GetHouseTenderInfo(m_areaId, m_houseId);
    // Before the first bid, some servers send 0.
    m_nowOutPrice = std::max(int(bid->currPrice), tender ? tender->m_houseOpeningBid : 0);
    m_nowPrice->SetText(std::to_string(m_nowOutPrice));
    const bool isOwn = bid->playerName == XwPlayer::Instance->m_name;  // players needn't outbid themselves
    if (std::exchange(m_firstGoGame, false)) ShowOffer(m_nowOutPrice + (isOwn ? 0 : m_addNumPrice));
    tenderName = bid->playerName;
    m_endsAt = XwServerTime::GetServerTime() + bid->remainingTime;
    SetActive(m_offer, tenderName.empty() || bid->remainingTime > 0);
    m_nowPricePlayerName->SetText(tenderName.empty() ? Text("TENDER_NOBODY") : tenderName);
    TimeGo();
    // The player has won the house. Some servers tell this only when asked.
    const HomelandMyHouse house{.areaId = m_areaId, .houseId = m_houseId};
    if (isOwn && bid->remainingTime < 1 && !std::ranges::count(PetHomeLandSysMgr::m_myHousesInfo, house)) {
        HttpMgr::HttpHomaLandNoWaitRequest(HomelandMyHouseCS{});
        HttpMgr::HttpHomaLandNoWaitRequest(GetHomelandAreasCS{});
    }
}

void Self::TimeGo() {
    const auto tender = PetHomeLandDataMgr::GetHouseTenderInfo(m_areaId, m_houseId);
    m_time->SetText(tenderName.empty() ? Text("TENDER_WAITS", tender ? tender->m_openingBidCountdown / 60 : 0)
                                       : GetTimeText(int((m_endsAt - XwServerTime::GetServerTime()) / 1000)));
}

// ---- The offer

void Self::ShowOffer(int price) {
    m_nextOutPrice = price;
    m_outPric->SetText(std::to_string(price));
}
void Self::OnClicAddButton() { ShowOffer(m_nextOutPrice + m_addNumPrice); }
void Self::OnClicLoseButton() {
    if (m_nowOutPrice < m_nextOutPrice) ShowOffer(m_nextOutPrice - m_addNumPrice);
}
void Self::OnClicTenderButton() {
    if (m_nowOutPrice >= m_nextOutPrice) return XwPopupWindow::ShowPopupWindow(Text("TENDER_BID_HIGHER"));
    const int paid = tenderName == XwPlayer::Instance->m_name ? m_nowOutPrice : 0, price = m_nextOutPrice - paid;
    XwMoney::AskFor(Named::ROOF_TILE, price, Text("TENDER_BID_ASK", m_nextOutPrice, price), Callback(this, &Self::Bid));
}
void Self::Bid() {
    HttpMgr::HttpHomaLandWaitRequest(
        HomelandHouseBidCS{.areaId = m_areaId, .houseId = m_houseId, .price = m_nextOutPrice});
}
void Self::OnBid() {
    XwPopupWindow::ShowPopupWindow(Text("TENDER_BID_MADE"));
    Ask();
}
