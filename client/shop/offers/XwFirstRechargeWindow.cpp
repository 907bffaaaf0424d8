#include "XwFirstRechargeWindow.h"

#include <ranges>

#include "Host.h"
#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwComePetShow.h"
#include "XwFirstRechargeData.h"
#include "XwGetCharacterWindow.h"
#include "XwGift.h"
#include "XwMoney.h"
#include "XwSetRedPoint.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"

XW_COMPONENT(XwFirstRechargeWindow)

namespace {

enum State { REACHED, TOO_LITTLE, TAKEN };
constexpr size_t STEPS = 3;
constexpr XwWindowID ID = XwWindowID::E_WINDOW_ID_FIRSTRECHARGEWINDOW;

const FristPayEventSC& Offer() { return XwFirstRechargeData::Instance->m_firstPaySC.value(); }
int PriceOf(int step) {
    return size_t(step) < Offer().fristpayNeedMoney.size() ? Offer().fristpayNeedMoney[size_t(step)] : 0;
}

}  // namespace

bool XwFirstRechargeData::IsShowFirstBtn() {
    const auto& offer = Instance->m_firstPaySC;
    if (XwAppManager::IsApCheck() || !offer) return false;
    const auto& states = offer->fristpay;
    return states.size() < STEPS ||
           std::ranges::any_of(states | std::views::take(STEPS), [](int s) { return s != TAKEN; });
}

bool XwFirstRechargeData::CanBuyOrCollect() {
    return IsShowFirstBtn() && (Host::IsInstalled() || std::ranges::count(Instance->m_firstPaySC->fristpay, REACHED));
}

RED_POINT(RechargeBtn) {
    const auto& offer = XwFirstRechargeData::Instance->m_firstPaySC;
    return offer && std::ranges::count(offer->fristpay, REACHED) > 0;
}
void XwFirstRechargeData::SetFirstPay(const FristPayEventSC& state) {
    m_isChanged = IsShowFirstBtn() && rec::Encode(*m_firstPaySC) != rec::Encode(state);
    m_firstPaySC = state;
}

void XwFirstRechargeData::OnFirstPay() {
    if (!m_isChanged || !m_rechargeInstance.cards.empty()) return;
    if (XwBattleDataMgr::IsInBattleScene())  // a window would cover the end of the battle
        XwUnasked::Open(XwUnasked::OFFER, Callback<>(this, &XwFirstRechargeData::ShowUpdateRechargePanel));
    else ShowUpdateRechargePanel();
}
void XwFirstRechargeData::OnNewCreatures(const GetCardsSC& creatures) {
    m_rechargeInstance = creatures;
    DelayShowCard();
}
void XwFirstRechargeData::DelayShowCard() {
    if (m_rechargeInstance.cards.empty()) return ShowUpdateRechargePanel();
    const Card card = m_rechargeInstance.cards.front();
    m_rechargeInstance.cards.erase(m_rechargeInstance.cards.begin());
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    XwGetCharacterWindow::Create(card, species ? species->m_name : "",
                                 Callback(this, &XwFirstRechargeData::DelayShowCard));
}
void XwFirstRechargeData::ShowUpdateRechargePanel() {
    const bool offered = IsShowFirstBtn(), wasOpen = XwFirstRechargeWindow::IsOpen();
    if (wasOpen) XwFirstRechargeWindow::Close();
    if (!wasOpen || offered) XwFirstRechargeWindow::Create();
    if (!offered) XwCheckActivityPanelMgr::OpenNextActivityPanel();
}

void XwFirstRechargeWindow::Create() {
    if (XwFirstRechargeData::IsShowFirstBtn() && !XwBattleManager::IsContinueFieldBattle())
        XwUIWindowMgr::CreateWindow(ID, Make("Windows/XwFirstRechargeWindow"));
}
void XwFirstRechargeWindow::Close() { XwUIWindowMgr::CloseWindow(ID); }
bool XwFirstRechargeWindow::IsOpen() { return XwUIWindowMgr::m_self && XwUIWindowMgr::m_self->IsExist(ID); }

void XwFirstRechargeWindow::Created() {
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &XwFirstRechargeWindow::OnNewCreatures);
    for (size_t i = 0; i < std::min(Offer().fristpay.size(), STEPS); ++i) m_steps.push_back(int(i));
    std::ranges::stable_sort(m_steps, {}, [](int step) { return Offer().fristpay[size_t(step)]; });
    for (size_t i = 0; i < m_tabs.size(); ++i) {
        SetActive(m_tabs[i], i < m_steps.size());
        if (i < m_steps.size())
            m_tabs[i]->GetObject().GetBelow<KitLabel>()->SetText(
                Text("FirstRecharge_desc_" + std::to_string(m_steps[i])));
    }
    if (!m_steps.empty()) Show(0);
}

void XwFirstRechargeWindow::OnTab() {
    for (int i = 0; i < int(m_steps.size()); ++i)
        if (m_tabs[size_t(i)]->GetValue() && i != m_page) return Show(i);
}

void XwFirstRechargeWindow::Show(int page) {
    m_page = page;
    m_tabs[size_t(page)]->SetStartsOn(true);
    const int step = m_steps[size_t(page)], state = Offer().fristpay[size_t(step)], price = PriceOf(step);
    Gift gift{.title = Text("FIRST_GIFT_STEP", XwStringUtils::GetRealCurrencyVal(price))};
    if (size_t(step) < Offer().dropList.size()) gift.items = Offer().dropList[size_t(step)].rewardItems;
    if (state == TOO_LITTLE) {
        gift.isLink = true;
        gift.button = XwStringUtils::CentReplaceToUsd(
            Text("PROMPTLY_PAY", XwStringUtils::GetRealCurrencyVal(price - Offer().fristpayMoney)));
        gift.onClick = Callback<>(this, [] {
            XwMoney::GoToShopDiamond();
            Close();
        });
    } else {
        gift.state = state == REACHED ? enBtnState::CanGet : enBtnState::HaveGet;
        // The server numbers the gifts by ascending price.
        const int place =
            int(std::ranges::count_if(Offer().fristpayNeedMoney, [&](int other) { return other < price; }));
        gift.onClick =
            Callback<>(this, [place] { HttpMgr::HttpCmdWaitingRequest(FristPayGetAwardCS{.index = place}); });
    }
    m_gift->Show(gift);
    const SpeciesId creature = XwGift::FindCreature(gift.items);
    SetActive(m_pet, creature != 0);
    m_pet->InitPetData(creature);
}

void XwFirstRechargeWindow::OnNewCreatures(const GetCardsSC& reply) {
    if (GetObject().IsActive() && reply.isAdd) XwFirstRechargeData::Instance->OnNewCreatures(reply);
}

void XwFirstRechargeWindow::OnCloseUIBtn() {
    Close();
    XwCheckActivityPanelMgr::OpenNextActivityPanel();
}

UI_ROUTE(OPENUI_FIRST_GIFT) { XwFirstRechargeWindow::Create(); }
