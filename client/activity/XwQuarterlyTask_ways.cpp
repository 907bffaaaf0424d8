// Where the pass's tasks lead.
#include "MythicalAnimalTrial.h"
#include "TaskKind.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "WindowKit.h"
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
    else XwPopupWindow::ShowPopupWindow(Text("ACTIVITY_TITLE_1129", system->m_activeAccountLv));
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
    {LOOK_IN_GRASS, &Jump<OPENUI_WILD_CATCH>}, {8, &Jump<OPENUI_ELF_TUPO>}, {RAISE, &Jump<OPENUI_ELF_TUPO>}, {FEED, &Jump<OPENUI_ELF_EXP>},
    {MASTER, &Jump<OPENUI_FOURKINGS>}, {OWN, &Jump<OPENUI_EGG>},
    {FIGHT, &XwPvePrePareWindow::Create}, {14, &XwPvePrePareWindow::Create}, {114, &XwPvePrePareWindow::Create},
    {15, &XwPhantomTowerWindow::Create, OPENUI_GJZL, "ACTIVITY_TITLE_234"},
    {STAIRS, &XwPhantomTowerWindow::Create, OPENUI_GJZL, "ACTIVITY_TITLE_234"},
    {ARENA, &Jump<OPENUI_DZZX>, OPENUI_DZZX, "ACTIVITY_TITLE_220"}, {LIVE_FIGHT, &Jump<OPENUI_LMDS>, OPENUI_LMDS, "ACTIVITY_TITLE_222"},
    {SUMMON, &Jump<OPENUI_EGG>}, {BUY_GOLD, &Jump<OPENUI_GETGOLD>}, {BUY, &XwRiskerShopWindow::Create}, {48, &Jump<OPENUI_ELF_GT>},
    {BOUNTY, [] { ClosePass(); XwUIDataMgr::OpenUI(OPENUI_TASK_REWARD); }},
    {68, &GoToEquipment}, {LEARN, &Jump<OPENUI_ROLE_POTENCY>},
    {VALLEY, &XwCreateTeamPanel::CreateWin, OPENUI_TEAM_PVE, "CAN_PLAY_TEAM_PVE"},
    {113, &XwCreateTeamPanel::CreateWin, OPENUI_TEAM_PVE, "CAN_PLAY_TEAM_PVE"},
    {WHOLE_DAY, &Jump<OPENUI_TASK_EVERYDAY>}, {101, &Jump<OPENUI_ELF_BREAK>}, {102, &Jump<OPENUI_ELF_BREAK>},
    {103, [] { GoToResearch(0); }},
    {HELP_GUILD, &UnionHallWindow::CreateJS, IN_A_GUILD, "ACTIVITY_TITLE_1190"},
    {108, &XwUIPVPAttributeGymsWindow::Create, OPENUI_SXDG, "ACTIVITY_TITLE_568"},
    {109, &MythicalAnimalTrial::CreatWindow, OPENUI_ANIMALTRIAL, "ACTIVITY_TITLE_181"},
    {110, &xwSendTaskMain::CreatWindow, OPENUI_JLTX, "ACTIVITY_TITLE_1087"},
    {111, [] { ClosePass(); XwTreasure::CreatWindow(); }, OPENUI_MBKT, "ACTIVITY_TITLE_1105"},
    {112, &XwDefendCrystalPanel::Create, OPENUI_JMSH, "CryStal_Desc31"},
    {116, &XwGulidWarHall::CreatWindow, IN_A_GUILD, "ACTIVITY_TITLE_841"},
    {117, [] { GoToResearch(9); }}, {118, [] { GoToResearch(9); }}, {119, [] { GoToResearch(9); }},
    {120, [] { GoToResearch(10); }}, {121, [] { GoToResearch(10); }}, {122, [] { GoToResearch(10); }},
    {123, &Jump<OPENUI_ELF_XGCZ>}, {GIVE_GUILD, &UnionHallWindow::CreateUpPet, IN_A_GUILD, "ACTIVITY_TITLE_1190"},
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
    if (!m_isLater && IsReady(m_data)) return HttpMgr::HttpCmdWaitingRequest(CompleteTaskCS{.id = m_data.id});
    for (const Way& way : WAYS)
        if (way.type == XwTaskDataMgr::GetConditionType(*m_model)) return Go(way);
}
