#include "XwBuyGoldWindow.h"

#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwCharacterRecoverData.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwUIDataMgr.h"
#include "XwVipLocalDataMgr.h"
#include "action_points.h"
#include "creature.h"
#include "gold.h"
#include "item_tables.h"
#include "stamina.h"

XW_COMPONENT(XwBuyGoldWindow)

using Self = XwBuyGoldWindow;

Ref<Self> Self::Open(What what) {
    static constexpr struct {
        const char* title;
        int item;
        UISoundEffectType sound;
    } PAGES[] = {{"BUY_GOLD_TITLE", XwItem::ID::E_GOLD, UISoundEffectType::E_BUY_GOLD},
                 {"BUY_POWER_TITLE", XwItem::ID::E_AP, UISoundEffectType::E_BUY_AP},
                 {"BUY_TIRED_TITLE", XwItem::ID::E_TIRED, UISoundEffectType::E_BUY_AP}};
    if (XwAppManager::IsApCheck()) return {};
    const Ref<Object> made = Make("CommonWindows/BuyGoldWindow_UI Root");
    if (!made) return {};
    XwCommon::F_SetCameraDepthToMax(made);  // players may lack money in any window
    Self& window = *made->Get<Self>();
    window.m_what = what;
    window.m_title->GetBelow<KitLabel>()->SetText(Text(PAGES[what].title));
    XwCommon::ShowItem(window.m_icon, PAGES[what].item);
    window.m_use->SetText(XwItemDataMgr::GetLocalItemInfo(PAGES[what].item)->m_desc);
    XwSoundMgr::PlayUiSeByAb(PAGES[what].sound);
    return window;
}

void Self::_Create() {
    if (const auto window = Open(GOLD)) window->ShowGold();
}
void Self::ShowQueryWindow(Callback<> confirm) {
    const auto window = Open(POWER);
    if (!window) return;
    window->m_confirmCallback = confirm;
    HttpMgr::HttpCmdWaitingRequest(GetBugPowerInfoCS{});
}
void Self::ShowQueryWindow(int price, int amount, int timesLeft, Callback<> confirm, Callback<>, bool isTired) {
    const auto window = Open(isTired ? TIRED : POWER);
    if (!window) return;
    window->m_confirmCallback = confirm;
    window->Show(price, amount, timesLeft);
}

void Self::Created() {
    OnReply(CardDataSC::MESSAGE, &Self::ShowGold);
    OnReply(&Self::OnPower);
    OnReply(&Self::OnTired);
}

void Self::Show(int price, int amount, int timesLeft) {
    m_price = price;
    m_timesLeft = timesLeft;
    XwCommon::ShowPrice(crystalLabel, price, XwPlayer::Instance->m_crystal);
    getLabel->SetText(std::to_string(amount));
    BuyTimesLabel->SetText(Text("BUY_GOLD_LEFT", timesLeft));
}
void Self::ShowGold() {
    if (m_what != GOLD) return;
    const int bought = XwCharacterRecoverData::Instance->m_useBuyGoldTimes;
    const int left = XwVipLocalDataMgr::GetLimit(XwVipLocalDataMgr::E_VN_BUYGOLD) - bought;
    Show(XwVipLocalDataMgr::GetCostCryStalCount(bought + 1), XwVipLocalDataMgr::GetBuyGoldNum(bought + 1),
         std::max(0, left));
}
void Self::OnPower(const GetBugPowerInfoSC& offer) {
    if (m_what != POWER) return;
    Show(offer.needCrystal, offer.addPower, offer.buyCount);
    if (offer.buyCount < 1) SoldOut();
}
void Self::OnTired(const BugFatigueSC& bought) {
    if (m_what != TIRED) return;
    Show(bought.consumedCrystal, bought.addFatigue, bought.remainingBuyTimes);
    if (bought.remainingBuyTimes < 1) SoldOut();
}

void Self::OnBuy() {
    if (m_timesLeft < 1) return SoldOut();
    if (!XwMoney::OpenRechargeDiamond(m_price)) return CloseWindow();
    if (m_what == GOLD) HttpMgr::HttpCmdWaitingRequest(BuyGoldCS{});
    else m_confirmCallback();
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::SoldOut() {
    constexpr const char* QUESTIONS[] = {"GOLD_BUY_RECHARGE_TIP", "AP_BUY_RECHARGE_TIP", "TIRED_BUY_RECHARGE_TIP"};
    CloseWindow();
    XwMoney::ShowLimitReached(QUESTIONS[m_what]);
}

UI_ROUTE(OPENUI_GETGOLD) { XwBuyGoldWindow::_Create(); }
