#include "XwActivityIngMgr.h"

#include "OpeningHours.h"
#include "ProtocolId.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwActivityLoopChargingPanel.h"
#include "XwEntryWindow.h"
#include "XwFunctionOpen.h"
#include "XwGetCharacterWindow.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMoney.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwServerTime.h"
#include "XwShop.h"
#include "XwSingleton.h"
#include "XwStringUtils.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIVIPActivityPopup.h"
#include "XwUtils.h"
#include "creature.h"

static const Singletons::ResetAtLogin s_reset(XwActivityIngMgr::isOpenToContinuLogin);

XW_COMPONENT(XwActivityIngMgr)
XW_COMPONENT(XwActivityIngList)
XW_COMPONENT(XwActivityIngGet)

using enum ActivityType;

namespace {

constexpr int DAILY_LIST = 1;  // for all activities except those of class 0

XwLocalActivityDataMgr& Data() { return *XwLocalActivityDataMgr::Instance; }
int PartOf(const std::string& text, size_t part, const char* separator, int otherwise) {
    const auto parts = SplitText(text, separator);
    return part < parts.size() ? XwUtils::ParseInt(parts[part]) : otherwise;
}
std::string TextAt(const rec::List<std::string>& texts, int index) {
    return index < int(texts.size()) ? texts[size_t(index)] : std::string();
}
int RequiredAt(const Activity& activity, int index) {
    return index < int(activity.rewardRequire.size()) ? activity.rewardRequire[size_t(index)] : 0;
}

// Returns the cost of an exchange, which is stored as "ITEM_COUNT;ITEM_COUNT": "100200001_3;100000001_50". Other
// servers write "100200001_3;1" if it is a single item.
std::vector<ItemMsg> CostOf(const Activity& activity, int index) {
    std::vector<ItemMsg> cost;
    if (activity.activityType != E_BARTER) return cost;
    for (const std::string& part : SplitText(TextAt(activity.requireStr, index), ";"))
        if (const int count = PartOf(part, 1, "_", 0))
            cost.push_back({.itemId = PartOf(part, 0, "_", 0), .itemCount = count});
    return cost;
}

// ---- Conditions of rewards

enum RankedBy { ARENA = 1, POWER, HANDBOOK };  // activitySpeArgs of an E_RANKING

// Text keys for a ranking: the player's score, a reward for one rank, and one for a range of ranks.
struct Ranking {
    const char *score, *place, *places;
};
Ranking RankingOf(const Activity& activity) {
    if (activity.activitySpeArgs == ARENA) return {"ACTIVITY_ARENA", "ACTIVITY_ARENA_PLACE", "ACTIVITY_ARENA_PLACES"};
    if (activity.activitySpeArgs == HANDBOOK)
        return {"ACTIVITY_HANDBOOK", "ACTIVITY_HANDBOOK_PLACE", "ACTIVITY_HANDBOOK_PLACES"};
    return {"ACTIVITY_POWER", "ACTIVITY_POWER_PLACE", "ACTIVITY_POWER_PLACES"};
}

std::string TipOf(const Activity& activity, int index, int before) {
    const int required = RequiredAt(activity, index);
    switch (activity.activityType) {
        case E_TOTAL_RECHARGE: return Text("ACTIVITY_DEW_PAID", required);
        case E_EVERY_DAY: return Text("ACTIVITY_DAYS_COME", required);
        case E_LEVEL: return Text("ACTIVITY_LEVEL_REACHED", required);
        case E_TOTAL_SPENDING: return Text("ACTIVITY_DEW_SPENT", required);
        case E_SINGLE_RECHARGE:
            return Text("ACTIVITY_PAID_AT_ONCE",
                        XwStringUtils::GetRealCurrencyVal(XwUtils::ParseInt(TextAt(activity.requireText, index))));
        case E_SPENDING: return Text("ACTIVITY_DEW_SPENT_WEEK", required);
        case E_BARTER: return Text("ACTIVITY_BARTER");
        case E_LOOP_CHARGING: return Text("CRYSTAL_REWARD_TITLE", required);
        case E_RANKING: {
            const Ranking ranking = RankingOf(activity);
            return required < 2 ? Text(ranking.place, required) : Text(ranking.places, before + 1, required);
        }
        case E_RECHARGE_SCORE_EXCHANGE:
        case E_SCORE_EXCHANGE_2: return Text("ACTIVE_JIFEN_REWARD", required);
        default: return TextAt(activity.requireText, index);
    }
}
bool IsProgressShown(const Activity& activity) {
    const int kind = activity.activityType;
    return activity.activityClass == XwLocalActivityDataMgr::E_WELFARE || kind == E_TOTAL_RECHARGE ||
           kind == E_TOTAL_SPENDING || kind == E_SPENDING || kind == 21;
}

}  // namespace

// ---- Rows of the lists

void XwActivityIngList::SetActivity(const Activity& activity) {
    m_activityId = activity.activityId;
    m_name->SetText(activity.activityName);
    const std::string& icon = activity.activityCenterFrontIcon;
    m_icon->SetSpriteName(icon.empty() ? "activity_prepose_04" : icon);
    const auto state = Data().GetActivityState(m_activityId);
    SetActive(m_redPoint, state && ActivityAward::CanClaimAny(activity, *state));
}

// ---- Rewards

void XwActivityIngGet::SetActivity(const Activity& activity) {
    m_activity = {.activityId = activity.activityId, .activityType = activity.activityType};
}

void XwActivityIngGet::SetAward(const Activity& activity, const ActivityState& state, int index, int before) {
    SetActivity(activity);
    m_index = index;
    m_tip->SetText(TipOf(activity, index, before));
    const int required = RequiredAt(activity, index);
    if (IsProgressShown(activity))
        m_limit->SetText(Format(state.progress < required ? "[E0503E]{0}[-]/{1}" : "{0}/{1}",
                                std::min(int(state.progress), required), required));
    m_price = CostOf(activity, index);
    XwCommon::ShowRewards(m_cost, m_price, 0.66f);
    SetActive(m_arrow, !m_price.empty());
    if (!m_price.empty()) {  // the reward goes to the right of its cost
        const Vec3 place = m_cost->GetObject().GetLocalPosition();
        const float width = m_cost->GetCell().x * float(m_price.size());
        m_arrow->SetLocalPosition(place + Vec3{width - 16, 0, 0});
        m_rewards->GetObject().SetLocalPosition(place + Vec3{width + 52, 0, 0});
    }
    if (index < int(activity.rewardDrops.size()))
        XwCommon::ShowRewards(m_rewards, activity.rewardDrops[size_t(index)].rewardItems, 0.66f);
    ShowOffer({activity, state, index});
}

void XwActivityIngGet::SetMeal(const Activity& activity, const ActivityState& state, int meal) {
    const std::string times[] = {activity.timeInDay_1, activity.timeInDay_2, activity.timeInDay_3};
    SetActivity(activity);
    m_tip->SetText(Text("ACTIVE_TILI_EAT" + std::to_string(meal)));
    m_limit->SetText(times[meal]);
    XwCommon::CreateRewardItem(activity.activitySpeArgs, m_rewards, 0.66f);
    ActivityAward award(activity, state, meal);
    const DateTime now = XwServerTime::GetServerDateTime();
    if (award.offer == ActivityAward::NOT_YET && now.Hour() * 60 + now.Minute() >= OpeningHours(times[meal]).to) {
        award.offer = ActivityAward::MISSED;
        award.refusal = "ACTIVE_MEAL_MISSED";
    }
    ShowOffer(award);
}

void XwActivityIngGet::SetDrop(const Activity& activity, const ActivityState& state) {
    SetActivity(activity);
    const int kind = activity.activityType;
    const bool forMembers = kind == E_MONTH_CARD || kind == E_GUEST_CARD;
    if (forMembers) m_tip->SetText(Text(kind == E_MONTH_CARD ? "ACTIVITY_CARD_GIFT" : "ACTIVITY_VIP_CARD_GIFT"));
    XwCommon::CreateRewardItem(activity.activitySpeArgs, m_rewards, 0.66f);
    ActivityAward award(activity, state, 0);
    if (award.offer == ActivityAward::NOT_YET) {
        award.refusal = "ACTIVITY_NOT_FULFILLED";
        if (forMembers) award.offer = ActivityAward::NEEDS_MONTH_CARD;
    }
    ShowOffer(award);
}

static const char* GetLabel(ActivityAward::Offer offer, bool isBarter) {
    switch (offer) {
        case ActivityAward::EXCHANGE:
        case ActivityAward::TOO_FEW: return "ACTIVITY_EXCHANGE";
        case ActivityAward::NO_TIMES: return "ACTIVE_TITLE_READY_DUIHUAN";
        case ActivityAward::TAKEN: return isBarter ? "ACTIVE_TITLE_READY_DUIHUAN" : "HAD_RECEIVED";
        case ActivityAward::NOT_YET: return "NO_REACH";
        case ActivityAward::NOT_BOUGHT: return "ACTIVITY_FUND_FIRST";
        case ActivityAward::MISSED: return "ACTIVE_MISSED";
        case ActivityAward::NEEDS_MONTH_CARD: return "ACTIVITY_GET_CARD";
        default: return "TAKE_IT";
    }
}

void XwActivityIngGet::ShowOffer(const ActivityAward& award) {
    m_offer = award.offer;
    m_refusal = award.refusal;
    const bool isBarter = m_activity.activityType == E_BARTER;
    SetActive(m_button, award.offer != ActivityAward::ONLY_SHOWN);
    XwCommon::SetButtonState(m_button,
                             award.IsOpen()                                   ? XwCommon::BTN_STATE_CONFIRM
                             : award.offer == ActivityAward::NEEDS_MONTH_CARD ? XwCommon::BTN_STATE_CANCEL
                                                                              : XwCommon::BTN_STATE_GRAY,
                             Text(GetLabel(award.offer, isBarter)), award.IsOpen() && !isBarter);
    SetActive(m_times, award.most > 0);
    m_times->SetText(Text("ACTIVITY_TIMES_LEFT", award.left, award.most));
}

void XwActivityIngGet::OnClickGetRewardButton() {
    if (m_offer == ActivityAward::TAKE) return Send();
    if (m_offer == ActivityAward::NEEDS_MONTH_CARD) return XwShop::Open(XwShop::MONTH_CARDS);
    if (m_offer != ActivityAward::EXCHANGE) return XwPopupWindow::ShowPopupWindow(Text(m_refusal));
    for (const ItemMsg& cost : m_price)
        if (!XwMoney::OpenRecharge(cost.itemId, cost.itemCount)) return;
    if (Settings::GetInt(XwPerferKeys::IsCheckNo)) return Send();
    XwQueryWindow::ShowQueryWindow(
        Text("TIP"), Text("ACTIVITY_EXCHANGE_TIP"), Text("CONFIRM"), Text("CANCEL"), Text("NEXT_TIME_NO_MORE"),
        [activity = m_activity, index = m_index, price = m_price] {
            const auto now = Data().GetActivity(activity.activityId);
            const auto isEnough = [](const ItemMsg& cost, const ItemMsg& agreed) {
                return cost.itemId == agreed.itemId && cost.itemCount <= agreed.itemCount;
            };
            if (now && std::ranges::equal(CostOf(*now, index), price, isEnough)) ActivityAward::Ask(activity, index);
            else XwPopupWindow::ShowPopupWindow(Text("SHOP_CHANGED"));
        },
        {}, [](bool never) { Settings::SetInt(XwPerferKeys::IsCheckNo, never); }, true, false);
}

void XwActivityIngGet::Send() { ActivityAward::Ask(m_activity, m_index); }

// ---- The window

void XwActivityIngMgr::OpenActityToContinuLogin() {
    isOpenToContinuLogin = true;
    XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_ACTIVITYING);
}

void XwActivityIngMgr::Created() {
    using enum ProtocolId;
    OnReply(GetActivityListSC::MESSAGE, &XwActivityIngMgr::OnActivities);
    OnReply(GetActivityStateSC::MESSAGE, &XwActivityIngMgr::Refresh);
    OnReply(GetActivityAwardCS::MESSAGE, &XwActivityIngMgr::AskStates);
    OnReply(IntegrationExchangeSC::MESSAGE, &XwActivityIngMgr::AskStates);
    OnReply(&XwActivityIngMgr::OnFundBought);
    OnReply(E_GET_CHARACTER_LIST_1401, &XwActivityIngMgr::OnNewCreatures);
    Messenger::AddListener(XwMacro::E_ACTIVE_UPDATE_STATE, this, &XwActivityIngMgr::OnUpdate);
    AskStates();
}

void XwActivityIngMgr::AskStates() { HttpMgr::HttpCmdWaitingRequest(GetActivityStateCS{}); }

void XwActivityIngMgr::OnActivities() {  // the list of activities has changed
    m_isListed = false;
    AskStates();
}

void XwActivityIngMgr::Refresh() {
    if (!m_isListed || !Data().GetActivity(m_shown)) return SetActivityList();
    SetActivityRedPoint();
    SetActivityShow();
}
void XwActivityIngMgr::OnUpdate(int kind) {
    SetActivityRedPoint();
    if (kind == E_SPENDING) SetActivityShow();
}

// The next states from the server may be older than the purchase, so it is recorded here, too.
void XwActivityIngMgr::OnFundBought(const ActivityExtActionCS& bought) {
    for (ActivityState& state : Data().m_activityStateDatas.activityState)
        if (state.activityId == bought.activityId) state.ext = 1;
    Refresh();
}

void XwActivityIngMgr::OnNewCreatures(const GetCardsSC& reply) {
    if (!GetObject().IsActive() || !reply.isAdd) return;
    for (const Card& card : reply.cards) XwGetCharacterWindow::Create(card, "", {});
}

void XwActivityIngMgr::SetActivityList() {
    const auto& states = Data().m_activityStateDatas.activityState;
    std::vector<Activity> lists[2];
    if (std::ranges::any_of(states, &ActivityState::isOpen))
        for (const Activity& activity : Data().m_activityListData.activityList)
            lists[activity.activityClass ? DAILY_LIST : 0].push_back(activity);
    for (size_t i = 0; i < 2; ++i)
        m_lists[i]->Fill<XwActivityIngList>("Windows/XwActivityIngList", lists[i],
                                            [](auto& row, const Activity& activity) { row.SetActivity(activity); });
    m_isListed = true;
    const auto daily =
        std::ranges::find(lists[DAILY_LIST], int(E_EVERY_DAY), [](auto& a) { return int(a.activityType); });
    const bool toDaily = isOpenToContinuLogin && daily != lists[DAILY_LIST].end();
    isOpenToContinuLogin = false;
    if (toDaily) m_shown = daily->activityId;
    const Activity* shown = nullptr;  // stays the same if it is still in a list
    for (const auto& list : lists)
        if (const auto same = FindRow(list, &Activity::activityId, m_shown)) shown = &*same;
    for (const auto& list : lists)
        if (!shown && !list.empty()) shown = &list[0];
    m_shown = shown ? shown->activityId : 0;
    m_first = shown && !shown->activityClass ? m_shown : lists[0].empty() ? 0 : lists[0][0].activityId;
    SelectTab(!shown || shown->activityClass || m_tabs[DAILY_LIST]->GetValue());  // or if this tab is already open
    SetActivityRedPoint();
}

void XwActivityIngMgr::SetActivityRedPoint() {
    bool waits[2] = {};
    for (size_t i = 0; i < 2; ++i) {
        for (const auto& row : m_lists[i]->GetObject().GetAllBelow<XwActivityIngList>(true)) {
            const auto activity = Data().GetActivity(row->m_activityId);
            const auto state = Data().GetActivityState(row->m_activityId);
            const bool waitsHere = activity && state && ActivityAward::CanClaimAny(*activity, *state);
            SetActive(row->m_redPoint, waitsHere);
            waits[i] |= waitsHere;
        }
        SetActive(m_tabPoints[i], waits[i]);
    }
}

void XwActivityIngMgr::SelectTab(bool second) {
    m_tabs[second]->SetValue(true);
    for (size_t i = 0; i < m_panels.size(); ++i) SetActive(m_panels[i], i == size_t(second));
    SetActivityShow();
}
void XwActivityIngMgr::OnClickTab(int second) {
    const int before = m_shown;
    if (!second) m_shown = m_first;  // the second tab keeps the page until the player selects an activity there
    SelectTab(second);
    if (m_shown != before) m_scroll->ResetPosition();
}
void XwActivityIngMgr::OnClickActivityList(Object& row) {
    m_shown = row.GetAbove<XwActivityIngList>()->m_activityId;
    const auto activity = Data().GetActivity(m_shown);
    if (activity && !activity->activityClass) m_first = m_shown;
    SetActivityShow();
    m_scroll->ResetPosition();
}

// ---- The page

void XwActivityIngMgr::SetActivityShow() {
    for (const auto& list : m_lists)
        for (const auto& row : list->GetObject().GetAllBelow<XwActivityIngList>(true))
            row->m_toggle->SetValue(row->m_activityId == m_shown);
    Destroy(m_loopCharging);
    const auto activity = Data().GetActivity(m_shown);
    const auto known = Data().GetActivityState(m_shown);
    const bool isLoop = activity && activity->activityType == E_LOOP_CHARGING && !activity->activityClass;
    SetActive(m_page, activity && !isLoop);
    SetActive(m_nothing, !activity);
    if (!activity) return;
    if (isLoop) {
        if (const auto panel = XwActivityLoopChargingPanel::Create()) m_loopCharging = &panel->GetObject();
        return;
    }
    XwUISystem::SetAbTxture(m_banner, activity->activityIcon);
    m_name->SetText(activity->activityName);  // the page may belong to the other tab
    m_time->SetText(ActivityAward::GetTimesText(*activity));
    m_intro->SetText(activity->activityIntro);
    const ActivityState state = known ? *known : ActivityState{.activityId = m_shown};
    const bool leadsOn = ActivityAward::GetPageStyle(activity->activityType) == ActivityAward::LINK;
    SetActive(m_goTo, leadsOn);
    SetActive(m_scroll, !leadsOn);
    ShowHeader(*activity, state);
    ShowRows(*activity, state);
}

void XwActivityIngMgr::ShowRows(const Activity& activity, const ActivityState& state) {
    constexpr const char* ROW = "Windows/XwActivityIngGet";
    std::vector<ActivityAward::Step> rows;
    const auto style = ActivityAward::GetPageStyle(activity.activityType);
    const bool isMeals = activity.activityType == E_MEALS;
    if (style == ActivityAward::SINGLE && !isMeals) rows = {{0, 0}};
    else if (isMeals || (style == ActivityAward::LIST && Data().GetActivityState(activity.activityId)))
        rows = ActivityAward::GetSteps(activity, state);
    m_rows->Fill<XwActivityIngGet>(ROW, rows, [&](XwActivityIngGet& row, const ActivityAward::Step& step) {
        if (isMeals) return row.SetMeal(activity, state, step.index);
        if (style == ActivityAward::SINGLE) return row.SetDrop(activity, state);
        row.SetAward(activity, state, step.index, step.before);
    });
}

void XwActivityIngMgr::ShowHeader(const Activity& activity, const ActivityState& state) {
    const int kind = activity.activityType;
    const bool isRanking = kind == E_RANKING, isPoints = ActivityAward::IsPoints(kind),
               isFund = ActivityAward::IsFund(kind);
    SetActive(m_header, isRanking || isPoints || isFund);
    SetActive(m_intro, !isRanking && !isPoints && !isFund);
    SetActive(m_rank, isRanking);
    m_rank->SetGray(!XwFunctionOpen::IsLevelReached(XwFunctionOpen::E_System_RankList));
    SetActive(m_buy, isFund && !state.ext);
    SetActive(m_bought, isFund && state.ext);
    m_buy->GetBelow<KitLabel>(true)->SetText(ActivityAward::GetPriceText(activity));
    m_place->SetText(isPoints ? activity.activityIntro : "");
    if (isPoints) m_score->SetText(Text("ACTIVE_CAN_USE_JIFEN") + std::to_string(state.ext));
    if (isFund) m_score->SetText(activity.activityIntro);
    if (!isRanking) return;
    const auto parts = SplitText(state.other, "_");
    const Ranking ranking = RankingOf(activity);
    std::string score = Text(ranking.score);
    if (activity.activitySpeArgs != ARENA && activity.activitySpeArgs != HANDBOOK)
        score += ": " + std::to_string(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE));
    else if (parts.size() > 1) score += ": " + parts[1];
    m_score->SetText(score);
    m_place->SetText(Text("ACTIVITY_MY_PLACE") + (parts.empty() ? "" : parts[0]));
}

// ---- Links to other windows

void XwActivityIngMgr::OnClickGoTo() {
    XwUISystem& ui = *XwUISystem::Instance;
    const auto activity = Data().GetActivity(m_shown);
    if (!activity) return;
    const int kind = activity->activityType;
    if (kind == E_VIP_CENTRE) return XwUIVIPActivityPopup::F_Create(m_shown);
    ui.DelUI(XwGlobalConst::UI_NAME_ACTIVITYING);
    // Scroll to the card with the bonus. By default, the window scrolls to one where something can be collected.
    if (kind != E_TO_THE_SHOP && kind != E_VIP_GIFT) {
        XwEntryWindow::F_PanelMoveTo(kind == E_MORE_FROM_MASTERS ? enEnterWinStyle::SDTH : enEnterWinStyle::XLJ);
        return ui.ShowUI("XwEnterWinPVE");
    }
    XwMoney::GoToShopDiamond();
    if (kind == E_VIP_GIFT && ui.IsOpen(XwGlobalConst::UI_NAME_SHOP)) XwShop::Open(XwShop::VIP);
}
void XwActivityIngMgr::OnClickBuyJiJin() {
    if (const auto fund = Data().GetActivity(m_shown))
        XwSdkMgr::GetOrderId(fund->goodsId, fund->goodsPrice, fund->goodsName, false);
}
void XwActivityIngMgr::OnClickRankBtn() { XwUISystem::Instance->ShowUI("XwArenaChart"); }

UI_ROUTE(OPENUI_ACTIVITY_HAPPLY) { XwUISystem::Instance->ShowUI("XwActivityIng"); }
