#include "XwUIEnterWinPVE.h"

#include "Errands.h"
#include "MythicalAnimalTrial.h"
#include "OpenUIStyle.h"
#include "RedPointKind.h"
#include "SafariWin.h"
#include "WindowKit.h"
#include "XwActivityMgr.h"
#include "XwAppManager.h"
#include "XwChampionLoadMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwDefendCrystalMgr.h"
#include "XwDefendCrystalPanel.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwSetRedPoint.h"
#include "XwTreasure.h"
#include "activity.h"
#include "xwSendTaskMain.h"

XW_COMPONENT(XwUIEnterWinPVE)

using enum enEnterWinStyle;
using Open = OpenUIStyle;

void XwUIEnterWinPVE::Created() {
    OnReply(GetChampionInfoCS::MESSAGE, &XwUIEnterWinPVE::OnTower);
    OnReply(requestSendTaskInfoSC::MESSAGE, &XwUIEnterWinPVE::ShowWaiting);
    OnReply(GetMinesSC::MESSAGE, &XwUIEnterWinPVE::ShowWaiting);
    OnReply(GetQuadrelRaidInfoSC::MESSAGE, &XwUIEnterWinPVE::ShowWaiting);
    OnNextDay(&XwUIEnterWinPVE::Enabled);                             // tries are limited per day
    OnReply(ActSwitchSC::MESSAGE, &XwUIEnterWinPVE::Enabled, QUIET);  // activities may double rewards
    std::vector<Mode> modes{
        {XLJ, 0, "MODE_TRAINING", "Npc_Ding_full", "grassplot", [] { XwPvePrePareWindow::Create(); }, "PVE_TRAINING"},
        {GJZL, Open::OPENUI_GJZL, "MODE_STAIRS", "Npc_Season_1_full", "terraces", &XwPhantomTowerWindow::Create},
        {SDTH, Open::OPENUI_FOURKINGS, "MODE_MASTERS", "Npc_Season_3_full", "barley",
         [] { XwUISystem::Instance->ShowUI("XwFourkings"); }},
        {SSLQ, Open::OPENUI_SSLQ, "MODE_WHEEL", "Npc_AuntCloud_full", "clouds",
         [] { XwUISystem::Instance->ShowUI("XwluckWheel"); }},
        {TEAM_PVE, Open::OPENUI_TEAM_PVE, "MODE_VALLEY", "Npc_Dajiang_full", "wood", &XwCreateTeamPanel::CreateWin},
        {SLDH, Open::OPENUI_SAFARI, "MODE_HUNT", "Npc_Upside_full", "lake", &SafariWin::Create},
        {JMSH, Open::OPENUI_JMSH, "MODE_MINE", "Npc_Lou_full", "cave", [] { XwDefendCrystalPanel::Create(); }},
        {JLTX, Open::OPENUI_JLTX, "MODE_ERRANDS", "Npc_Xiaoman_full", "town", &xwSendTaskMain::CreatWindow},
        {MBKT, Open::OPENUI_MBKT, "MODE_TREASURE", "Npc_OldGeng_full", "stones", &XwTreasure::CreatWindow},
        {None, Open::OPENUI_ANIMALTRIAL, "MODE_OLD_DOOR", "Npc_Mianmian_full", "cellar",
         &MythicalAnimalTrial::CreatWindow}};
    if (XwAppManager::IsApCheck()) modes.resize(1);
    ShowModes(std::move(modes), XwDefendCrystalMgr::CountFinished()          ? JMSH
                                : Errands::CountReturned()                   ? JLTX
                                : XwSetRedPoint::IsSetByServer(WAITS_VALLEY) ? TEAM_PVE
                                : XwTreasure::IsBoxFull()                    ? MBKT
                                                                             : None);
}

static bool IsOn(int type) { return XwLocalActivityDataMgr::Instance->IsActivityOpen(type); }

void XwUIEnterWinPVE::Enabled() {
    using Card = XwEnterWinInfo;
    XwEntryWindow::Enabled();
    HttpMgr::HttpCmdRequest(GetChampionInfoCS{}, true);
    if (const auto training = GetEnterWin(XLJ))
        training->F_SetDoubleDrop(Card::Double((IsOn(ActivityType::E_DOUBLE_EXPERIENCE) ? Card::EXPERIENCE : 0) |
                                               (IsOn(ActivityType::E_DOUBLE_DROPS) ? Card::DROPS : 0)));
    if (const auto raid = GetEnterWin(SDTH))
        raid->F_SetDoubleDrop(IsOn(ActivityType::E_MORE_FROM_MASTERS) ? Card::DROPS : Card::SINGLE);
    if (const auto safari = GetEnterWin(SLDH)) safari->SetNote(Text("SAFARI_OPEN_TIME_SHOW"));
    ShowWaiting();
}
RED_POINT(TrainingBtn) {
    return Errands::CountReturned() + XwDefendCrystalMgr::CountFinished() + XwPvePrePareWindow::CountChests() +
           XwTreasure::IsBoxFull() + XwSetRedPoint::IsSetByServer(WAITS_VALLEY);
}
static std::string Tell(int back) { return back ? Text("MODE_WAITING", back) : ""; }
void XwUIEnterWinPVE::ShowWaiting() {
    if (const auto training = GetEnterWin(XLJ))
        training->SetWaiting(XwPvePrePareWindow::CountChests()      ? Text("MODE_CHEST")
                             : XwPvePrePareWindow::CanSpendEnergy() ? Text("MODE_ENERGY_FULL")
                                                                    : "");
    if (const auto raid = GetEnterWin(SDTH))
        raid->SetNote(Text("RAID_FREE_LEFT", XwUISystem::Mgr<XwActivityMgr>().GetFreeRaidsLeft()));
    if (const auto mine = GetEnterWin(JMSH)) mine->SetWaiting(Tell(XwDefendCrystalMgr::CountFinished()));
    if (const auto errands = GetEnterWin(JLTX)) errands->SetWaiting(Tell(Errands::CountReturned()));
    if (const auto valley = GetEnterWin(TEAM_PVE))
        valley->SetWaiting(XwSetRedPoint::IsSetByServer(WAITS_VALLEY) ? Text("MODE_LAST_BOX") : "");
    if (const auto treasure = GetEnterWin(MBKT)) treasure->SetWaiting(XwTreasure::IsBoxFull() ? Text("MODE_BOX") : "");
}
void XwUIEnterWinPVE::OnTower() {
    if (const auto tower = GetEnterWin(GJZL))
        tower->SetNote(Text("CHAMPION_RESETS", XwChampionLoadMgr::GetResetsLeft()));
}
