#include "XwActivityMgr.h"

#include "HttpMgr.h"
#include "OpenUIStyle.h"
#include "XwFriendFightWindow.h"
#include "XwFunctionOpen.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwVipLocalDataMgr.h"
#include "vip_tables.h"

XW_UI_MANAGER(XwActivityMgr)

static constexpr const char* ENTRY = "XwEnterWinPVE";

// ---- The modes

void XwActivityMgr::Jump(int system, void (*open)()) {
    m_isJump = true;
    XwUISystem::Instance->ShowUI(ENTRY);
    if (!XwFunctionOpen::CheckLevel(system)) return;
    open();
    LeaveEntry();
}
void XwActivityMgr::LeaveEntry() {
    if (std::exchange(m_isJump, false)) XwUISystem::Instance->DelUI(ENTRY);
}

void XwActivityMgr::CloseUI() { XwUISystem::Instance->DelUI(ENTRY); }
void XwActivityMgr::CloseBzUi() { XwUISystem::Instance->OpenUI(ENTRY); }

// ---- Raids on the four masters

void XwActivityMgr::InitDateHttp() { HttpMgr::HttpCmdRequest(GetQuadrelRaidInfoSC{}); }

static int GetAllowed(int XwLocalVipPrivilegeData::*times) {
    const auto privilege = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    return privilege ? privilege->*times : 0;
}

int XwActivityMgr::GetRaidTimes() { return GetAllowed(&XwLocalVipPrivilegeData::m_quadrelRaidTimes); }
int XwActivityMgr::GetRefreshTimes() { return GetAllowed(&XwLocalVipPrivilegeData::m_quadrelRaidResetTimes); }
int XwActivityMgr::GetFreeRaids() {
    return XwVipLocalDataMgr::GetFreeTimes(&XwLocalVipTimeToPriceData::m_quadrelRaidPrice);
}
int XwActivityMgr::GetFreeRaidsLeft() const {
    return std::max(0, std::min(GetFreeRaids(), GetRaidTimes()) - m_DragonDate1.battleNum);
}
int XwActivityMgr::GetRaidPrice() const {
    return XwVipLocalDataMgr::GetPrice(m_DragonDate1.battleNum + 1, &XwLocalVipTimeToPriceData::m_quadrelRaidPrice);
}
int XwActivityMgr::GetRefreshPrice() const {
    return XwVipLocalDataMgr::GetPrice(m_DragonDate1.refreshNum + 1,
                                       &XwLocalVipTimeToPriceData::m_quadrelRaidResetPrice);
}

UI_ROUTE(OPENUI_SLC) {
    XwUISystem::Mgr<XwActivityMgr>().Jump(OpenUIStyle::OPENUI_GJZL,
                                          [] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_STAIRS); });
}
UI_ROUTE(OPENUI_TZLT) {
    XwUISystem::Mgr<XwActivityMgr>().Jump(OpenUIStyle::OPENUI_TZLT, &XwFriendFightWindow::CtrateRingWindow);
}
