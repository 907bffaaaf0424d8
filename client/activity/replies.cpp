#include "Replies.h"

#include "ActivityAward.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "RedPointKind.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwGetHeroData.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPlayer.h"
#include "XwRechargeShopDataMgr.h"
#include "XwRegnMgr.h"
#include "XwSetRedPoint.h"
#include "XwUISystem.h"
#include "XwluckWheel.h"
#include "activity.h"
#include "battle_pass.h"
#include "chat.h"
#include "daily_packs.h"
#include "daily_sign_in.h"
#include "group_purchase.h"
#include "invitations.h"
#include "payment_orders.h"
#include "seven_day_targets.h"
#include "stage_activity.h"

namespace {

constexpr int WHEEL_WIN = 100;
constexpr int GIFT_WAITS = 1;        // state of a bag or gift
constexpr size_t MAX_STATES = 1000;  // number of activities, far more than exist; limits a malicious server

XwLocalActivityDataMgr& Activities() { return *XwLocalActivityDataMgr::Instance; }
GetActivityStateSC& States() { return Activities().m_activityStateDatas; }
XwluckWheel::News& Wheel() { return *XwluckWheel::News::Instance; }

// Whether something can be claimed in these events, as last reported by the server. For the red dots.
struct LiveEvents : XwSingleton<LiveEvents> {
    bool pass = false, targets = false, stages = false, invitation = false, bags = false, group = false;
};

void OnSwitches(ActSwitchSC switches) {
    Activities().m_activitySwitchInfo = std::move(switches);
    // Other servers don't tell by themselves whether something can be claimed.
    const std::pair<ActivityType, AnyRequest> questions[] = {
        {ActivityType::E_SEVEN_TARGET, TargetActivityRedPointCS{}},
        {ActivityType::E_STAGE_ACTIVITY, StageActivityRedPointCS{}},
        {ActivityType::E_INVITE_REWARD_TYPE, InviteRewardRedPointCS{}},
        {ActivityType::E_EVERT_PACKAGE, DdGiftPackCS{}},
        {ActivityType::E_GROUDBUYING, ServerGiftInfoSC{}}};
    for (const auto& [event, question] : questions)
        if (Activities().IsActivityOpen(event)) HttpMgr::HttpCmdRequest(question);
}
void AskForBags() { HttpMgr::HttpCmdRequest(DdGiftPackCS{}); }
void AskForPass() { HttpMgr::HttpCmdRequest(BattlePassRedPointCS{}); }
void AskForInvitation() { HttpMgr::HttpCmdRequest(InviteRewardRedPointCS{}); }

int CountWithReward(int activityClass, bool forPoints) {
    return int(std::ranges::count_if(Activities().GetActivities(activityClass), [=](const Activity* activity) {
        const auto state = Activities().GetActivityState(activity->activityId);
        return ActivityAward::IsPoints(activity->activityType) == forPoints && state && state->isOpen &&
               ActivityAward::CanClaimAny(*activity, *state);
    }));
}

void OnActivities(const GetActivityListSC& reply) {
    Activities().SetActivityListData(reply);
    XwCheckActivityPanelMgr::Instance->SetActivityIdList(reply.orderList);
    HttpMgr::HttpCmdRequest(GetVipInfoCS{});
}

void OnActivityState(const UpdateActivityStateSC& reply) {
    if (!reply.activityState) return;
    const ActivityState& state = *reply.activityState;
    auto& known = States().activityState;
    std::erase_if(known, [&](const ActivityState& old) { return old.activityId == state.activityId; });
    if (known.size() < MAX_STATES) known.push_back(state);
    const auto& all = Activities().m_activityListData.activityList;
    if (state.isOpen && std::ranges::count(all, int(ActivityType::E_SPENDING), &Activity::activityType))
        Messenger::Broadcast(XwMacro::E_ACTIVE_UPDATE_STATE, int(ActivityType::E_SPENDING));
}

template <class F>
void ChangeAwarded(F change) {
    const auto [id, award] = std::exchange(Activities().m_requestedAward, {});
    const auto activity = Activities().GetActivity(id);
    for (ActivityState& state : States().activityState)
        if (activity && state.activityId == id) change(*activity, state, award);
}
void OnAwardTaken() { ChangeAwarded(&ActivityAward::MarkAsTaken); }
void OnPointsSpent(const IntegrationExchangeSC& reply) {
    ChangeAwarded([&](const Activity&, ActivityState& state, int award) {
        if (award >= int(state.hasaAwardTimes.size())) state.hasaAwardTimes.resize(size_t(award) + 1);
        ++state.hasaAwardTimes[size_t(award)];
        state.ext = reply.integration;
    });
}

// Appends a line, and removes the oldest one if there are already `most`.
void AppendLimited(std::vector<std::string>& lines, std::string line, size_t most) {
    if (lines.size() >= most) lines.erase(lines.begin());
    lines.push_back(std::move(line));
}

// Adds wins to the list of the lucky wheel. The text of such a notice is "player,prize".
void OnNotices(const GetNoticeSC& reply) {
    for (const NoticeMsg& notice : reply.noticeMsgs) {
        if (notice.msgType != WHEEL_WIN || notice.msg.empty()) continue;
        const size_t comma = notice.msg.find(',');
        const std::string name = notice.msg.substr(0, comma);
        const std::string rest = comma == std::string::npos ? "" : notice.msg.substr(comma + 1);
        const std::string line = "[89FC75]" + name + "[-]" + rest.substr(0, rest.find(','));
        const bool mine = name == XwPlayer::Instance->m_name && XwUISystem::Instance->IsOpen("XwluckWheel");
        if (mine) AppendLimited(Wheel().m_ownMesg, line, 10);
        else AppendLimited(Wheel().m_WheelMesg, line, 27);
    }
}

}  // namespace

RED_POINT(ActivityBtn) { return CountWithReward(0, false); }
RED_POINT(WearBtn) {
    return XwRegnMgr::CanSignIn() + CountWithReward(1, false) + XwSetRedPoint::IsSetByServer(WAITS_PRIVILEGE);
}
RED_POINT_UNTIL_SEEN(ActivityBtn) { return CountWithReward(0, true); }  // the player may be saving the points
RED_POINT_UNTIL_SEEN(WearBtn) { return CountWithReward(1, true); }
RED_POINT(QuarterlyPassBtn) { return LiveEvents::Instance->pass; }
RED_POINT(SevenTargetBtn) { return LiveEvents::Instance->targets; }
RED_POINT(StageActivityBtn) { return LiveEvents::Instance->stages; }
RED_POINT(InviteRewardBtn) { return LiveEvents::Instance->invitation; }
RED_POINT(EveryGiftBtn) { return LiveEvents::Instance->bags; }
RED_POINT(GroupBuyBtn) { return LiveEvents::Instance->group; }

// clang-format off
REPLIES(activity) {
    OnReplyFirst(&OnSwitches, QUIET);
    OnReply(&OnActivities);
    OnReply(&OnActivityState);
    OnReply([](const GetActivityStateSC& reply) {
        States() = reply;
        auto& states = States().activityState;
        if (states.size() > MAX_STATES) states.resize(MAX_STATES);
    });
    OnReply(GetActivityAwardCS::MESSAGE, &OnAwardTaken);
    OnReply(&OnPointsSpent);

    OnReply([](const GetLoginCountSC& reply) {
        Activities().m_signIn = reply;
    });
    OnReply([](const GetLoginAwardSC& reply) {
        Activities().m_signIn.getState = reply.getState;
    });
    OnReplyFirst([](const HeroGetStateSC& state) {
        XwGetHeroData::SetTime(state.playerGetTime, state.id);
    });
    OnReply([](const BattlePassRedPointSC& dot) {
        LiveEvents::Instance->pass = dot.show;
    });
    for (const int changed : {BattlePassInfoCS::MESSAGE, GetBattlePassRewardsCS::MESSAGE})
        OnReply(changed, &AskForPass, QUIET);  // other servers don't tell by themselves
    OnReply(TargetActivityRedPointCS::MESSAGE, [](const TargetActivityRedPointSC& dot) {
        LiveEvents::Instance->targets = dot.show;
    }, QUIET);
    OnReply(StageActivityRedPointCS::MESSAGE, [](const TargetActivityRedPointSC& dot) {
        LiveEvents::Instance->stages = dot.show;
    }, QUIET);
    OnReply([](const InviteRewardRedPointSC& dot) {
        LiveEvents::Instance->invitation = dot.show;
    }, QUIET);
    OnReply(GetInvRewardSC::MESSAGE, &AskForInvitation, QUIET);
    OnReply([](const DdGiftPackSC& bags) {
        LiveEvents::Instance->bags = std::ranges::count(bags.packInfo, GIFT_WAITS, &DdPackInfo::collectState) > 0;
    }, QUIET);
    OnReply(DdGiftPackCollectCS::MESSAGE, &AskForBags, QUIET);
    OnReply(OrderFinishSC::MESSAGE, &AskForBags, QUIET);  // the purchase may have brought a bag
    OnReply([](const ServerGiftInfoSC& group) {
        LiveEvents::Instance->group =
            group.state == GIFT_WAITS || std::ranges::count(group.giftState, GIFT_WAITS, &GiftState::state) > 0;
    }, QUIET);

    OnReply(&OnNotices);
    OnReply([](const TurntableInfoSC& reply) {
        Wheel().m_TurntableInfoSC = reply;
    });
    OnReplyFirst(&XwRechargeShopDataMgr::SetRechargeData);
}
// clang-format on
