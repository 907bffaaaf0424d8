#include "XwUIEnterWinPVP.h"

#include "OpenUIStyle.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwCityMainUICtrl.h"
#include "XwJdlsWindow.h"
#include "XwMainPlayerController.h"
#include "XwPeakPvpWindow.h"
#include "XwRealPvpWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "arena.h"
#include "balance_battle.h"
#include "balance_battle_tables.h"
#include "combat_platform.h"
#include "friend_fight_rings.h"
#include "live_fight_matching.h"
#include "named_people.h"
#include "property_root.h"

XW_COMPONENT(XwUIEnterWinPVP)

using enum enEnterWinStyle;
using Open = OpenUIStyle;

// This mode is entered at an NPC, so the player walks there. The minimap gets a button to return.
static void GoToLastStandingNpc() {
    if (const auto& player = XwMainPlayerController::m_self) player->SeekNpc(Named::FOURTH_DAY, true);
}

void XwUIEnterWinPVP::Created() {
    m_Instance = this;
    OnReply(&XwUIEnterWinPVP::OnArena);
    OnReply(&XwUIEnterWinPVP::OnReal);
    OnReply(&XwUIEnterWinPVP::OnRoyal);
    OnReply(&XwUIEnterWinPVP::OnLastStanding);
    OnReply(&XwUIEnterWinPVP::OnBalance);
    OnNextDay(&XwUIEnterWinPVP::Enabled);  // fights are limited per day

    std::vector<Mode> modes{
        {DZZX, Open::OPENUI_DZZX, "MODE_ARENA", "Npc_Host_1_full", "stones",
         [] { XwUIDataMgr::OpenUI(Open::OPENUI_DZZX); }},
        {LMDS, Open::OPENUI_LMDS, "MODE_LIVE", "Npc_Host_2_full", "ridge", &XwRealPvpWindow::Create},
        {HJDZ, Open::OPENUI_ROYAL, "MODE_ROYAL", "Npc_Host_3_full", "barley",
         [] { XwUIDataMgr::OpenUI(Open::OPENUI_ROYAL); }},
        {XZDD, Open::OPENUI_XZDD, "MODE_LAST", "Npc_Host_4_full", "wood", &GoToLastStandingNpc},
        {DGZB, Open::OPENUI_SXDG, "MODE_YARDS", "Npc_Host_7_full", "town", &XwUIPVPAttributeGymsWindow::Create},
        {TEAM_PVP, Open::OPENUI_TEAM_PVP, "MODE_PAIRS", "Npc_Host_5_full", "lake",
         [] { XwUIDataMgr::OpenUI(Open::OPENUI_TEAM_PVP); }},
        {JDLS, Open::OPENUI_JDLS, "MODE_BORROWED", "Npc_Host_6_full", "cellar", &XwJdlsWindow::CreatWindow},
        {JDLT, Open::OPENUI_JDLT, "MODE_RINGS", "Npc_Season_2_full", "terraces", &LogInToRings, "PVP_RINGS"},
        {None, Open::OPENUI_DFDJ, "MODE_PEAK", "Npc_Season_4_full", "clouds", &XwPeakPvpWindow::CreatWindow}};
    constexpr size_t MODES_DURING_REVIEW = 2;
    if (XwAppManager::m_staIsApCheck) modes.erase(modes.begin() + MODES_DURING_REVIEW, modes.end());
    ShowModes(std::move(modes));
}

void XwUIEnterWinPVP::Enabled() {
    XwEntryWindow::Enabled();
    HttpMgr::HttpCmdRequest(ArenaInfoCS{});
    for (const AnyRequest& season :
         std::initializer_list<AnyRequest>{PVPBattleCS{}, RoyalBattleCS{}, RoyalSDBattleCS{}, BalanceBattleInfoCS{}})
        HttpMgr::HttpCmdWaitingRequest(season);
}

void XwUIEnterWinPVP::OnArena(const ArenaInfoSC& info) { SetSurplusTime(DZZX, info.remainingChallengeTimes); }
void XwUIEnterWinPVP::OnReal(const PVPBattleSC& info) {  // further fights are possible, but don't count
    if (const auto card = GetEnterWin(LMDS))
        card->SetNote(Text("REAL_PVP_SURPLUS_TIMES_EX", info.remainingChallengeTimes));
}
void XwUIEnterWinPVP::OnRoyal(const RoyalBattleSC& info) { SetSurplusTime(HJDZ, info.remainingChallengeTimes); }
void XwUIEnterWinPVP::OnLastStanding(const RoyalSDBattleSC& info) {
    SetSurplusTime(XZDD, info.remainingChallengeTimes);
}
void XwUIEnterWinPVP::OnBalance(const BalanceBattleInfoSC& reply) {
    const auto& rules = SharedTables::Property->m_JdlsDataDataList;
    const auto card = GetEnterWin(JDLS);
    if (!card || rules.empty()) return;
    const int bought = reply.info ? reply.info->buyNum : 0;
    card->SetNote(Text("JDLS_LEFT_TODAY", std::max(0, rules[0].m_maxBuyInDay - bought)) + "  " +
                  Text("JDLS_OPEN_TIME", rules[0].m_timeInDay));
}

// ---- The rings

void XwUIEnterWinPVP::LogInToRings() {
    if (HttpMgr::m_pvpRingServerInfo.url.empty())
        return XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSERVERADDR"));
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingLoginCS{.token = HttpMgr::m_pvpRingServerInfo.token}, true);
}

// The player enters the rings from here, since this window logs in to their server.
UI_ROUTE(OPENUI_JDLT) {
    XwUIEnterWinPVP::F_PanelMoveTo(JDLT);
    XwUISystem::Instance->ShowUI("XwEnterWinPVP");
}
