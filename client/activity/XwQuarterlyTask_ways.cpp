// The windows that buttons of season pass tasks open. Types that aren't listed use XwTaskController::JumpToTaskTarget,
// like the tasks of all other features.
#include "MythicalAnimalTrial.h"
#include "OpenUIStyle.h"
#include "TaskKind.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCreateTeamPanel.h"
#include "XwDefendCrystalPanel.h"
#include "XwFunctionOpen.h"
#include "XwGulidWarGo.h"
#include "XwPvePrePareWindow.h"
#include "XwQuarterlyPass.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTreasure.h"
#include "XwUIDataMgr.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "XwUIResearch.h"
#include "XwUIWindowMgr.h"
#include "xwSendTaskMain.h"

using enum OpenUIStyle;
using enum TaskKind_::Type;

namespace {

void ClosePass() { XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_QUARTERLYPASS); }
void GoToGuildWar() {
    if (UnionDataLogic::IsJoinUnion()) XwGulidWarHall::CreatWindow();
    else XwPopupWindow::ShowPopupWindow(Text("GUILD_WAR_NEEDS_GUILD"));
}
template <XwUIResearch::Page PAGE>
void GoToResearch() {
    XwUIResearch::OpenPage(PAGE);
}
template <OpenUIStyle STYLE>
void Jump() {
    XwUIDataMgr::OpenUI(STYLE);
}

constexpr struct Way {
    int type;
    void (*go)();
    OpenUIStyle gate{};  // feature whose required level is checked first; 0: no check
} WAYS[] = {
    {LOOK_IN_GRASS, &Jump<OPENUI_WILD_CATCH>},
    {OWN, &Jump<OPENUI_EGG>},
    {BOUNTY,
     [] {
         ClosePass();
         XwTaskController::Open(XwTaskController::REWARD_TASK_TAB);
     },
     OPENUI_REWARD_TASK},
    {108, &XwUIPVPAttributeGymsWindow::Create, OPENUI_SXDG},
    {109, &MythicalAnimalTrial::CreatWindow, OPENUI_ANIMALTRIAL},
    {110, &xwSendTaskMain::CreatWindow, OPENUI_JLTX},
    {111,
     [] {
         ClosePass();
         XwTreasure::CreatWindow();
     },
     OPENUI_MBKT},
    {112, &XwDefendCrystalPanel::Create, OPENUI_JMSH},
    {113, &XwCreateTeamPanel::CreateWin, OPENUI_TEAM_PVE},
    {114, &XwPvePrePareWindow::Create},
    {116, &GoToGuildWar},
    {117, &GoToResearch<XwUIResearch::STUDY>},
    {118, &GoToResearch<XwUIResearch::STUDY>},
    {119, &GoToResearch<XwUIResearch::STUDY>},
    {120, &GoToResearch<XwUIResearch::TAKE_ITEM>},
    {121, &GoToResearch<XwUIResearch::TAKE_ITEM>},
    {122, &GoToResearch<XwUIResearch::TAKE_ITEM>},
    {123, &Jump<OPENUI_ELF_XGCZ>},
};

}  // namespace

void XwQuarterlyTask::OnClick() {
    if (!m_isLater && IsReady(m_data)) return XwTaskController::CompleteTask(m_data);
    const auto way = std::ranges::find(WAYS, XwTaskDataMgr::GetConditionType(*m_model), &Way::type);
    if (way == std::end(WAYS)) XwTaskController::JumpToTaskTarget(*m_model);
    else if (!way->gate || XwFunctionOpen::CheckLevel(way->gate)) way->go();
}
