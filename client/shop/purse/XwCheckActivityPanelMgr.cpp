#include "XwCheckActivityPanelMgr.h"

#include "HttpMgr.h"
#include "OpenUIStyle.h"
#include "XwActiveRechargeData.h"
#include "XwEveryPackageWindow.h"
#include "XwFlickerThemeWindow.h"
#include "XwFlickerWin.h"
#include "XwLocalActivityDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwUnasked.h"
#include "creature_points_event.h"

void XwCheckActivityPanelMgr::OpenNextActivityPanel() {
    if (!std::exchange(Instance->m_isUnderWay, true))
        XwUnasked::Open(XwUnasked::OFFER, {Instance.operator->(), &XwCheckActivityPanelMgr::OpenNext});
}

void XwCheckActivityPanelMgr::SetActivityIdList(rec::List<GetActivityListSC::activeAdOrder> order) {
    std::ranges::stable_sort(order, {}, &GetActivityListSC::activeAdOrder::winPhotoIndex);
    m_activityIdList.clear();
    for (const auto& entry : order) m_activityIdList.push_back(entry.activityId);
}

void XwCheckActivityPanelMgr::RemoveActvityId(int activityType) {
    const auto found = std::ranges::find(m_activityIdList, activityType);
    if (found != m_activityIdList.end()) m_activityIdList.erase(found);
}

void XwCheckActivityPanelMgr::OpenNext() {
    while (!m_activityIdList.empty()) {
        const int type = m_activityIdList.front();
        m_activityIdList.pop_front();
        if (OpenActivityPanel(type))
            return XwUnasked::Open(XwUnasked::OFFER, {this, &XwCheckActivityPanelMgr::OpenNext});
    }
    m_isUnderWay = false;
    XwActiveRechargeData::Release();
}

bool XwCheckActivityPanelMgr::OpenActivityPanel(int activityType) {
    using Data = XwLocalActivityDataMgr;
    switch (activityType) {
        case Data::E_VIP_GIFT: XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SHOP_VIPGift); return true;
        case Data::E_FLASH_COMING: return XwFlickerWin::Create();
        case Data::E_TURN_TABLE: XwUISystem::Instance->ShowUI("XwluckWheel"); return true;
        case Data::E_LIMIT_MYTHICAL: HttpMgr::HttpCmdWaitingRequest(CrInfoCS{}); return true;
        case Data::E_FLASH_THEME: XwFlickerThemeWindow::Create(); return true;
        case Data::E_EVERT_PACKAGE: XwEveryPackageWindow::Open(); return true;
        case Data::E_MYSTERY_PACKAGE: XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_MYSTERY); return true;
        default: return false;
    }
}
