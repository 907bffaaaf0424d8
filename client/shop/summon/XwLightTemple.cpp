#include "XwLightTemple.h"

#include "Engine.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwFileUtils.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwLightTempleMgr.h"
#include "XwPages.h"
#include "XwPlayer.h"
#include "XwShowBoxReward.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "summon_hall.h"

XW_COMPONENT(XwLightTemple)
XW_COMPONENT(XwSummonHalf)
XW_COMPONENT(XwSummonButton)

using Style = LotteryResultStyle;
using Mgr = XwLightTempleMgr;

static Mgr& Summons() { return XwUISystem::Mgr<Mgr>(); }

// ---- A button

void XwSummonButton::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwSummonButton::Show);
    Show();
}
void XwSummonButton::Show() {
    const Mgr::Price price = Summons().GetPrice(Style(style));
    m_name->SetText(Text(Mgr::IsTen(style) ? "SUMMON_TEN_TIMES" : "SUMMON_ONCE"));
    XwCommon::ShowItem(m_icon, price.itemId);
    SetActive(m_icon, !price.isFree);
    m_price->SetText(price.isFree ? Text("SUMMON_FREE") : std::to_string(price.count));
    SetActive(m_redPoint, price.isFree);
    Get<KitButton>()->SetNormalSprite(price.isFree ? "btn_green" : "btn_gold");
    for (const auto& label : {m_name, m_price}) {
        label->SetColor(price.isFree ? Color() : Color::Rgb(0x4A2E10));
        label->SetEffect(price.isFree ? KitLabel::Outline : KitLabel::None, Color::Rgb(0x2F6B2A), {2, 2});
    }
}
// Clicks right after a result was closed are ignored: the player hasn't had time to read the price.
void XwSummonButton::OnSummon() {
    constexpr float MIN_READING_TIME = 0.8f;
    if (Time::Real() - Summons().m_lastClosed > MIN_READING_TIME) Summons().Summon(Style(style));
}

// ---- A half

static void ShowVisit(XwUIItemBaseSlot& slot, const ShowItemListModel& shown) {
    if (const std::string visit = Mgr::GetVisit(shown); !visit.empty()) slot.SetAmountLabelText(visit);
}

void XwSummonHalf::Created() {
    m_buttons[1]->style = style + 1;
    SetActive(m_buttons[1], Mgr::IsOffered(Style(style + 1)));
    OnReply(SummonActivityInfoSC::MESSAGE, &XwSummonHalf::Show);
    Show();
}
std::vector<ShowItemListModel> XwSummonHalf::GetShown() const {
    auto shown = Summons().m_ShowItemListModel;
    std::erase_if(shown, [this](const ShowItemListModel& item) { return item.lotteryType != kind; });
    std::ranges::stable_sort(shown, {}, &ShowItemListModel::order);
    return shown;
}
void XwSummonHalf::Enabled() {
    CancelInvoke(&XwSummonHalf::ShowTime);
    Invoke(&XwSummonHalf::ShowTime, 0.01f, 1);
}

void XwSummonHalf::Show() {
    const auto& data = Summons().m_EggsData;
    const int once = Summons().GetDiscount(Style(style)), ten = Summons().GetDiscount(Style(style + 1));
    const int discount = once < Mgr::FULL_PRICE ? once : ten;
    SetActive(m_discount, discount < Mgr::FULL_PRICE);
    m_discountLabel->SetText(Text("SUMMON_DISCOUNT", float(discount) / 10));
    // Events decorate only the first two bells.
    const std::string picture = kind == 1 ? data.moneyPicture : kind == 2 ? data.goldPicture : "";
    if (!picture.empty() && XwFileUtils::IsTextureFileExist(picture)) m_picture->Load(picture);
    const std::string banner = kind <= 2 && size_t(kind) <= data.banners.size() ? data.banners[size_t(kind) - 1] : "";
    SetActive(m_banner, !banner.empty());
    XwCommon::ShowPortrait(m_banner, banner);
    for (const auto& button : m_buttons) button->Show();
    m_showcase->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", GetShown(),
                                       [](XwUIItemBaseSlot& slot, const ShowItemListModel& item) {
                                           slot.Create(item.itemId);
                                           ShowVisit(slot, item);
                                       });
}
void XwSummonHalf::ShowTime() {
    const int wait = Mgr::GetWait(Style(style));
    m_wait->SetText(wait > 0 ? Text("SUMMON_FREE_IN", XwCountdown::ToClock(wait)) : "");
    m_buttons[0]->Show();
}
void XwSummonHalf::OnShowAll() {
    const auto shown = GetShown();
    std::vector<ItemMsg> all;
    for (const ShowItemListModel& item : shown) all.push_back({.itemId = item.itemId, .itemCount = item.itemCount});
    const auto slots = XwShowBoxReward::ShowOffered(all, GetObject().Find("All")->GetBelow<KitLabel>()->GetText());
    for (size_t i = 0; slots && i < shown.size(); ++i)
        ShowVisit(*slots->GetObject().GetChildren()[i]->GetBelow<XwUIItemBaseSlot>(), shown[i]);
}

// ---- The hall

void XwLightTemple::Created() {
    OnReply(SummonActivityInfoSC::MESSAGE, &XwLightTemple::ShowNotice);
    OnReply(&XwLightTemple::OnTimeLimit);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &XwLightTemple::ShowTabs);
    m_time->onOver = Callback<>(this, [this] { SetActive(m_limited, false); });
    constexpr auto ask = [] {
        HttpMgr::HttpCmdWaitingRequest(SummonActivityInfoCS{});
        HttpMgr::HttpCmdWaitingRequest(SummonTimeLimitInfoCS{});
    };
    OnNextDay(ask);  // the limited offer may begin or end, and other rare guests may come
    ask();
    ShowNotice();
}
void XwLightTemple::Open(Page page) {
    XwUISystem::Instance->ShowUI("XwLightTemple");
    if (const Ref<Object> hall = XwUISystem::Instance->GetUI("XwLightTemple"))
        hall->Get<XwLightTemple>()->m_tabs[page]->SetValue(true);
}

void XwLightTemple::ShowTabs() {  // some servers have only the first bells
    SetActive(m_tabs[ITEMS], Mgr::IsOffered(Style::THING_GOLD_ONE));
    SetActive(m_tabs[VIP], Mgr::IsOffered(Style::SHOW_VIP_ONE) && XwPlayer::Instance->GetVipLv() > 0);
}

// The currency bar shows summon tickets if the player has any and the page BELLS is open, otherwise summon points.
void XwLightTemple::Enabled() {
    ShowTabs();
    const bool hasTickets =
        m_tabs[BELLS]->GetValue() && XwItemDataMgr::GetBackpackItemAmount(XwItem::ID::E_NIUDAN_QUAN) > 0;
    Messenger::Broadcast(hasTickets ? XwMacro::CAST_SHOW_NIUDAN_QUAN : XwMacro::CAST_SHOW_INTEGRAL, true);
}
void XwLightTemple::Disabled() {
    for (const auto& shown : {XwMacro::CAST_SHOW_NIUDAN_QUAN, XwMacro::CAST_SHOW_INTEGRAL})
        Messenger::Broadcast(shown, false);
}

void XwLightTemple::ShowNotice() { m_notice->SetText(Summons().m_EggsData.notice); }
void XwLightTemple::OnTimeLimit(const SummonTimeLimitInfoSC& info) {
    SetActive(m_limited, info.remainTime > 0);
    if (info.remainTime > 0) m_time->SetLeft(info.remainTime);
}
void XwLightTemple::OnRule() { RuleWindow::Create(Text("SUMMON_RULE_TITLE"), Text("SUMMON_RULE")); }

// The bells of one page bring only items, no creatures.
UI_ROUTE(OPENUI_EGG, itemId) {
    const auto& items = Summons().m_ShowItemListModel;
    const bool isThing = !XwItemDataMgr::IsCard(int(itemId)) && FindRow(items, &ShowItemListModel::itemId, int(itemId));
    XwLightTemple::Open(isThing ? XwLightTemple::ITEMS : XwLightTemple::BELLS);
}
UI_ROUTE(OPENUI_EGG_INTEGRAL) { XwLightTemple::Open(XwLightTemple::POINTS); }
UI_ROUTE(OPENUI_EGG_INTEGRALPET) { XwLightTemple::Open(XwLightTemple::CREATURE); }
