// The activities that the server runs now, and how far the player is.
#pragma once
#include "XwConfig.h"
#include "XwSingleton.h"
#include "activities.h"

class XwLocalActivityDataMgr : public XwSingleton<XwLocalActivityDataMgr> {
public:
    static const XwConfig<XwLocalActiviyInfo> m_data;
    enum ActivityType : int {
#include "XwLocalActivityDataMgr_ActivityType.inc"
    };
    GetActivityListSC m_activityListData;
    GetActivityStateSC m_activityStateDatas;
    ActSwitchSC m_activitySwitchInfo;

    void SetActivityListData(const GetActivityListSC& list);
    const Activity* GetActivity(int activityId) const;
    const ActivityState* GetActivityState(int activityId) const;
};
