#include "ActivityAward.h"

#include "HttpMgr.h"
#include "Texts.h"
#include "XwLocalActivityDataMgr.h"
#include "XwStringUtils.h"

using enum ActivityType;

static int At(const rec::List<int32_t>& list, int index) {
    return index >= 0 && index < int(list.size()) ? list[size_t(index)] : 0;
}

ActivityAward::ActivityAward(const Activity& activity, const ActivityState& state, int index) {
    const int kind = activity.activityType, award = state.isOpen ? At(state.awardState, index) : 0;
    const int limit = std::max(0, At(state.awardTimesLimit, index));
    const int rest = limit - std::max(0, At(state.hasaAwardTimes, index));
    constexpr int MAX_SHOWN_LIMIT = 99;  // limits above this aren't shown
    const auto count = [this](int timesLeft, int of) {
        if (of <= MAX_SHOWN_LIMIT) {
            left = std::max(0, timesLeft);
            most = of;
        }
    };
    if (kind == E_RANKING || kind == E_SHOWN_ONLY) offer = ONLY_SHOWN;
    else if (kind == E_SINGLE_RECHARGE) {
        offer = rest <= 0 ? TAKEN : award > 0 ? TAKE : NOT_YET;
        count(rest, limit);
    } else if (IsPoints(kind)) {
        offer = rest <= 0 ? NO_TIMES : state.ext < At(activity.rewardRequire, index) ? TOO_FEW : EXCHANGE;
        count(rest, limit);
    } else if (kind == E_LOOP_CHARGING) {
        offer = award > 0 ? TAKE : NOT_YET;  // `award` is the number of claims left
    } else if (kind == E_MEALS) {
        offer = At(state.hasaAwardTimes, index) ? TAKEN : limit ? TAKE : NOT_YET;
        if (offer == NOT_YET) refusal = "ACTIVE_CANT_GET";
    } else if (kind == E_BARTER) {
        offer = award > 0 ? EXCHANGE : award < 0 ? NO_TIMES : TAKEN;
        count(award, limit);
    } else {
        offer = NOT_YET;
        if (award == AwardState::READY) offer = TAKE;
        else if (award == AwardState::TAKEN) offer = TAKEN;
        else if (award == AwardState::NEEDS_CARD) offer = NEEDS_MONTH_CARD;
        if (award == AwardState::UNFULFILLED) refusal = "ACTIVITY_NOT_FULFILLED";
        if (offer == NOT_YET && IsFund(kind) && !state.ext) {
            offer = NOT_BOUGHT;
            refusal = "ACTIVITY_FUND_FIRST";
        }
    }
    if (offer == TAKEN) refusal = "ALREADY_TAKEN";
    if (offer == NO_TIMES || (offer == TAKEN && kind == E_BARTER)) refusal = "ACTIVE_HAVE_NO_TIMES";
}

std::string ActivityAward::GetTimesText(const Activity& activity) {
    constexpr const char* NONE = "0.0";
    const std::string& days = activity.activityDateDescription;
    if (activity.timeInDay_1 == NONE || activity.timeInDay_1.empty()) return days;
    if (activity.timeInDay_2 == NONE || activity.timeInDay_3 == NONE) return days + "\n" + activity.timeInDay_1;
    return Format("{0} {1} {2} {3}", days, activity.timeInDay_1, activity.timeInDay_2, activity.timeInDay_3);
}

std::string ActivityAward::GetPriceText(const Activity& fund) {
    return Text("ACTIVITY_BUY_FUND", XwStringUtils::GetRealCurrencyVal(fund.goodsPrice));
}

ActivityAward::PageStyle ActivityAward::GetPageStyle(int kind) {
    if ((kind >= E_MORE_FROM_MASTERS && kind <= E_MORE_LESSONS) || kind == E_TO_THE_SHOP || kind == E_VIP_GIFT ||
        kind == E_VIP_CENTRE)
        return LINK;
    return kind < 0 || (kind >= E_MEALS && kind < E_TOTAL_SPENDING) || kind == E_GUEST_CARD ? SINGLE : LIST;
}

std::vector<ActivityAward::Step> ActivityAward::GetSteps(const Activity& activity, const ActivityState& state) {
    std::vector<Step> steps;
    if (activity.activityType == E_MEALS) steps = {{0, 0}, {1, 0}, {2, 0}};
    else
        for (int i = 0, before = 0; i < int(activity.rewardRequire.size()); ++i)
            if (const int wanted = activity.rewardRequire[size_t(i)])
                steps.push_back({i, std::exchange(before, wanted)});
    // Exchanges keep their places: if the rows moved after one, a second quick tap would pay for another reward.
    std::ranges::stable_partition(steps,
                                  [&](const Step& s) { return ActivityAward(activity, state, s.index).offer == TAKE; });
    return steps;
}

bool ActivityAward::CanClaimAny(const Activity& activity, const ActivityState& state) {
    if (activity.activityType == E_BARTER) return false;  // exchanges are always possible, so they need no red dot
    if (activity.activityType == E_LOOP_CHARGING)
        return std::ranges::any_of(state.awardState, [](int award) { return award > 0; });
    const size_t count = IsPoints(activity.activityType) ? activity.rewardRequire.size() : state.awardState.size();
    for (size_t i = 0; i < count; ++i)
        if ((!IsPoints(activity.activityType) || activity.rewardRequire[i]) &&
            ActivityAward(activity, state, int(i)).IsOpen())
            return true;
    return false;
}

void ActivityAward::MarkAsTaken(const Activity& activity, ActivityState& state, int index) {
    if (index < 0) return;
    const auto add = [index](rec::List<int32_t>& list, int change) {
        if (index < int(list.size())) list[size_t(index)] += change;
    };
    const int kind = activity.activityType;
    if (kind == E_SINGLE_RECHARGE) add(state.hasaAwardTimes, 1);
    if (kind == E_SINGLE_RECHARGE || kind == E_BARTER || kind == E_LOOP_CHARGING) add(state.awardState, -1);
    else if (index < int(state.awardState.size())) state.awardState[size_t(index)] = AwardState::TAKEN;
}

void ActivityAward::Ask(const Activity& activity, int index) {
    XwLocalActivityDataMgr::Instance->m_requestedAward = {activity.activityId, index};
    if (IsPoints(activity.activityType))
        HttpMgr::HttpCmdWaitingRequest(
            IntegrationExchangeCS{.activityId = activity.activityId, .awardIndex = index + 1});
    else HttpMgr::HttpCmdWaitingRequest(GetActivityAwardCS{.activityId = activity.activityId, .awardIndex = index + 1});
}
