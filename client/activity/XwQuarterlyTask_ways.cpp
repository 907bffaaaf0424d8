// Where the pass's tasks lead.
#include "MythicalAnimalTrial.h"
#include "TaskKind.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "WindowKit.h"
#include "XwCharacterWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwDefendCrystalPanel.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGulidWarGo.h"
#include "XwPersonalityDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwPvePrePareWindow.h"
#include "XwQuarterlyPass.h"
#include "XwRiskerShopWindow.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTreasure.h"
#include "XwUIDataMgr.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "XwUIResearch.h"
#include "XwUIWindowMgr.h"
#include "personality_badges_system_activation.h"
#include "xwSendTaskMain.h"

using enum OpenUIStyle;
using enum TaskKind_::Type;

namespace {

void ClosePass() { XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_QUARTERLYPASS); }

void GoToEquipment() {
    constexpr int EQUIPMENT = 7;
    const auto* system = FindRow(XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList,
                                 &XwLocalSystemActiveInfo::m_systemType, EQUIPMENT);
    if (!system) return;
    if (XwPlayer::Instance->m_lv >= system->m_activeAccountLv) XwUIDataMgr::OpenUI(OPENUI_ROLE_EQUIP);
    else XwPopupWindow::ShowPopupWindow(Text("WEAR_FROM_LEVEL", system->m_activeAccountLv));
}
void GoToResearch(int page) { XwUIResearch::OpenPage(page); }
template <OpenUIStyle style>
void Jump() {
    XwUIDataMgr::OpenUI(style);
}

constexpr OpenUIStyle ALWAYS{}, IN_A_GUILD{1};  // besides the systems that open with a level

struct Way {
    int type;
    void (*go)();
    OpenUIStyle gate = ALWAYS;
    const char* refusal = "";
};
// clang-format off
constexpr Way WAYS[] = {
    {LOOK_IN_GRASS, &Jump<OPENUI_WILD_CATCH>}, {8, &Jump<OPENUI_ELF_TUPO>}, {RAISE, &Jump<OPENUI_ELF_TUPO>}, {FEED, [] { XwCharacterWindow::Create(XwCharacterWindow::E_LV_UP_PANEL); }},
    {MASTER, &Jump<OPENUI_FOURKINGS>}, {OWN, &Jump<OPENUI_EGG>},
    {FIGHT, &XwPvePrePareWindow::Create}, {14, &XwPvePrePareWindow::Create}, {114, &XwPvePrePareWindow::Create},
    {15, &XwPhantomTowerWindow::Create, OPENUI_GJZL, "TOWER_FROM_LEVEL"},
    {STAIRS, &XwPhantomTowerWindow::Create, OPENUI_GJZL, "TOWER_FROM_LEVEL"},
    {ARENA, &Jump<OPENUI_DZZX>, OPENUI_DZZX, "ARENA_FROM_LEVEL"}, {LIVE_FIGHT, &Jump<OPENUI_LMDS>, OPENUI_LMDS, "REAL_PVP_FROM_LEVEL"},
    {SUMMON, &Jump<OPENUI_EGG>}, {BUY_GOLD, &Jump<OPENUI_GETGOLD>}, {BUY, &XwRiskerShopWindow::Create}, {48, &Jump<OPENUI_ELF_GT>},
    {BOUNTY, [] { ClosePass(); XwUIDataMgr::OpenUI(OPENUI_TASK_REWARD); }},
    {68, &GoToEquipment}, {LEARN, &Jump<OPENUI_ROLE_POTENCY>},
    {VALLEY, &XwCreateTeamPanel::CreateWin, OPENUI_TEAM_PVE, "CAN_PLAY_TEAM_PVE"},
    {113, &XwCreateTeamPanel::CreateWin, OPENUI_TEAM_PVE, "CAN_PLAY_TEAM_PVE"},
    {WHOLE_DAY, &Jump<OPENUI_TASK_EVERYDAY>}, {101, &Jump<OPENUI_ELF_BREAK>}, {102, &Jump<OPENUI_ELF_BREAK>},
    {103, [] { GoToResearch(0); }},
    {HELP_GUILD, &UnionHallWindow::CreateJS, IN_A_GUILD, "GUILD_JOIN_FIRST"},
    {108, &XwUIPVPAttributeGymsWindow::Create, OPENUI_SXDG, "YARD_FROM_LEVEL"},
    {109, &MythicalAnimalTrial::CreatWindow, OPENUI_ANIMALTRIAL, "COME_BACK_AT_LEVEL"},
    {110, &xwSendTaskMain::CreatWindow, OPENUI_JLTX, "ERRANDS_FROM_LEVEL"},
    {111, [] { ClosePass(); XwTreasure::CreatWindow(); }, OPENUI_MBKT, "TREASURE_FROM_LEVEL"},
    {112, &XwDefendCrystalPanel::Create, OPENUI_JMSH, "MINE_FROM_LEVEL"},
    {116, &XwGulidWarHall::CreatWindow, IN_A_GUILD, "GUILD_WAR_NEEDS_GUILD"},
    {117, [] { GoToResearch(9); }}, {118, [] { GoToResearch(9); }}, {119, [] { GoToResearch(9); }},
    {120, [] { GoToResearch(10); }}, {121, [] { GoToResearch(10); }}, {122, [] { GoToResearch(10); }},
    {123, &Jump<OPENUI_ELF_XGCZ>}, {GIVE_GUILD, &UnionHallWindow::CreateUpPet, IN_A_GUILD, "GUILD_JOIN_FIRST"},
};
// clang-format on

void Go(const Way& way) {
    if (way.gate == IN_A_GUILD) {
        if (!UnionDataLogic::IsJoinUnion()) return XwPopupWindow::ShowPopupWindow(Text(way.refusal));
    } else if (way.gate != ALWAYS && !XwFunctionOpen::MayGo(way.gate, way.refusal)) return;
    way.go();
}

}  // namespace

void XwQuarterlyTask::OnClick() {
    if (!m_isLater && IsReady(m_data)) return XwTaskController::CompleteTask(m_data);
    for (const Way& way : WAYS)
        if (way.type == XwTaskDataMgr::GetConditionType(*m_model)) return Go(way);
}
