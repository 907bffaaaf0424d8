#include "XwUIVIPActivityPopup.h"

#include <map>

#include "ActivityAward.h"
#include "WindowKit.h"
#include "XwActivityLoopChargingPanel.h"
#include "XwGift.h"
#include "XwGlobalConst.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPages.h"
#include "XwPlayer.h"
#include "XwSdkMgr.h"
#include "XwSetRedPoint.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwUIVIPActivityPopup)
XW_COMPONENT(UIActivityBtn)

namespace {

using Data = XwLocalActivityDataMgr;

// The types of activities that the window shows, and their pictures.
constexpr struct {
    int type;
    const char* icon;
} KINDS[] = {{Data::E_TOTAL_RECHARGE, "hud_rank_coin"},
             {Data::E_SINGLE_RECHARGE, "hud_gift_bag"},
             {Data::E_LOOP_CHARGING, "hud_wheel"},
             {Data::E_RECHARGE_SCORE_EXCHANGE, "hud_dew_shop"},
             {Data::E_VIP_CENTRE, "hud_regular_gift"}};

const char* IconOf(const Activity& activity) {
    for (const auto& kind : KINDS)
        if (kind.type == activity.activityType) return kind.icon;
    return nullptr;
}
template <class T>
T At(const rec::List<T>& list, int i) {
    return size_t(i) < list.size() ? list[size_t(i)] : T();
}
double PriceOf(const Activity& activity, int i) { return XwUtils::ParseInt(At(activity.requireText, i)); }

// Sorted by the VIP level that unlocks them.
std::vector<const Activity*> GetActivities() {
    std::vector<const Activity*> activities = Data::Instance->GetVIPAllActivityData();
    std::erase_if(activities, [](const Activity* activity) { return !IconOf(*activity); });
    std::ranges::stable_sort(activities, {}, [](const Activity* activity) { return int(activity->unlockVipLevel); });
    return activities;
}

}  // namespace

bool XwUIVIPActivityPopup::IsLocked(const Activity& activity) {
    return XwPlayer::Instance->GetVipLv() < activity.unlockVipLevel;
}
bool XwUIVIPActivityPopup::RedPointShowState(const Activity& activity) {
    const auto state = Data::Instance->GetActivityState(activity.activityId);
    return state && !IsLocked(activity) && ActivityAward::CanClaimAny(activity, *state);
}

static bool HasReward(bool forPoints) {
    return std::ranges::any_of(GetActivities(), [=](const Activity* activity) {
        return ActivityAward::IsPoints(activity->activityType) == forPoints &&
               XwUIVIPActivityPopup::RedPointShowState(*activity);
    });
}
RED_POINT(VIPCentreBtn) { return HasReward(false); }
RED_POINT_UNTIL_SEEN(VIPCentreBtn) { return HasReward(true); }  // the player may be saving the points

// ---- The window

void XwUIVIPActivityPopup::F_Create(int activityId) {
    const auto activities = GetActivities();
    if (activities.empty()) return XwPopupWindow::ShowPopupWindow(Text("VIP_Activity_NONE"));
    const Ref<Object> made = Make("Windows/UIVIPActivityPopup");
    if (!made) return;
    XwUIVIPActivityPopup& window = *made->Get<XwUIVIPActivityPopup>();
    window.m_shown = activityId ? activityId : int(activities[0]->activityId);
    window.ShowTabs();
    window.ShowIfLocked();
}

void XwUIVIPActivityPopup::Created() {
    OnReply(UpdateActivityStateSC::MESSAGE, &XwUIVIPActivityPopup::ShowTabs);
    OnReply(GetActivityStateSC::MESSAGE, &XwUIVIPActivityPopup::ShowTabs);
    for (const int claimed : {GetActivityAwardCS::MESSAGE, ReceiveVipGiftCS::MESSAGE})
        OnReply(claimed, [] { HttpMgr::HttpCmdWaitingRequest(GetActivityStateCS{}); });
}
void XwUIVIPActivityPopup::ShowIfLocked() const {
    const auto activity = Data::Instance->GetActivity(m_shown);
    if (activity && IsLocked(*activity)) XwPopupWindow::ShowPopupWindow(Text("SHOP_VIP_LOW"));
}

void UIActivityBtn::Show(const Activity& activity) {
    const bool isLocked = XwUIVIPActivityPopup::IsLocked(activity);
    m_activityId = activity.activityId;
    m_Name->SetText(activity.activityName);
    m_Icon->SetSpriteName(IconOf(activity));
    SetActive(m_LockObj, isLocked);
    m_LockLabel->SetText(Text("VIP_LV", activity.unlockVipLevel));
    SetActive(m_redPoint, XwUIVIPActivityPopup::RedPointShowState(activity));
}

void XwUIVIPActivityPopup::ShowTabs() {
    m_BtnGrid->Fill<UIActivityBtn>("Shop/GuestTab", GetActivities(), [&](UIActivityBtn& tab, const Activity* activity) {
        tab.Show(*activity);
        if (tab.m_activityId == m_shown) tab.m_toggle->SetStartsOn(true);
    });
    ShowActivity();
}

void XwUIVIPActivityPopup::OnTab(Object& tab) {
    m_shown = tab.Get<UIActivityBtn>()->m_activityId;
    ShowActivity();
    ShowIfLocked();
}

void XwUIVIPActivityPopup::ShowActivity() {
    const auto activity = Data::Instance->GetActivity(m_shown);
    const auto state = Data::Instance->GetActivityState(m_shown);
    const bool isOpen = activity && state && !IsLocked(*activity),
               hasBags = isOpen && activity->activityType == Data::E_VIP_CENTRE,
               hasRounds = isOpen && activity->activityType == Data::E_LOOP_CHARGING;
    SetActive(m_rewards, isOpen && !hasBags && !hasRounds);
    SetActive(m_rounds, hasRounds);
    SetActive(m_gifts, hasBags);
    SetActive(m_ActivityTime, isOpen);
    if (!isOpen) return;
    m_ActivityTime->SetText(Text("ACTIVITY_TIME", activity->activityStartDate + " -- " + activity->activityEndDate));
    if (hasRounds) m_rounds->Show(*activity, *state);
    else if (hasBags) ShowBags(*activity, *state);
    else ShowRewards(*activity, *state);
}

void XwUIVIPActivityPopup::ShowRewards(const Activity& activity, const ActivityState& state) {
    const int type = activity.activityType;
    XwUISystem::SetAbTxture(m_AD, activity.activityIcon);
    const bool isPoints = type == Data::E_RECHARGE_SCORE_EXCHANGE;
    m_HaveTotal->SetText(
        isPoints ? Text("ACTIVE_CAN_USE_JIFEN") + std::to_string(state.ext) + "  " + activity.activityIntro : "");
    m_ItemGrid->Fill<XwGift>("Shop/GiftRow", activity.rewardDrops, [&](XwGift& row, const DropItems& drop, int i) {
        const int need = At(activity.rewardRequire, i), limit = At(state.awardTimesLimit, i);
        const ActivityAward award(activity, state, i);
        const bool isOver = award.offer == ActivityAward::NO_TIMES;
        Gift gift{.note = Text("TASK_PROGRESS", limit - At(state.hasaAwardTimes, i), limit),
                  .items = drop.rewardItems,
                  .state = award.IsOpen()                                  ? enBtnState::CanGet
                           : award.offer == ActivityAward::TAKEN || isOver ? enBtnState::HaveGet
                                                                           : enBtnState::DontGet,
                  .button = isOver                                    ? Text("ACTIVE_TITLE_READY_DUIHUAN")
                            : type == Data::E_RECHARGE_SCORE_EXCHANGE ? Text("ACTIVITY_EXCHANGE")
                                                                      : ""};
        switch (type) {
            case Data::E_SINGLE_RECHARGE:
                gift.title = Text("ACTIVITY_PAID_AT_ONCE", XwStringUtils::GetRealCurrencyVal(PriceOf(activity, i)));
                break;
            case Data::E_RECHARGE_SCORE_EXCHANGE: gift.title = Text("ACTIVE_JIFEN_REWARD", need); break;
            case Data::E_TOTAL_RECHARGE:
                gift.title = Text("VIP_Activity_PAID", need);
                gift.note = Text("TASK_PROGRESS", state.progress, need);
                break;
        }
        gift.onClick = Callback<>(this, [id = int(activity.activityId), place = i + 1] {
            HttpMgr::HttpCmdWaitingRequest(GetActivityAwardCS{.activityId = id, .awardIndex = place});
        });
        row.Show(gift);
    });
}

// Shows a bag for each VIP level up to the player's own, and that of the next level.
void XwUIVIPActivityPopup::ShowBags(const Activity& activity, const ActivityState& state) {
    std::map<int, int> bags;  // indices by VIP level
    const auto levels = SplitText(state.other, "_");
    for (size_t i = 0; i < std::min(activity.rewardDrops.size(), levels.size()); ++i)
        bags.emplace(XwUtils::ParseInt(levels[i]), int(i));
    auto end = bags.find(XwPlayer::Instance->GetVipLv());
    for (int i = 0; i < 2 && end != bags.end(); ++i) ++end;
    const std::vector<std::pair<int, int>> shown(bags.begin(), end);
    m_bags->Fill<XwGift>("Shop/GiftCard", shown, [&](XwGift& card, const std::pair<int, int>& bag) {
        const auto [level, place] = bag;
        const std::string name = Text("VIP_Activity_PACK", level);
        const int price = int(PriceOf(activity, place)), goods = At(activity.rewardRequire, place);
        Gift gift{.title = name,
                  .items = activity.rewardDrops[size_t(place)].rewardItems,
                  .state = enBtnState(std::clamp(int(At(state.awardState, place)), 0, 2))};
        if (gift.state == enBtnState::DontGet) {
            gift.isLink = true;
            gift.button = Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(price));
            gift.onClick = Callback<>(this, [=] {
                if (XwPlayer::Instance->GetVipLv() < level) XwPopupWindow::ShowPopupWindow(Text("SHOP_VIP_LOW"));
                else XwSdkMgr::GetOrderId(goods, price, name, false);
            });
        } else
            gift.onClick = Callback<>(
                this, [index = place + 1] { HttpMgr::HttpCmdWaitingRequest(ReceiveVipGiftCS{.index = index}); });
        card.Show(gift);
    });
}

void XwUIVIPActivityPopup::GoToMall() {
    CloseWindow();
    XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_SHOP);
}
void XwUIVIPActivityPopup::CloseWindow() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_REGULARS) { XwUIVIPActivityPopup::F_Create(); }
