#include "XwWeal.h"

#include "WindowKit.h"
#include "XwActivityIngMgr.h"
#include "XwCountdown.h"
#include "XwGift.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwRegnMgr.h"
#include "XwSdkMgr.h"
#include "XwShop.h"
#include "XwShopMgr.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "drop_tables.h"
#include "equipment_tables.h"
#include "payment_orders.h"

XW_COMPONENT(XwWeal)
XW_COMPONENT(XwWealTab)

using enum ActivityType;

namespace {

enum Privilege { TO_BUY, BOUGHT, TAKEN };
constexpr int FOR_LIFE = XwShopMgr::MonthCard::FOR_LIFE;
XwUISystem& Ui() { return *XwUISystem::Instance; }
XwLocalActivityDataMgr& Data() { return *XwLocalActivityDataMgr::Instance; }
bool IsMonthCard(const Activity& activity) {
    return activity.activityType == E_MONTH_CARD || activity.activityType == E_GUEST_CARD;
}
std::vector<const Activity*> GetActivities() { return Data().GetActivities(XwLocalActivityDataMgr::E_WELFARE); }
bool HasReward(const Activity& activity) {
    const auto state = Data().GetActivityState(activity.activityId);
    return state && ActivityAward::CanClaimAny(activity, *state);
}

}  // namespace

void XwWeal::CreatWindow() { XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_WEAL, Make("Windows/XwWeal")); }

void XwWeal::Created() {
    OnReply(GetLoginCountSC::MESSAGE, &XwWeal::SetActivityRedPoint);
    OnReply(GetLoginAwardSC::MESSAGE, &XwWeal::SetActivityRedPoint);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &XwWeal::SetActivityRedPoint);
    OnReply(GetActivityStateSC::MESSAGE, &XwWeal::ShowPage);
    for (const int changed :
         {GetActivityAwardCS::MESSAGE, IntegrationExchangeSC::MESSAGE, ActivityExtActionCS::MESSAGE})
        OnReply(changed, &XwWeal::AskStates);
    OnReply(&XwWeal::OnPrivilege);
    OnReply(GetPrivilegeGiftCS::MESSAGE, &XwWeal::OnPrivilegeTaken);
    OnReply(OrderFinishSC::MESSAGE, &XwWeal::AskPrivilege);  // perhaps for the newcomers' bag
    m_actTime->onOver = Callback(this, &XwWeal::OnPrivilegeOver);
    SetWealBtns();
    ShowPage();
    AskStates();
    AskPrivilege();
}
void XwWeal::AskStates() { HttpMgr::HttpCmdWaitingRequest(GetActivityStateCS{}); }
void XwWeal::AskPrivilege() { HttpMgr::HttpCmdRequest(ZqflDisposerInfoCS{}); }

// ---- Tabs: daily sign-in, the newcomers' bag if it is on sale, and the activities. The month cards share one.

void XwWeal::SetWealBtns() {
    struct Tab {
        int id;
        std::string name;
    };
    std::vector<Tab> tabs{{-SIGN_IN, Text("SIGN_IN_TITLE")}};
    if (!m_privilege.activityIntro.empty()) tabs.push_back({-PRIVILEGE, Text("WEAL_NEWCOMER")});
    bool hasCards = false;
    for (const Activity* activity : GetActivities()) {
        if (!IsMonthCard(*activity)) tabs.push_back({activity->activityId, activity->activityName});
        else if (!std::exchange(hasCards, true)) tabs.push_back({-MONTH_CARDS, Text("WEAL_CARDS")});
    }
    m_tabs->Fill<XwWealTab>("Shop/WealTab", tabs, [&](XwWealTab& row, const Tab& tab) {
        row.m_id = tab.id;
        row.m_name->SetText(tab.name);
        if (tab.id == m_shown) row.m_toggle->SetStartsOn(true);
    });
}
void XwWeal::OnTab(Object& tab) {
    m_shown = tab.Get<XwWealTab>()->m_id;
    ShowPage();
    m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition();
}

void XwWeal::SetActivityRedPoint() {
    for (const auto& tab : m_tabs->GetObject().GetAllBelow<XwWealTab>(true)) {
        const auto activity = Data().GetActivity(tab->m_id);
        bool waits = activity && HasReward(*activity);
        if (tab->m_id == -SIGN_IN) waits = XwRegnMgr::CanSignIn();
        if (tab->m_id == -PRIVILEGE) waits = m_privilege.isGetReward == BOUGHT;
        if (tab->m_id == -MONTH_CARDS)
            waits =
                std::ranges::any_of(GetActivities(), [](auto* card) { return IsMonthCard(*card) && HasReward(*card); });
        SetActive(tab->m_redPoint, waits);
    }
}

// ---- The pages

void XwWeal::ShowPage() {
    const auto activity = Data().GetActivity(m_shown);
    const int page = m_shown > 0 ? REWARDS : -m_shown;
    for (int i = 0; i < int(m_pages.size()); ++i) SetActive(m_pages[size_t(i)], i == page);
    if (activity) ShowRewards(*activity);
    if (page == MONTH_CARDS) SetYueCardWindow();
    if (page == PRIVILEGE) SetPrivilegeWindow();
    SetActivityRedPoint();
}

void XwWeal::ShowRewards(const Activity& activity) {
    const auto known = Data().GetActivityState(activity.activityId);
    const ActivityState state = known ? *known : ActivityState{.activityId = activity.activityId};
    const bool isFund = ActivityAward::IsFund(activity.activityType), isMeals = activity.activityType == E_MEALS;
    XwUISystem::SetAbTxture(m_comeTexture, activity.activityIcon);
    m_wearAllTimes->SetText(isMeals ? std::string(activity.activityDateDescription)
                                    : ActivityAward::GetTimesText(activity));
    m_intro->SetText(activity.activityIntro);
    SetActive(m_buyBtn, isFund && !state.ext);
    SetActive(m_hasBuyBtn, isFund && state.ext);
    m_buyBtn->GetBelow<KitLabel>(true)->SetText(ActivityAward::GetPriceText(activity));
    m_rows->Fill<XwActivityIngGet>("Windows/XwActivityIngGet", ActivityAward::GetSteps(activity, state),
                                   [&](XwActivityIngGet& row, const ActivityAward::Step& step) {
                                       if (isMeals) return row.SetMeal(activity, state, step.index);
                                       row.SetAward(activity, state, step.index, step.before);
                                   });
}
void XwWeal::BuyFund() {
    if (const auto fund = Data().GetActivity(m_shown))
        XwSdkMgr::GetOrderId(fund->goodsId, fund->goodsPrice, fund->goodsName, false);
}

void XwWeal::SetYueCardWindow() {
    std::vector<const Activity*> cards = GetActivities();
    std::erase_if(cards, [](const Activity* activity) { return !IsMonthCard(*activity); });
    m_cards->Fill<XwGift>("Shop/MonthCard", cards, [&](XwGift& panel, const Activity* card) {
        const bool isForGuests = card->activityType == E_GUEST_CARD;
        const XwShopMgr& mall = Ui().Mgr<XwShopMgr>();
        const int days = (isForGuests ? mall.m_vipMonthCard : mall.m_monthCard).days;
        const auto state = Data().GetActivityState(card->activityId);
        const auto offer = ActivityAward(*card, state ? *state : ActivityState{}, 0).offer;
        panel.GetObject().Find("Card")->Get<KitSprite>()->SetSpriteName(isForGuests ? "mall_card_2" : "mall_card_1");
        Gift gift{.title = card->activityName,
                  .note = days > FOR_LIFE ? Text("CARD_FOR_LIFE")
                          : days > 0      ? Text("CARD_DAYS_LEFT", days)
                                          : "",
                  .state = offer == ActivityAward::TAKE    ? enBtnState::CanGet
                           : offer == ActivityAward::TAKEN ? enBtnState::HaveGet
                                                           : enBtnState::DontGet};
        if (const auto drop = XwItemDataMgr::GetDropInfo(card->activitySpeArgs))
            for (const auto& item : drop->m_dropInfoList)
                gift.items.push_back({.itemId = item.m_itemId, .itemCount = item.m_amount});
        if (gift.state == enBtnState::DontGet) {
            gift.isLink = true;
            gift.button = Text("ACTIVITY_GET_CARD");
        }
        gift.onClick = Callback<>(this, [id = int(card->activityId), leadsOn = gift.isLink] {
            if (!leadsOn) return HttpMgr::HttpCmdWaitingRequest(GetActivityAwardCS{.activityId = id, .awardIndex = 0});
            XwShop::Open(XwShop::MONTH_CARDS);
        });
        panel.Show(gift);
    });
}

// ---- The newcomers' bag ("privilege"): each player can buy it once, for a limited time

void XwWeal::OnPrivilege(const ZqflDisposerInfoSC& privilege) {
    if (privilege.activityIntro.empty()) return;
    m_privilege = privilege;
    SetActive(m_actTime, privilege.time >= 0);  // negative: no time limit
    m_actTime->SetLeft(double(privilege.time) / 1000);
    SetWealBtns();
    ShowPage();
}

void XwWeal::SetPrivilegeWindow() {
    m_privilegeText->SetText(m_privilege.activityIntro);
    Gift gift{.title = m_privilege.goodsName};
    if (m_privilege.dropItems) gift.items = m_privilege.dropItems->rewardItems;
    if (m_privilege.isGetReward == TO_BUY) {
        gift.isLink = true;
        gift.button = Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(m_privilege.goodsPrice));
        gift.onClick = Callback<>(this, [this] {
            XwSdkMgr::GetOrderId(m_privilege.goodsId, m_privilege.goodsPrice, m_privilege.goodsName, false);
        });
    } else {
        gift.state = m_privilege.isGetReward == BOUGHT ? enBtnState::CanGet : enBtnState::HaveGet;
        gift.onClick = Callback<>(this, [] { HttpMgr::HttpCmdWaitingRequest(GetPrivilegeGiftCS{}); });
    }
    m_privilegeGift->Show(gift);
}

void XwWeal::OnPrivilegeTaken() {
    m_privilege.isGetReward = TAKEN;
    ShowPage();
}
// If the player has bought the bag but not collected it, the server sends it by mail.
void XwWeal::OnPrivilegeOver() {
    HttpMgr::HttpCmdRequest(PrivilegeOverCS{});
    OnPrivilegeTaken();
}

UI_ROUTE(OPENUI_WELFARE) { XwWeal::CreatWindow(); }
