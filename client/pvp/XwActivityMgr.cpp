#include "XwActivityMgr.h"

#include "HttpMgr.h"
#include "Texts.h"
#include "XwChampionLoadMgr.h"
#include "XwFriendFightWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPersonalityDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwRealPvpWindow.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwVipLocalDataMgr.h"
#include "personality_badges_system_activation.h"
#include "vip_levels_privileges.h"
#include "vip_prices.h"

XW_UI_MANAGER(XwActivityMgr)

static constexpr const char* ENTRY = "XwEnterWinPVE";

// ---- The modes

static void ShowFourKings() { XwUISystem::Instance->ShowUI("XwFourkings"); }
static void ShowArena() { XwUISystem::Instance->ShowUI("XwArena"); }
static void GoToChampion() {
    XwUISystem::Instance->BackStart();
    XwChampionLoadMgr::EnterScene();
}

void XwActivityMgr::GoPveGame(const std::string& title, int openStyle) {
    static constexpr struct {
        const char* locked;
        void (*open)();
    } MODES[] = {{"TOWER_FROM_LEVEL", &XwPhantomTowerWindow::Create},
                 {"RAID_FROM_LEVEL", &ShowFourKings},
                 {"YARD_FROM_LEVEL", &XwPVPRoadMuseumWindow::Create},
                 {"TOWER_FROM_LEVEL", &GoToChampion},
                 {"ARENA_FROM_LEVEL", &ShowArena},
                 {"REAL_PVP_FROM_LEVEL", &XwRealPvpWindow::Create},
                 {"FIGHT_FROM_LEVEL", &XwFriendFightWindow::CtrateRingWindow}};
    if (openStyle < HUNT || openStyle > RINGS) return;
    const auto& mode = MODES[openStyle - HUNT];
    const auto* system = FindRow(XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList,
                                 &XwLocalSystemActiveInfo::m_systemName, title);
    if (system && XwPlayer::Instance->m_lv < system->m_activeAccountLv)
        return XwPopupWindow::ShowPopupWindow(Text(mode.locked, system->m_activeAccountLv));
    mode.open();
    LeaveEntry();
}

void XwActivityMgr::Jump(const std::string& title, int openStyle) {
    m_isJump = true;
    XwUISystem::Instance->ShowUI(ENTRY);
    GoPveGame(title, openStyle);
}
void XwActivityMgr::LeaveEntry() {
    if (std::exchange(m_isJump, false)) XwUISystem::Instance->DelUI(ENTRY);
}

void XwActivityMgr::CloseUI() { XwUISystem::Instance->DelUI(ENTRY); }
void XwActivityMgr::CloseBzUi() { XwUISystem::Instance->OpenUI(ENTRY); }

// ---- The raid

void XwActivityMgr::InitDateHttp() { HttpMgr::HttpCmdRequest(GetQuadrelRaidInfoSC{}); }

static int GetAllowed(int XwLocalVipPrivilegeData::*times) {
    const auto* privilege = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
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

UI_ROUTE(OPENUI_SLC) { XwUISystem::Mgr<XwActivityMgr>().Jump(Text("HALL_STAIRS"), XwActivityMgr::HUNT); }
UI_ROUTE(OPENUI_TZLT) { XwUISystem::Mgr<XwActivityMgr>().Jump(Text("HALL_RINGS"), XwActivityMgr::RINGS); }
