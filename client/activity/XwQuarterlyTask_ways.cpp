// The windows that buttons of season pass tasks open. Types that aren't listed use
// XwMainPlayerController::JumpToTaskTarget, like the tasks of all other features.
#include "OpenUIStyle.h"
#include "TaskKind.h"
#include "XwFunctionOpen.h"
#include "XwMainPlayerController.h"
#include "XwQuarterlyPass.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

using enum OpenUIStyle;
using enum TaskKind_::Type;

static constexpr struct Way {
    int type;
    OpenUIStyle place;
    OpenUIStyle gate{};  // feature whose required level is checked first; 0: no check
    bool closesPass = false;
} WAYS[] = {
    {LOOK_IN_GRASS, OPENUI_WILD_CATCH},
    {OWN, OPENUI_EGG},
    {BOUNTY, OPENUI_TASK_REWARD, OPENUI_REWARD_TASK, true},
    {108, OPENUI_YARDS, OPENUI_SXDG},
    {109, OPENUI_ANIMALTRIAL, OPENUI_ANIMALTRIAL},
    {110, OPENUI_SEND_TASK},
    {111, OPENUI_MBKT, OPENUI_MBKT, true},
    {112, OPENUI_JMSH},
    {113, OPENUI_TEAM_PVE, OPENUI_TEAM_PVE},
    {114, OPENUI_TRAINING},
    {116, OPENUI_SOCIATY_FIGHT},
    {117, OPENUI_RESEARCH_STUDY},
    {118, OPENUI_RESEARCH_STUDY},
    {119, OPENUI_RESEARCH_STUDY},
    {120, OPENUI_RESEARCH_SMITH},
    {121, OPENUI_RESEARCH_SMITH},
    {122, OPENUI_RESEARCH_SMITH},
    {123, OPENUI_ELF_XGCZ},
};

void XwQuarterlyTask::OnClick() {
    if (!m_isLater && IsReady(m_data)) return XwTaskController::CompleteTask(m_data);
    const auto way = std::ranges::find(WAYS, XwTaskDataMgr::GetConditionType(*m_model), &Way::type);
    if (way == std::end(WAYS)) XwMainPlayerController::JumpToTaskTarget(*m_model);
    else if (!way->gate || XwFunctionOpen::CheckLevel(way->gate)) {
        if (way->closesPass) XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_QUARTERLYPASS);
        XwUIDataMgr::OpenUI(way->place);
    }
}
