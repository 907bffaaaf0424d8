#include "XwRiskerShopWindow.h"

#include "NetView.h"
#include "WindowKit.h"
#include "XwArenaMgr.h"
#include "XwCountdown.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwShopShelf.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwVipLocalDataMgr.h"
#include "catching_zone.h"
#include "named_currencies.h"
#include "vip_tables.h"

XW_COMPONENT(XwRiskerShopWindow)

namespace {

using Vip = XwVipLocalDataMgr;
constexpr int NONE = 0;

struct Shop {
    CurShopType type;
    AnyRequest list, refresh;
    int buy;                         // message id
    int limit = NONE, price = NONE;  // daily limit and price of new goods; Vip::VipTypePermission
    const char* question = "";       // key of the question whether to pay for new goods
    const EventId<bool>* currency = nullptr;
    bool mustRequestNewGoods = false;  // the client must replace the goods when their time is over, not the server
};
// In the order of the tabs.
const Shop SHOPS[] = {
    {CurShopType::E_SHOP_FRIEND, AdventurerShopCS{}, RefreshAdventurerShopCS{}, BuyItemCS::MESSAGE, NONE, NONE, "",
     &XwMacro::CST_SHOW_FRIENDSHIP_CURRENCY},
    {CurShopType::E_SHOP_PVP, ArenaShopCS{}, RefreshArenaShopCS{}, ArenaShopBuyItemCS::MESSAGE, Vip::E_ARENASHOP,
     Vip::E_ARENASHOP, "REFRESH_EXPEND_HONOR", &XwMacro::CST_SHOW_PVP_CURRENCY},
    {CurShopType::E_SHOP_LIFE, ZodiacShopCS{}, RefreshZodiacShopCS{}, ZodiacShopBuyItemCS::MESSAGE, Vip::E_ZODIACSHOP,
     Vip::E_ZODIACSHOP, "REFRESH_EXPEND_STAR", &XwMacro::CST_SHOW_STAR_CLASTIC_CURRENCY},
    {CurShopType::E_SHOP_VIP, VipShopCS{}, RefreshVipShopCS{}, VipShopBuyCS::MESSAGE, Vip::E_VIPSHOP, Vip::E_VIPSHOP,
     "REFRESH_EXPEND_CRYSTAL", nullptr, true},
    {CurShopType::E_SHOP_GROUP, PvpShopCS{}, RefreshPvpShopCS{}, PvpShopBuyItemCS::MESSAGE, Vip::E_REAL_PVP_SHOP,
     Vip::E_ZODIACSHOP, "REFRESH_EXPEND_REAL_PVP_MEDAL", &XwMacro::CAST_SHOW_REAL_PVP_SHOP},
    {CurShopType::E_SHOP_GULIDGX, HomesteadShopCS{}, RefreshHomesteadShopCS{}, HomesteadShopBuyItemCS::MESSAGE,
     Vip::E_GULID_GX_SHOP, Vip::E_GULID_GX_SHOP, "REFRESH_EXPEND_TILES", &XwMacro::CAST_SHOE_HOME},
    {CurShopType::E_SHOP_SAFARI, HuntingShopCS{}, RefreshHuntingShopCS{}, HuntingShopBuyCS::MESSAGE, NONE,
     Vip::E_SAFARI_SHOP, "SAFARI_EXPEND_COIN", &XwMacro::CAST_SHOW_SAFARI_COIN, true},
};
static_assert(std::size(SHOPS) == XwRiskerShopWindow::PAGES);

void ShowCurrency(const Shop& shop, bool on) {
    if (shop.currency) Messenger::Broadcast(*shop.currency, on);
}

template <class List>
int SecondsOf(const List& list) {
    if constexpr (requires { list.remainingTime; }) return list.remainingTime;
    else return list.remainingRefreshTime;
}

}  // namespace

void XwRiskerShopWindow::Open(Page page) {
    if (!XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_VNSHOP, true)) return;
    const Ref<Object> window = Make("Shop/RiskerShopWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_RISKERSHOP, window))
        window->Get<XwRiskerShopWindow>()->m_tabs[page]->SetValue(true);
}

void XwRiskerShopWindow::Created() {
    OnReply(&XwRiskerShopWindow::OnList<RISKER, AdventurerShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<ARENA, ArenaShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<WILD, ZodiacShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<VIP, VipShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<REAL_PVP, PvpShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<CONTRIBUTION, HomesteadShopSC>);
    OnReply(&XwRiskerShopWindow::OnList<SAFARI, HuntingShopSC>);
    for (const Shop& shop : SHOPS) OnReply(shop.buy, &XwRiskerShopWindow::OnBought);
    OnNextDay(&XwRiskerShopWindow::AskList);  // the daily limit starts over
    m_time->onOver = {this, &XwRiskerShopWindow::OnTimeOver};
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &XwRiskerShopWindow::OnVipLevel);
    OnVipLevel();
    constexpr int NEVER = 999;  // level of features that never open
    SetActive(m_tabs[CONTRIBUTION],
              XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_System_HomeLand) != NEVER);
}
void XwRiskerShopWindow::OnVipLevel() {
    const int level = XwPlayer::Instance->GetVipLv();
    ShowVipTab();
    if (std::exchange(m_vipLv, level) != level && m_page >= 0) AskList();  // the limits may be higher now
}
void XwRiskerShopWindow::ShowVipTab() { SetActive(m_tabs[VIP], XwPlayer::Instance->GetVipLv() > 0 || m_page == VIP); }

// The currency bar above the windows shows the shop's currency.
void XwRiskerShopWindow::Enabled() {
    if (m_page >= 0) ShowCurrency(SHOPS[m_page], true);
}
void XwRiskerShopWindow::Disabled() {
    if (m_page >= 0) ShowCurrency(SHOPS[m_page], false);
}
void XwRiskerShopWindow::Destroyed() {
    if (m_page == ARENA || m_page == REAL_PVP) XwArenaMgr::CloseHonorShop();
}

void XwRiskerShopWindow::OnTab() {
    for (int page = 0; page < PAGES; ++page)
        if (m_tabs[page]->GetValue() && page != m_page) return ShowPage(page);
}
void XwRiskerShopWindow::ShowPage(int page) {
    Disabled();
    m_page = page;
    Enabled();
    ShowVipTab();
    m_shelf->Clear();
    SetActive(m_refresh, false);
    AskList();
}
void XwRiskerShopWindow::AskList() { HttpMgr::HttpCmdWaitingRequest(SHOPS[m_page].list); }

// ---- Goods

template <int PAGE, class List>
void XwRiskerShopWindow::OnList(const List& reply) {
    if (PAGE != m_page) return;  // the player has changed the tab
    if constexpr (std::is_same_v<List, AdventurerShopSC>) ShowGoods(reply.itmes, 0, 0);
    else ShowGoods(reply.itmes, reply.refreshTimes, SecondsOf(reply));
}

void XwRiskerShopWindow::ShowGoods(const rec::List<ShopItem>& goods, int refreshed, int seconds) {
    const Shop& shop = SHOPS[m_page];
    m_shelf->Show(goods, shop.type, {this, &XwRiskerShopWindow::Buy});
    m_refreshed = refreshed;
    SetActive(m_refresh, shop.price != NONE);
    if (shop.price == NONE) return;
    m_refreshTimes->SetText(shop.limit == NONE
                                ? Text("SAFARI_SHOP_UPDATE_NO_LIMIT")
                                : Text("REFRESH_NUM", std::max(0, Vip::GetLimit(shop.limit) - refreshed)));
    if (seconds < 1 && shop.mustRequestNewGoods) OnTimeOver();
    else m_time->SetLeft(std::max(1, seconds));
}

void XwRiskerShopWindow::OnTimeOver() {
    const Shop& shop = SHOPS[m_page];
    // A pending request may already bring new goods. Another refresh would then cost something.
    if (shop.mustRequestNewGoods && !NetView::IsWaiting()) HttpMgr::HttpCmdWaitingRequest(shop.refresh);
    else AskList();
}

void XwRiskerShopWindow::OnRefresh() {
    const Shop& shop = SHOPS[m_page];
    if (shop.limit != NONE && Vip::GetLimit(shop.limit) - m_refreshed < 1)
        return XwMoney::ShowLimitReached("PLEASE_PAY_VIP");
    // The price rises each time, up to the last row of the table.
    const int time = std::min(m_refreshed + 1, int(Vip::m_data->m_vipTimeToPriceList.size()));
    const int price = Vip::VipExpendPrice(time, shop.price);
    const bool wantsBeans = shop.type == CurShopType::E_SHOP_SAFARI;
    XwMoney::AskFor(wantsBeans ? Named::ZONE_BEAN : Named::DEW, price, Text(shop.question, price),
                    Callback<>(this, [&shop] { HttpMgr::HttpCmdWaitingRequest(shop.refresh); }));
}

// ---- Buying

void XwRiskerShopWindow::Buy(const ShopItem& goods, int amount) {
    const auto send = [](const AnyRequest& request) { HttpMgr::HttpCmdWaitingRequest(request); };
    switch (m_page) {
        case RISKER: return send(BuyItemCS{.id = goods.id, .num = amount});
        case ARENA: return send(ArenaShopBuyItemCS{.itemId = goods.itemId});
        case WILD: return send(ZodiacShopBuyItemCS{.itemId = goods.itemId});
        case VIP: return send(VipShopBuyCS{.id = goods.id});
        case REAL_PVP: return send(PvpShopBuyItemCS{.itemId = goods.itemId});
        case CONTRIBUTION: return send(HomesteadShopBuyItemCS{.itemId = goods.itemId, .num = amount});
        case SAFARI: return send(HuntingShopBuyCS{.id = goods.id});
        default: return;
    }
}
void XwRiskerShopWindow::OnBought() {
    if (m_page == RISKER) AskList();  // only the server knows how many are left
    else m_shelf->Bought();
}

UI_ROUTE(OPENUI_SHOP, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::Create, itemId); }
UI_ROUTE(OPENUI_SHOP_RY, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateArenaShop, itemId); }
UI_ROUTE(OPENUI_SHOP_SCRAP, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateLmShop, itemId); }
UI_ROUTE(OPENUI_SHOP_VIP, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateVipShop, itemId); }
UI_ROUTE(OPENUI_SHOP_LM, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateRealPvpShop, itemId); }
UI_ROUTE(OPENUI_SHOP_GH, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateGxShopShop, itemId); }
UI_ROUTE(OPENUI_SHOP_SAFARI, itemId) { XwShopShelf::Open(&XwRiskerShopWindow::CreateSafariShopShop, itemId); }
