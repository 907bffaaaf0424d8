#include "XwLocalActivityDataMgr.h"

#include "XwCheckActivityPanelMgr.h"

void XwLocalActivityDataMgr::SetActivityListData(const GetActivityListSC& list) {
    m_activityListData = list;
    XwCheckActivityPanelMgr::Instance->SetActivityIdList(list.orderList);
}
