#include "XwEveryPackageWindow.h"

#include "WindowKit.h"
#include "XwComePetShow.h"
#include "XwGift.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwSingleton.h"
#include "XwStringUtils.h"
#include "XwUIWindowMgr.h"

static const Singletons::ResetAtLogin s_reset(XwEveryPackageWindow::m_everyGiftData);

XW_COMPONENT(XwEveryPackageWindow)

namespace {

constexpr XwWindowID ID = XwWindowID::E_WINDOW_ID_EVERYPACKAGE_WINDOW;
constexpr size_t BEST = 4;  // index of the bag whose creature is shown

double Money(int amount) { return XwStringUtils::GetRealCurrencyVal(amount); }

}  // namespace

void XwEveryPackageWindow::Open() {
    m_everyGiftData = true;
    HttpMgr::HttpCmdWaitingRequest(DdGiftPackCS{});
}
void XwEveryPackageWindow::CreateWindow(const DdGiftPackSC& packs) {
    const Ref<Object> window = Make("Windows/XwEveryPackageWindow");
    if (XwUIWindowMgr::CreateWindow(ID, window)) window->GetBelow<XwEveryPackageWindow>(true)->Show(packs);
}
bool XwEveryPackageWindow::IsOpen() { return XwUIWindowMgr::m_self && XwUIWindowMgr::m_self->IsExist(ID); }

void XwEveryPackageWindow::Created() {
    OnReply(&XwEveryPackageWindow::Show);
    OnReply(&XwEveryPackageWindow::OnCollected);
    OnNextDay([] { HttpMgr::HttpCmdWaitingRequest(DdGiftPackCS{}); });
}

void XwEveryPackageWindow::Show(const DdGiftPackSC& packs) {
    m_data = packs;
    m_daysDes->SetText(Text("EVERY_DAYS_COUNTED", packs.rechargeCount));
    m_allCharageDes->SetText(Text("EVERY_PAID_TODAY", Money(packs.tdRechargeNum)));
    m_activityTimeDes->SetText(Text("ACTIVITY_TIME", packs.actTime));
    m_detailDes->SetText(Text("EVERY_EXPLANATION", Money(packs.minAmount)));
    m_pet->InitPetData(packs.packInfo.size() > BEST ? XwGift::FindCreature(packs.packInfo[BEST].award) : SpeciesId());
    ShowBags();
}

void XwEveryPackageWindow::ShowBags() {
    const auto& bags = m_data.packInfo;
    m_bags->Fill<XwGift>("Shop/GiftCard", bags, [&](XwGift& card, const DdPackInfo& bag, int day) {
        const enBtnState state = enBtnState(std::clamp(int(bag.collectState), 0, 2));
        card.Show({.title = Text("SEVEN_DAYS_SHOW", day + 1),
                   .items = bag.award,
                   .state = state,
                   .button = state == enBtnState::DontGet ? GetWaitingText(day) : "",
                   .onClick =
                       Callback<>(this, [day] { HttpMgr::HttpCmdWaitingRequest(DdGiftPackCollectCS{.index = day}); })});
    });
    const auto find = [&](int state) {
        return int(std::ranges::find(bags, state, &DdPackInfo::collectState) - bags.begin());
    };
    const int count = int(bags.size()), ready = find(enBtnState::CanGet), next = find(enBtnState::DontGet);
    const int shown = ready < count ? ready : next < count ? next : 0;
    m_bags->ShowFirst(shown / m_bags->GetPlaces());
}

// Says when a closed bag can be opened.
std::string XwEveryPackageWindow::GetWaitingText(int day) const {
    if (day != m_data.rechargeCount) return Text("NO_REACH");
    const int missing = m_data.minAmount - m_data.tdRechargeNum;
    return missing > 0 ? Text("DISTANCE_COLLECTION", Money(missing)) : Text("WAITING_TOMORROW");
}

void XwEveryPackageWindow::OnCollected(const DdGiftPackCollectSC& reply) {
    if (reply.index < 0 || size_t(reply.index) >= m_data.packInfo.size()) return;
    m_data.packInfo[size_t(reply.index)].collectState = enBtnState::HaveGet;
    ShowBags();
}
void XwEveryPackageWindow::OnRecharge() { XwMoney::GoToShopDiamond(); }
