#include "XwCityRewardBtn.h"

#include "ActivityAward.h"
#include "WindowKit.h"
#include "XwActivityIngMgr.h"
#include "XwCountdown.h"
#include "XwGetHeroData.h"
#include "XwLocalActivityDataMgr.h"
#include "XwSetRedPoint.h"
#include "activity.h"

XW_COMPONENT(XwCityRewardBtn)

void XwCityRewardBtn::Created() {
    OnReply(HeroGetStateSC::MESSAGE, &XwCityRewardBtn::Refresh);
    m_time->onOver = Callback(this, &XwCityRewardBtn::Refresh);
    Refresh();
}
void XwCityRewardBtn::Refresh() {
    const XwGetHeroData& data = *XwGetHeroData::Instance;
    const bool isOffered = data.m_getHeroRemainTime != XwGetHeroData::NONE;
    if (isOffered) m_time->SetLeft(std::max(0.0f, data.GetLeft()));
    m_day->SetText(Text("SEVEN_DAYS_SHOW", data.m_id));
    ShowButton(isOffered);
}
RED_POINT(CityRewardBtn) {
    const XwGetHeroData& data = *XwGetHeroData::Instance;
    if (data.m_getHeroRemainTime == XwGetHeroData::NONE || data.GetLeft() >= 1) return false;
    // Other servers may not say that the creature was taken. The window that the button opens knows it.
    const XwLocalActivityDataMgr& all = *XwLocalActivityDataMgr::Instance;
    const auto daily =
        FindRow(all.m_activityListData.activityList, &Activity::activityType, int(ActivityType::E_EVERY_DAY));
    const auto state = daily ? all.GetActivityState(daily->activityId) : nullptr;
    return state && ActivityAward::CanClaimAny(*daily, *state);
}
void XwCityRewardBtn::OnClick() { XwActivityIngMgr::OpenActityToContinuLogin(); }
