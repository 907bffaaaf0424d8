#include "XwCityRewardBtn.h"

#include "WindowKit.h"
#include "XwActivityIngMgr.h"
#include "XwCountdown.h"
#include "XwGetHeroData.h"
#include "XwSetRedPoint.h"
#include "feature_opening.h"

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
    return data.m_getHeroRemainTime != XwGetHeroData::NONE && data.GetLeft() < 1;
}
void XwCityRewardBtn::OnClick() { XwActivityIngMgr::OpenActityToContinuLogin(); }
