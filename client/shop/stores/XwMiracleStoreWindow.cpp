#include "XwMiracleStoreWindow.h"

#include "Engine.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwComeResourceWindow.h"
#include "XwCountdown.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwRiskerItemAttr.h"
#include "XwSetRedPoint.h"
#include "XwShopShelf.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwMiracleStoreWindow)
XW_COMPONENT(XwMiracleStoreShopItem)

using Self = XwMiracleStoreWindow;
using enum ProtocolId;

RED_POINT(MiracleStoreBtn) { return XwSetRedPoint::IsSetByServer(WAITS_LAMP); }

static int GetPriceItem(const ShopItem& goods) {
    return XwRiskerItemAttr::GetPriceItem(CurShopType::E_SHOP_MYSTICAL, goods);
}

void XwMiracleStoreShopItem::Show(const ShopItem& goods, int unlockLevel, int shopLevel) {
    const bool isLocked = shopLevel < unlockLevel;
    m_ItemSlot->Create({.itemId = goods.itemId, .itemCount = goods.num});
    m_ItemSlot->GreyIconSet(goods.num < 1);
    m_ItemSlot->m_OnClickCallback =
        Callback<XwUIItemBaseSlot&>(this, [this](auto&) { KitBox::On(GetObject()).Click(); });
    m_itemNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(goods.itemId));
    XwCommon::ShowItem(m_priceIcon, GetPriceItem(goods));
    m_disPriceLabel->SetText(std::to_string(goods.discountPrice));
    m_priceLabel->SetText(goods.price > goods.discountPrice ? Text("SHOP_BEFORE", goods.price) : "");
    SetActive(m_price, !isLocked);
    SetActive(m_sellNull, goods.num < 1);
    SetActive(m_Unlocktip, isLocked);
    m_lockLabel->SetText(Text("MIRACLESTORE_ITEM_LOCK", unlockLevel));
}

void Self::MiracleStoreCreat() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_MIRACLESTORE, Make("Shop/MiracleStoreWindow"));
}

void Self::Created() {
    OnReply(&Self::OnStore);
    OnReply(&Self::OnWheel);
    OnReply(MiracleShopBuyItemCS::MESSAGE, &Self::OnBought);
    OnReply(&Self::OnLanding);
    OnReply(E_GET_CHARACTER_LIST_1401, &Self::OnNewCreatures, QUIET);
    OnNextDay(&Self::AskAll);  // the daily limits start over
    m_time->onOver = {this, &Self::AskAll};
    AskAll();
}
void Self::AskAll() {
    HttpMgr::HttpCmdWaitingRequest(MiracleShopInfoCS{});
    HttpMgr::HttpCmdWaitingRequest(MiracleLotteryItemCS{});
}

// ---- Goods

void Self::OnStore(const MiracleShopInfoSC& info) {
    m_ins = info;
    m_refreshTimesLabel->SetText(Text("REFRESH_NUM", info.refreshNum));
    m_storeLv->SetText(Text("MIRACLESTORE_LV", info.shopLevel));
    m_expShow->SetText(Format("{0}/{1}", info.exp, info.expNeed));
    m_progressBar->SetValue(info.expNeed > 0 ? float(info.exp) / float(info.expNeed) : 0);
    m_tip->SetText(info.needCy ? Text("MIRACLESTORE_LAMP", info.needCy) : Text("MIRACLESTORE_BRIGHTEST"));
    m_time->SetLeft(std::max(1, int(info.remainingRefreshTime)));  // other servers may round down, so 0 isn't over yet
    ShowTurns(info.lotteryNum);

    std::vector<Offer> offers;
    for (size_t i = 0; i < info.items.size() && i < info.index.size(); ++i)
        offers.push_back({info.items[i], info.index[i], i < info.unlockLevel.size() ? info.unlockLevel[i] : 0});
    std::ranges::stable_sort(offers, {}, &Offer::index);
    const auto what = [](const Offer& offer) { return std::pair(offer.index, int(offer.goods.itemId)); };
    const bool isAsBefore = std::ranges::equal(offers, m_offers, {}, what, what);
    m_offers = std::move(offers);
    if (isAsBefore) {  // keep the current page; a higher level may have unlocked some goods
        for (size_t i = 0; i < m_offers.size(); ++i)
            m_right[i]->Show(m_offers[i].goods, m_offers[i].unlockLevel, info.shopLevel);
        return;
    }
    m_right.clear();
    m_chosen = -1;
    m_goods->Fill<XwMiracleStoreShopItem>("Shop/MiracleStoreItem", m_offers, [&](auto& cell, const Offer& offer) {
        cell.Show(offer.goods, offer.unlockLevel, info.shopLevel);
        m_right.push_back(&cell);
    });
}

void Self::OnGoods(Object& touched) {
    for (size_t i = 0; i < m_right.size(); ++i)
        if (m_right[i] && touched.IsChildOf(m_right[i]->GetObject())) m_chosen = int(i);
    const Offer& offer = m_offers.at(size_t(m_chosen));
    if (offer.goods.num < 1) return XwPopupWindow::ShowPopupWindow(Text("BUY_OVER"));
    if (m_ins.shopLevel < offer.unlockLevel)
        return XwPopupWindow::ShowPopupWindow(Text("MIRACLESTORE_ITEM_LOCK", offer.unlockLevel));
    XwMoney::AskToBuy({.itemId = offer.goods.itemId, .itemCount = offer.goods.num}, GetPriceItem(offer.goods),
                      offer.goods.discountPrice, {this, [this, wanted = offer.goods] { Buy(wanted); }});
}
void Self::Buy(const ShopItem& wanted) {
    const auto offer = std::ranges::find_if(m_offers, [&](const Offer& one) { return IsAsAgreed(one.goods, wanted); });
    if (offer == m_offers.end()) return XwPopupWindow::ShowPopupWindow(Text("SHOP_CHANGED"));
    HttpMgr::HttpCmdWaitingRequest(MiracleShopBuyItemCS{.itemId = wanted.itemId, .index = offer->index});
}
void Self::OnBought() {
    if (m_chosen < 0) return;
    Offer& offer = m_offers.at(size_t(m_chosen));
    offer.goods.num = 0;
    m_right.at(size_t(m_chosen))->Show(offer.goods, offer.unlockLevel, m_ins.shopLevel);
    Messenger::Broadcast(XwMacro::CST_UPDATE_HAVE_NUM);
}

void Self::OnRefresh() {
    if (m_ins.refreshNum < 1) return XwPopupWindow::ShowPopupWindow(Text("MIRACLESTORE_TIP"));
    XwCommon::Ask(Text("MIRACLESTORE_REFRESH"),
                  Callback<>(this, [] { HttpMgr::HttpCmdWaitingRequest(RefreshMiracleShopCS{}); }));
}
void Self::OnRule() { RuleWindow::Create(Text("MIRACLESTORE_RULE")); }

// ---- The wheel

void Self::OnWheel(const MiracleLotteryItemSC& wheel) {
    m_itemLottery = wheel.miracleLotteryItem;
    for (size_t i = 0; i < m_wheel.size() && i < m_itemLottery.size(); ++i)
        m_wheel[i]->Create({.itemId = m_itemLottery[i].itemId, .itemCount = std::max(1, m_itemLottery[i].itemNum)});
}

void Self::ShowTurns(int left) {
    m_lotteryCount = left;
    m_lotteryTime->SetText(Text("MIRACLESTORE_LOTTERYTIME", left));
    SetActive(m_spinDot, left > 0);
}
void Self::OnLottery() {
    if (m_landing >= 0) return;
    if (m_lotteryCount < 1) return XwPopupWindow::ShowPopupWindow(Text("MIRACLESTORE_LOTTERYTIMEOUT"));
    m_newCreature = 0;  // one that was bought here
    HttpMgr::HttpCmdWaitingRequest(MiracleLotteryCS{});
}
void Self::OnLanding(const MiracleLotterySC& landing) {
    ShowTurns(landing.lotteryNum);
    const auto place = std::ranges::find(m_itemLottery, landing.index, &MiracleLotteryItem::index);
    if (place != m_itemLottery.end() && m_landing < 0) StartRoutine(&Self::Spin, int(place - m_itemLottery.begin()));
}

// Animation: the light runs around the wheel, slows down, and stops at `target`.
Routine Self::Spin(int target) {
    constexpr int FAST = 32, SLOW = 8;
    constexpr float STEP = 0.05f, SLOWER = 0.03f;  // seconds
    const int places = int(m_wheel.size());
    m_landing = target;
    const int rest = ((target - m_place - FAST - SLOW) % places + places) % places;
    for (int step = 0; step < FAST + SLOW + rest; ++step) {
        m_place = (m_place + 1) % places;
        m_light->SetLocalPosition(m_wheel[size_t(m_place)]->GetObject().GetLocalPosition());
        co_await Seconds(STEP + SLOWER * float(std::max(0, step - FAST)));
    }
    ShowPrize();
}
void Self::Enabled() {  // another window may have interrupted the animation
    if (m_landing >= 0) ShowPrize();
}
void Self::OnClickCloseButton() {
    if (m_landing >= 0) ShowPrize();  // closing the window skips the animation
    Close();
}

void Self::ShowPrize() {
    const int place = std::exchange(m_landing, -1);
    if (const SpeciesId creature = std::exchange(m_newCreature, {}))
        return XwCharacterGetPetEffWindow::Create(creature, {}, false);
    const MiracleLotteryItem& prize = m_itemLottery.at(size_t(place));
    if (!XwItemDataMgr::IsCard(prize.itemId))
        XwComeResourceWindow::AddTipContent(
            Format("{0} {1}", XwItemDataMgr::GetItemNameByQuality(prize.itemId), prize.itemNum), prize.itemId);
}
void Self::OnNewCreatures(const GetCardsSC& reply) {
    if (!IsActiveAndEnabled()) return;  // they come from a summon in another window
    if (reply.isAdd && !reply.cards.empty()) m_newCreature = reply.cards[0].cardId;
}

UI_ROUTE(OPENUI_LAMP) { XwMiracleStoreWindow::MiracleStoreCreat(); }
