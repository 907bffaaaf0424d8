#include "XwLocalActivityDataMgr.h"

#include "activity_gifts_scores.h"

const XwConfig<XwLocalActiviyInfo> XwLocalActivityDataMgr::m_data("/Xml/RC2/activity.pb");

void XwLocalActivityDataMgr::SetActivityListData(const GetActivityListSC& list) { m_activityListData = list; }

const Activity* XwLocalActivityDataMgr::GetActivity(int activityId) const {
    for (const Activity& activity : m_activityListData.activityList)
        if (activity.activityId == activityId) return &activity;
    return nullptr;
}

const ActivityState* XwLocalActivityDataMgr::GetActivityState(int activityId) const {
    for (const ActivityState& state : m_activityStateDatas.activityState)
        if (state.activityId == activityId) return &state;
    return nullptr;
}
