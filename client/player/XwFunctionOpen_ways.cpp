// Where the features are, for their announcements.
#include "Engine.h"
#include "MythicalAnimalTrial.h"
#include "OpenUIStyle.h"
#include "SafariWin.h"
#include "XwCharacterPage.h"
#include "XwCharacterShowPanel.h"
#include "XwCreateTeamPanel.h"
#include "XwDefendCrystalPanel.h"
#include "XwFunctionOpen.h"
#include "XwPeakPvpWindow.h"
#include "XwPhantomTowerWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwTreasure.h"
#include "XwUIDataMgr.h"
#include "XwUIEnterWinPVP.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"

using enum SystemType;
using enum OpenUIStyle;

namespace {

template <OpenUIStyle STYLE>
void Jump() {
    XwUIDataMgr::OpenUI(STYLE);
}
// The button for it is on the foldout panel.
void GoToShare() {
    XwCharacterWindow::Create();
    if (const auto panel = Engine::FindOne<XwCharacterShowPanel>()) panel->ShowMore(true);
}
// The hall logs in to the server of the rings.
void GoToRings() {
    XwUIEnterWinPVP::F_PanelMoveTo(enEnterWinStyle::JDLT);
    XwUISystem::Instance->ShowUI("XwEnterWinPVP");
}

// Features that aren't a page of the creature window or the research window.
// clang-format off
constexpr struct Way {
    int feature;
    void (*go)();
} WAYS[] = {
    {E_TRAINING, &XwPvePrePareWindow::Create}, {E_DAYTASK, &Jump<OPENUI_TASK_EVERYDAY>}, {E_VNFRIEND, &Jump<OPENUI_FRIENDS>},
    {E_HUNTING, &SafariWin::Create}, {E_KING, &Jump<OPENUI_FOURKINGS>}, {E_BATTLE_CENTER, &Jump<OPENUI_DZZX>},
    {E_PVP, &Jump<OPENUI_LMDS>}, {E_VNSHOP, &Jump<OPENUI_SHOP>}, {E_VN_CAPSULE_EGG, &Jump<OPENUI_EGG>},
    {E_BOUNTY_MISSION, &Jump<OPENUI_TASK_REWARD>}, {E_CHAMPION_ROAD, &XwPhantomTowerWindow::Create},
    {E_GUILD, &Jump<OPENUI_GH>}, {E_DAOGUANG_ID, &Jump<OPENUI_SXDG>}, {E_SHARE_CREATURE, &GoToShare},
    {E_FETTER, [] { XwUISystem::Instance->ShowUI("XwFetters"); }}, {E_CHALLENGE_HALL, &Jump<OPENUI_TZLT>},
    {E_PET_COMING_ID, [] { XwUISystem::Instance->ShowUI("XwluckWheel"); }}, {E_HUANGJIA_ID, &Jump<OPENUI_ROYAL>},
    {E_DOUBLE_DUP, &XwCreateTeamPanel::CreateWin}, {E_AREA_TASKS, &Jump<OPENUI_AREA_TASK>},
    {E_FETTER_NEW, &Jump<OPENUI_ELF_FETTER>}, {E_TEAM_PVP, &Jump<OPENUI_TEAM_PVP>},
    {E_LAST_STANDING, &Jump<OPENUI_XZDD>}, {E_OLD_DOOR, &MythicalAnimalTrial::CreatWindow},
    {E_BALANCE_BATTLE, &Jump<OPENUI_JDLS>}, {E_System_Badge, &Jump<OPENUI_BUY_XZ>},
    {E_System_RankList, [] { XwUISystem::Instance->ShowUI("XwArenaChart"); }}, {E_System_Mount, &Jump<OPENUI_BUY_ZQ>},
    {E_System_HomeLand, &Jump<OPENUI_HOMELAND>}, {E_SHAFTS, &XwDefendCrystalPanel::Create},
    {E_ERRANDS, &Jump<OPENUI_SEND_TASK>}, {E_PEAK_PVP, &XwPeakPvpWindow::CreatWindow},
    {E_TREASURE_HUNT, &XwTreasure::CreatWindow}, {E_RINGS, &GoToRings},
};
// clang-format on

}  // namespace

void XwFunctionOpen::SetKnown(int type) {
    if (IsSwitchedByServer(type)) Instance->m_known[size_t(type)] = true;
}
void XwFunctionOpen::GoTo(int type) {
    SetKnown(type);
    if (const auto way = std::ranges::find(WAYS, type, &Way::feature); way != std::end(WAYS)) return way->go();
    const auto page = std::ranges::find(CHARACTER_PAGES, type, &CharacterPageInfo::system);
    if (page != std::end(CHARACTER_PAGES)) XwCharacterWindow::OpenAt(page->name);
    else XwUIResearch::OpenPageOf(type);
}
