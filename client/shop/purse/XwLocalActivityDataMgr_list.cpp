#include "XwCheckActivityPanelMgr.h"
#include "XwLocalActivityDataMgr.h"

void XwLocalActivityDataMgr::SetActivityListData(const GetActivityListSC& list) {
    m_activityListData = list;
    XwCheckActivityPanelMgr::Instance->SetActivityIdList(list.orderList);
}
