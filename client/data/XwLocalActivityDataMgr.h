// The activities that the server runs now, and how far the player is; and the table of small gifts.
//
//     if (const ActivityState* state = XwLocalActivityDataMgr::Instance->GetActivityState(activity.activityId)) ...
#pragma once
#include <vector>

#include "ActivityType.h"
#include "XwConfig.h"
#include "XwSingleton.h"
#include "activities.h"
#include "sign_in_online_gifts_notices.h"

class XwLocalActivityDataMgr : public XwSingleton<XwLocalActivityDataMgr> {
public:
    static const XwConfig<XwLocalActiviyInfo> m_data;
    using enum ActivityType;
    enum ActivityClass : int { E_NORMAL, E_WELFARE, E_VIP };  // the window that shows it
    GetActivityListSC m_activityListData;
    GetActivityStateSC m_activityStateDatas;
    ActSwitchSC m_activitySwitchInfo;
    GetLoginCountSC m_signIn;
    struct {
        int activityId = 0, index = 0;
    } m_askedAward;  // the last one: its reply doesn't say

    void SetActivityListData(const GetActivityListSC& list);  // with it come the windows that open by themselves
    bool IsActivityOpen(int type) const;                      // of those that the server switches on and off

    // None: the server hasn't told of it.
    const Activity* GetActivity(int activityId) const;
    const Activity* GetActivityInfo(int type, int activityClass) const;  // the first of them
    const ActivityState* GetActivityState(int activityId) const;
    std::vector<const Activity*> GetActivities(int activityClass) const;
    std::vector<const Activity*> GetVIPAllActivityData() const { return GetActivities(E_VIP); }

    // Gifts for staying a while, in their order.
    static const rec::List<XwLocalOnLineReward>& GetAllOnlineReward();
    static const XwLocalOnLineReward* GetOnlineRewardByOnLineTime(int minutes);
};
