#include "XwDupEntSeleWin.h"

#include "Difficulties.h"
#include "WindowKit.h"
#include "XwConfig.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "valley_for_two.h"

XW_COMPONENT(XwDupEntSeleWin)

using Mgr = XwTeamDataMgr;

void XwDupEntSeleWin::CreateWin() { Make("Duplicate/DupSelectWin"); }
void XwDupEntSeleWin::Created() {
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &XwDupEntSeleWin::Init);
    Messenger::AddListener(XwMacro::E_TEAM_OUT_STATE, this, &XwDupEntSeleWin::CloseWindow);
    OnReply(&XwDupEntSeleWin::OnDungeons);
    OnReply(TeamMateReadySC::MESSAGE, &XwDupEntSeleWin::Init, QUIET);
    OnReply(TeamMasterChangeSC::MESSAGE, &XwDupEntSeleWin::Init, &XwDupEntSeleWin::Init);
    for (size_t i = 0; i < m_patterns.size(); ++i)
        m_patterns[i]->GetObject().GetBelow<KitLabel>()->SetText(Difficulties::GetName(int(i) + 1));
    HttpMgr::HttpCmdWaitingRequest(DoubleZoneInfoCS{});
    Init();
}
void XwDupEntSeleWin::OnDungeons(const DoubleZoneInfoSC& dungeons) {
    const TeamInfo* team = Mgr::GetTeam();
    const auto dungeon = team ? FindRow(dungeons.infos, &DoubleZoneInfo::id, team->checkPointId) : nullptr;
    if (dungeon) m_open = std::max(1, int(dungeon->diff));
    Init();
}

void XwDupEntSeleWin::Init() {
    const TeamInfo* team = Mgr::GetTeam();
    if (!team) return;
    const auto area = XwSceneDataMgr::GetAreaInfo(team->checkPointId);
    LbTitle->SetText(Text("TEAM_TARGET", area ? area->m_areaName : ""));
    const TeamPlayer* players[] = {Mgr::GetCaptain(), Mgr::GetTeammate()};
    for (size_t i = 0; i < std::size(players); ++i) {
        m_names[i]->SetText(players[i] ? players[i]->name : "");
        SetActive(m_icons[i], players[i]);
        if (players[i]) XwCommon::ShowPortrait(m_icons[i], players[i]->icon);
    }
    SetActive(SeleIcon2, players[1] && Mgr::IsReady());
    for (size_t i = 0; i < m_patterns.size(); ++i) {
        m_patterns[i]->SetValue(int(i) + 1 == team->diff);
        SetActive(m_locks[i], int(i) + 1 > m_open);
    }
}

void XwDupEntSeleWin::OnPattern(int chosen) {
    const TeamInfo* team = Mgr::GetTeam();
    if (!team || chosen == team->diff) return;
    if (chosen > m_open) {
        XwPopupWindow::ShowPopupWindow(Text("DUP_BTN_LOCK_TIP"));
        return Init();
    }
    HttpMgr::HttpCmdWaitingRequest(TeamMasterChangeCS{.checkPointId = team->checkPointId,
                                                      .diff = chosen,
                                                      .levelLimit = team->levelLimit,
                                                      .secret = Mgr::Instance->m_isSecret});
}
void XwDupEntSeleWin::EnterBtnClick() {
    if (!Mgr::IsReady()) return XwPopupWindow::ShowPopupWindow(Text("DUP_MEMBER_NOT_READLY"));
    CloseWindow();
    XwTeamInfoPanel::SetOut();
}
void XwDupEntSeleWin::CloseWindow() { Destroy(GetObject()); }
