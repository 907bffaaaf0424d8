#include "XwCurrencyController.h"

#include "Engine.h"
#include "KitCamera.h"
#include "PetHomeLandSysMgr.h"
#include "WindowKit.h"
#include "XwAddTiredBtn.h"
#include "XwAppManager.h"
#include "XwBuyGoldWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItem.h"
#include "XwMoney.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPurse.h"
#include "XwRiskerShopWindow.h"
#include "XwUIWindowMgr.h"
#include "XwUserDataMgr.h"
#include "action_points.h"

XW_COMPONENT(XwCurrencyController)

using ID = XwItem::ID;
using Self = XwCurrencyController;

void Self::Created() {
    m_self = this;
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    OnReply(&Self::OnActionPower);
    OnReply(&Self::OnOffer);
    OnReply(&Self::OnApBought);
    ListenToWindows();
    HidePanel(XwUIWindowMgr::IsHideCurrencyBar(XwUIWindowMgr::m_staCurrWindowId));
    if (XwAppManager::IsApCheck()) {
        for (const auto& purse : {m_gold, m_main, m_second}) SetActive(purse->m_plus, false);
        SetActive(m_crystal->m_plus, XwPlatformDataMgr::IsShowRechargeBtn());
    }
    auto& ap = *ActionPowerCntx::Instance;
    if (!ap.limit) ap.limit = XwUserDataMgr::GetCurrLvMaxAp(XwPlayer::Instance->m_lv);
    ShowAp();
    HttpMgr::HttpCmdRequest(GetActionPowerCS{});
    HttpMgr::HttpCmdRequest(GetBugPowerInfoCS{});
}

// ---- Which currencies are shown

void Self::ListenToWindows() {
    const auto camera = [this](bool on) {
        return Callback<>(this, [this, on] { GetObject().GetBelow<KitCamera>(true)->SetEnabled(on); });
    };
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, camera(false));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, camera(true));
    Messenger::AddListener(XwMacro::CST_HIDE_CURRENCY_PANEL, this, &Self::HidePanel);
    Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY,
                           Callback<int, int>(this, [this](int id, int) { OnCurrency(id); }));
    Messenger::AddListener(XwMacro::CST_SHOW_BUY_AP_WINDOW, this, &Self::ShowBuyApWindow);

    using namespace XwMacro;
    struct Mode {
        const EventId<bool>& event;
        int item;
        bool isSecond = false;  // replaces the ore, not the action points
    };
    const Mode MODES[] = {
        {CST_SHOW_HONOR_CURRENCY, ID::E_HONOR_ELEMENT, true},
        {CST_SHOW_FRIENDSHIP_CURRENCY, ID::E_FRINDSHIP, true},
        {CST_SHOW_STAR_CLASTIC_CURRENCY, ID::E_STAR_CLASTIC},
        {CST_SHOW_PVP_CURRENCY, ID::E_PVP_BOOK},
        {CAST_SHOW_REAL_PVP_SHOP, ID::E_REAL_PVP_REWARD},
        {CAST_SHOW_GULID_GX_SHOP, ID::E_GULID_GX},
        {CAST_SHOW_GULID_AY_SHOW, ID::E_GULID_AY},
        {CAST_SHOW_INTEGRAL, ID::E_INTEGRAL},
        {CAST_SHOW_NIUDAN_QUAN, ID::E_NIUDAN_QUAN},
        {CAST_SHOW_INTEGRAL_AND_QUAN, ID::E_INTEGRAL},
        {CAST_SHOW_INTEGRAL_AND_QUAN, ID::E_NIUDAN_QUAN, true},
        {SHOW_SHINNING_EXCHANGE, ID::E_SHINNING_ROLL},
        {CAST_SHOW_SUPPLICATION, ID::E_SUPPLICATION},
        {CAST_SHOW_TIRED, ID::E_TIRED},
        {CAST_SHOW_SAFARI_COIN, ID::E_SAFARI_COIN},
        {CAST_SHOW_TREASURE_COIN, ID::E_TREASURE_COIN},
        {CAST_SHOW_HOMELAND_COIN, ID::E_HOMELAND_COIN},
        {CAST_SHOE_HOME, ID::E_HOMELAND_COIN},
    };
    for (const Mode& mode : MODES)
        Messenger::AddListener(mode.event, Callback<bool>(this, [this, mode](bool on) {
                                   XwPurse& purse = mode.isSecond ? *m_second : *m_main;
                                   if (!on && purse.GetItem() != mode.item) return;  // the next page has replaced it
                                   const int usual =
                                       PetHomeLandSysMgr::m_inHomeLandSys ? ID::E_HOMELAND_COIN : ID::E_AP;
                                   purse.Show(on ? mode.item : mode.isSecond ? ID::E_CITY_ORE : usual);
                                   ShowAp();
                               }));
}

void Self::HidePanel(bool hide) { SetActive(m_purses, !hide); }

// ---- Action points

void Self::OnActionPower(const GetActionPowerSC& reply) {
    constexpr int GRACE = 5;  // seconds, so that the client doesn't add the point before the server does
    auto& ap = *ActionPowerCntx::Instance;
    ap.limit = reply.maxPower;
    ap.next = reply.countTime > 0 ? Time::Real() + reply.countTime + GRACE : 0;  // 0: at the maximum
    ShowAp();
}
void Self::OnOffer(const GetBugPowerInfoSC& offer) {
    auto& ap = *ActionPowerCntx::Instance;
    ap.timesLeft = offer.buyCount;
    ap.price = offer.needCrystal;
    ap.amount = offer.addPower;
}
void Self::OnApBought(const BugPowerSC& bought) {
    XwPlayer::Instance->SetAp(bought.nowPower);
    // Request the next offer, since its price may be higher.
    HttpMgr::HttpCmdWaitingRequest(GetBugPowerInfoCS{});
}

bool Self::IsApFull() {
    const int limit = ActionPowerCntx::Instance->limit;
    return limit && XwPlayer::Instance->m_ap >= limit;
}

void Self::OnCurrency(int itemId) {
    if (itemId == ID::E_ACTION_POWER) ShowAp();
}
void Self::ShowAp() {
    const int limit = ActionPowerCntx::Instance->limit;
    if (m_main->GetItem() == ID::E_AP) m_main->SetText(Format("{0}/{1}", XwPlayer::Instance->m_ap, limit));
    SetActive(m_apCountDownLabel, m_main->GetItem() == ID::E_AP);
    if (!m_isApCountDown && XwPlayer::Instance->m_ap < limit) StartRoutine(&Self::ApCountDownProc);
}

Routine Self::ApCountDownProc() {
    m_isApCountDown = true;
    const auto& ap = ActionPowerCntx::Instance;
    const auto& player = XwPlayer::Instance;
    while (player->m_ap < ap->limit) {
        const double every = XwUserDataMgr::GetApRecoverTime(player->m_lv);
        if (every <= 0) break;
        if (ap->next <= 0) ap->next = Time::Real() + every;
        const double left = ap->next - Time::Real();
        if (left <= 0) {
            const int gained = 1 + int(-left / every);
            ap->next += every * gained;
            player->SetAp(std::min(player->m_ap + gained, ap->limit));
            continue;
        }
        m_apCountDownLabel->SetText(Format("{0:D2}:{1:D2}", int(left) / 60, int(left) % 60));
        co_await RealSeconds(0.25f);
    }
    ap->next = 0;
    m_apCountDownLabel->SetText("");
    m_isApCountDown = false;
}

void Self::ShowBuyApWindow() {
    const auto& ap = *ActionPowerCntx::Instance;
    if (!ap.price) return XwBuyGoldWindow::ShowQueryWindow({this, &Self::BuyApReq});  // not received yet
    if (ap.timesLeft < 1) return XwMoney::ShowLimitReached("AP_BUY_RECHARGE_TIP");
    XwBuyGoldWindow::ShowQueryWindow(ap.price, ap.amount, ap.timesLeft, {this, &Self::BuyApReq}, {}, false);
}
void Self::BuyApReq() { HttpMgr::HttpCmdWaitingRequest(BugPowerCS{}); }

// ---- Buttons

void Self::OnClickBuyGoldBtn() { XwBuyGoldWindow::_Create(); }
void Self::OnClickBuyDiamondBtn() { XwMoney::GoToShopDiamond(); }
void Self::OnClickMain() {
    const int item = m_main->GetItem();
    const bool isInShop = XwUIWindowMgr::m_staCurrWindowId == XwWindowID::E_WINDOW_ID_RISKERSHOP;
    if (item == ID::E_AP) ShowBuyApWindow();
    else if (item == ID::E_TIRED) XwAddTiredBtn::AddTiredClick();
    else if (item == ID::E_HOMELAND_COIN && !isInShop) XwRiskerShopWindow::CreateHomelandShop();
    else XwGainAndComposeWindow::Create(item, GainAndComposeType::GainItem);
}
void Self::OnClickSecond() { XwGainAndComposeWindow::Create(m_second->GetItem(), GainAndComposeType::GainItem); }
