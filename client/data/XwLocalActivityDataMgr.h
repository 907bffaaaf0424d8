// The current activities of the server and the player's progress, and the config table of gifts for time online.
//
//     if (const auto state = XwLocalActivityDataMgr::Instance->GetActivityState(activity.activityId)) ...
#pragma once
#include <vector>

#include "ActivityType.h"
#include "XwConfig.h"
#include "XwSingleton.h"
#include "activity.h"
#include "daily_sign_in.h"

class XwLocalActivityDataMgr : public XwSingleton<XwLocalActivityDataMgr> {
public:
    static const XwConfig<XwLocalActiviyInfo> m_data;
    using enum ActivityType;
    enum ActivityClass : int { E_NORMAL, E_WELFARE, E_VIP };  // the window in which it is shown
    GetActivityListSC m_activityListData;
    GetActivityStateSC m_activityStateDatas;
    ActSwitchSC m_activitySwitchInfo;
    GetLoginCountSC m_signIn;
    struct {
        int activityId = 0, index = 0;
    } m_requestedAward;  // the last requested reward, since the reply doesn't contain it

    void SetActivityListData(const GetActivityListSC& list) { m_activityListData = list; }
    bool IsActivityOpen(int type) const;  // for activities that the server switches on and off

    // These return null if the server hasn't sent it.
    RowPtr<Activity> GetActivity(int activityId) const;
    RowPtr<Activity> GetActivityInfo(int type, int activityClass) const;  // the first match
    RowPtr<ActivityState> GetActivityState(int activityId) const;
    std::vector<const Activity*> GetActivities(int activityClass) const;
    std::vector<const Activity*> GetVIPAllActivityData() const { return GetActivities(E_VIP); }

    // Gifts for time online, in ascending order.
    static const rec::List<XwLocalOnLineReward>& GetAllOnlineReward();

    // Unused: never called, but part of the game's design.
    static RowPtr<XwLocalOnLineReward> GetOnlineRewardByOnLineTime(int minutes);
};
