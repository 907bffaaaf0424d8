/*
 * Answers questions about activities by searching the last messages stored in the singleton, and
 * about gifts for online time from the config table. Nothing is cached, so results follow whatever
 * was stored last.
 */
#include "XwLocalActivityDataMgr.h"

#include "activity_tables.h"

const XwConfig<XwLocalActiviyInfo> XwLocalActivityDataMgr::m_data("/Xml/RC2/activity.pb");

bool XwLocalActivityDataMgr::IsActivityOpen(int type) const {
    const auto info = FindRow(m_activitySwitchInfo.actSwitchInfo, &ActSwitchInfo::type, type);
    // A type that the server hasn't mentioned counts as closed.
    return info && info->isOpen;
}

RowPtr<Activity> XwLocalActivityDataMgr::GetActivity(int activityId) const {
    return FindRow(m_activityListData.activityList, &Activity::activityId, activityId);
}
RowPtr<Activity> XwLocalActivityDataMgr::GetActivityInfo(int type, int activityClass) const {
    return FindRow(m_activityListData.activityList, [&](const Activity& activity) {
        return activity.activityType == type && activity.activityClass == activityClass;
    });
}
RowPtr<ActivityState> XwLocalActivityDataMgr::GetActivityState(int activityId) const {
    return FindRow(m_activityStateDatas.activityState, &ActivityState::activityId, activityId);
}
// The pointers lead into the stored list; don't keep them beyond the next SetActivityListData.
std::vector<const Activity*> XwLocalActivityDataMgr::GetActivities(int activityClass) const {
    return FindRows(m_activityListData.activityList,
                    [&](const Activity& activity) { return activity.activityClass == activityClass; });
}

const rec::List<XwLocalOnLineReward>& XwLocalActivityDataMgr::GetAllOnlineReward() {
    return m_data->m_onlineRewardList;
}
// Needs the exact number: a gift for 30 minutes isn't found with 31.
RowPtr<XwLocalOnLineReward> XwLocalActivityDataMgr::GetOnlineRewardByOnLineTime(int minutes) {
    return FindRow(GetAllOnlineReward(), &XwLocalOnLineReward::m_OnlineTime, minutes);
}
