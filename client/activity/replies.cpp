#include "Replies.h"

#include "ActivityAward.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPlayer.h"
#include "XwRechargeShopDataMgr.h"
#include "XwRegnMgr.h"
#include "XwSetRedPoint.h"
#include "XwUISystem.h"
#include "XwluckWheel.h"
#include "battle_pass.h"
#include "chat.h"
#include "sign_in_online_gifts_notices.h"

using enum RenPointStyle;

namespace {

constexpr int WHEEL_WIN = 100;

XwLocalActivityDataMgr& Activities() { return *XwLocalActivityDataMgr::Instance; }
GetActivityStateSC& States() { return Activities().m_activityStateDatas; }
XwluckWheel::News& Wheel() { return *XwluckWheel::News::Instance; }

// The main screen marks the fair and the welfare as long as something waits there.
void ShowActivityDots() {
    bool waits[] = {false, XwRegnMgr::GetToday() && Activities().m_signIn.getState == 0};
    for (const ActivityState& state : States().activityState)
        if (const Activity* activity = Activities().GetActivity(state.activityId);
            activity && state.isOpen && size_t(activity->activityClass) < std::size(waits))
            waits[activity->activityClass] |= ActivityAward::Waits(*activity, state);
    const RenPointStyle dots[] = {E_REDPOINT_ACTIVITYING, E_REDPOINT_WEAR};
    for (size_t i = 0; i < std::size(dots); ++i)
        waits[i] ? XwSetRedPoint::ShowCityRedPoint(dots[i]) : XwSetRedPoint::CloseCityRedPoint(dots[i]);
}

void OnActivities(const GetActivityListSC& reply) {
    Activities().SetActivityListData(reply);
    HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_Vip_MSG_7401, 0);
}

void OnActivityState(const UpdateActivityStateSC& reply) {
    if (!reply.activityState) return;
    const ActivityState& state = *reply.activityState;
    auto& known = States().activityState;
    std::erase_if(known, [&](const ActivityState& old) { return old.activityId == state.activityId; });
    known.push_back(state);
    ShowActivityDots();
    const auto& all = Activities().m_activityListData.activityList;
    if (state.isOpen && std::ranges::count(all, int(ActivityType::E_SPENDING), &Activity::activityType))
        Messenger::Broadcast(XwMacro::E_ACTIVE_UPDATE_STATE, int(ActivityType::E_SPENDING));
}

void OnActivityStates(const GetActivityStateSC& reply) {
    States() = reply;
    ShowActivityDots();
}

template <class F>
void ChangeAwarded(F change) {
    const auto [id, award] = std::exchange(Activities().m_askedAward, {});
    const Activity* activity = Activities().GetActivity(id);
    for (ActivityState& state : States().activityState)
        if (activity && state.activityId == id) change(*activity, state, award);
}
void OnAwardTaken() { ChangeAwarded(&ActivityAward::Take); }
void OnPointsSpent(const IntegrationExchangeSC& reply) {
    ChangeAwarded([&](const Activity&, ActivityState& state, int award) {
        if (award >= int(state.hasaAwardTimes.size())) state.hasaAwardTimes.resize(size_t(award) + 1);
        ++state.hasaAwardTimes[size_t(award)];
        state.ext = reply.integration;
    });
}

// The newest `most` of a list.
void Keep(std::vector<std::string>& lines, std::string line, size_t most) {
    if (lines.size() >= most) lines.erase(lines.begin());
    lines.push_back(std::move(line));
}

// "name,what he won"
void OnNotices(const GetNoticeSC& reply) {
    for (const NoticeMsg& notice : reply.noticeMsgs) {
        if (notice.msgType != WHEEL_WIN || notice.msg.empty()) continue;
        const size_t comma = notice.msg.find(',');
        const std::string name = notice.msg.substr(0, comma);
        const std::string rest = comma == std::string::npos ? "" : notice.msg.substr(comma + 1);
        const std::string line = "[89FC75]" + name + "[-]" + rest.substr(0, rest.find(','));
        const bool mine = name == XwPlayer::Instance->m_name && XwUISystem::Instance->IsOpen("XwluckWheel");
        if (mine) Keep(Wheel().m_ownMesg, line, 10);
        else Keep(Wheel().m_WheelMesg, line, 27);
    }
}

}  // namespace

// clang-format off
REPLIES(activity) {
    OnReplyFirst([](ActSwitchSC switches) {
        Activities().m_activitySwitchInfo = std::move(switches);
    }, QUIET);
    OnReply(&OnActivities);
    OnReply(&OnActivityState);
    OnReply(&OnActivityStates);
    OnReply(ProtocolId::E_RECHARGE_ACTIVITYING_MSG_6505, &OnAwardTaken);
    OnReply(&OnPointsSpent);

    OnReply([](const GetLoginCountSC& reply) {
        Activities().m_signIn = reply;
        if (reply.getState == 0) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_WEAR);
    });
    OnReply([](const GetLoginAwardSC& reply) {
        Activities().m_signIn.getState = reply.getState;
        XwSetRedPoint::CloseCityRedPoint(E_REDPOINT_WEAR);
        HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_ACTIVITYING_MSG_6506, 0);  // something else may wait
    });
    OnReply([](const BattlePassRedPointSC& reply) {
        Messenger::Broadcast(XwMacro::CAST_SHOW_QUARTERLY_RED, reply.show);
    });

    OnReply(&OnNotices);
    OnReply([](const TurntableInfoSC& reply) {
        Wheel().m_TurntableInfoSC = reply;
    });
    OnReplyFirst(&XwRechargeShopDataMgr::SetRechargeData);
}
// clang-format on
