#include "XwFlickerWin.h"

#include "ProtocolId.h"
#include "Transfer.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCountdown.h"
#include "XwFileUtils.h"
#include "XwFlickerBtn.h"
#include "XwGetCharacterWindow.h"
#include "XwGift.h"
#include "XwMoney.h"
#include "XwPlatformDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwStringUtils.h"
#include "XwUIWindowMgr.h"
#include "XwUserAccount.h"

XW_COMPONENT(XwFlickerBtn)
XW_COMPONENT(XwFlickerWin)
XW_COMPONENT(XwFlickerTypeBtn)

namespace {

enum State { REACHED, TOO_LITTLE, TAKEN };

AccPaGetEventSC& Event() { return XwFlickerData::Instance->m_data; }
int At(const rec::List<int32_t>& list, int step) { return size_t(step) < list.size() ? list[size_t(step)] : 0; }

}  // namespace

// ---- The event and its button

void XwFlickerData::Set(const AccPaGetEventSC& event) {
    m_data = event;
    m_end = event.hasData ? Time::Real() + double(event.lastTime) : 0;
}
double XwFlickerData::GetLeft() const { return std::max(0.0, m_end - Time::Real()); }

void XwFlickerBtn::Created() {
    OnReply(AccPaGetEventSC::MESSAGE, &XwFlickerBtn::Refresh);
    m_time->onOver = Callback(this, &XwFlickerBtn::Refresh);
    Refresh();
}
void XwFlickerBtn::Refresh() {
    const double left = XwFlickerData::Instance->GetLeft();
    if (left > 0) m_time->SetLeft(left);
    ShowButton(left > 0);
}
RED_POINT(FlickerBtn) { return std::ranges::count(Event().accpay, int(REACHED)) > 0; }
void XwFlickerBtn::OnClick() { XwFlickerWin::Create(); }

// ---- The window

bool XwFlickerWin::Create() {
    return XwFlickerData::Instance->GetLeft() > 0 && !Event().accpay.empty() &&
           XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_FLICKER, Make("Windows/XwFlickerWin"));
}

void XwFlickerWin::Created() {
    OnReply(AccPaGetEventSC::MESSAGE, &XwFlickerWin::ShowAgain);
    OnReply(AccPayGetAwardSC::MESSAGE, &XwFlickerWin::OnClaimed);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &XwFlickerWin::OnNewCreatures);
    m_time->SetLeft(XwFlickerData::Instance->GetLeft());
    m_time->onOver = Callback<>(this, [this] { Close(); });
    m_tabs->Fill<XwFlickerTypeBtn>("Shop/AmountTab", Event().accpayNeedMoney, [](auto& tab, int amount, int step) {
        tab.m_step = step;
        tab.GetObject().template GetBelow<KitLabel>()->SetText(
            Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(amount)));
    });
    SetActive(m_tabs, Event().accpay.size() > 1);
    ShowBanner();
    Show(int(Event().accpay.size()) - 1);
}

void XwFlickerWin::OnTab(Object& tab) {
    if (const int step = tab.Get<XwFlickerTypeBtn>()->m_step; step != m_step) Show(step);
}

void XwFlickerWin::Show(int step) {
    m_step = step;
    for (const auto& tab : m_tabs->GetObject().GetAllBelow<XwFlickerTypeBtn>(true)) {
        if (tab->m_step == step) tab->Get<KitToggle>()->SetStartsOn(true);
        SetActive(tab->GetObject().Find("RedPoint"), At(Event().accpay, tab->m_step) == REACHED);
    }
    const int need = At(Event().accpayNeedMoney, step), state = At(Event().accpay, step);
    Gift gift{.title = Text("PAID_GIFT_STEP", XwStringUtils::GetRealCurrencyVal(need)),
              .note = Text("PAID_GIFT_DONE", XwStringUtils::GetRealCurrencyVal(Event().accpayMoney))};
    if (size_t(step) < Event().dropList.size()) gift.items = Event().dropList[size_t(step)].rewardItems;
    if (state == TOO_LITTLE) {
        gift.isLink = true;
        gift.button = Text("PROMPTLY_PAY", XwStringUtils::GetRealCurrencyVal(need - Event().accpayMoney));
        gift.onClick = Callback<>(this, [this] {
            XwMoney::GoToShopDiamond();
            Close();
        });
    } else {
        gift.state = state == REACHED ? enBtnState::CanGet : enBtnState::HaveGet;
        gift.onClick = Callback<>(this, [step] { HttpMgr::HttpCmdWaitingRequest(AccPayGetAwardCS{.index = step}); });
    }
    m_gift->Show(gift);
}

void XwFlickerWin::OnClaimed() {
    if (size_t(m_step) < Event().accpay.size()) Event().accpay[size_t(m_step)] = TAKEN;
    ShowAgain();
}
void XwFlickerWin::ShowAgain() {
    if (Event().accpay.empty()) return Close();  // the event was ended early
    Show(m_step);
}

void XwFlickerWin::OnNewCreatures(const GetCardsSC& reply) {
    if (!GetObject().IsActive() || !reply.isAdd) return;
    for (const Card& card : reply.cards)
        if (const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId))
            XwGetCharacterWindow::Create(card, species->m_name, {});
}

// The banner of a new event is downloaded once and stored. Nothing may be stored from a friend's server.
void XwFlickerWin::ShowBanner() {
    const std::string& name = Event().icon;
    XwUISystem::SetAbTxture(m_banner, name);
    if (name.empty() || !XwUserAccount::friendsServer.empty() || XwFileUtils::IsTextureFileExist(name)) return;
    Transfer::Download(XwPlatformDataMgr::m_platformInfo.m_domain + "/res/upload/" + name + ".png",
                       "/AssetBundles/Textures/" + name, [banner = m_banner, name](Transfer& t) {
                           if (!t.HasFailed()) XwUISystem::SetAbTxture(banner, name);
                       });
}
