#include "XwTeamInfoPanel.h"

#include "Difficulties.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAdvenConfirmWin.h"
#include "XwCreateTeam.h"
#include "XwDupEntSeleWin.h"
#include "XwDupMgr.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamLists.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwTeamInfoPanel)

using Panel = XwTeamInfoPanel;
using Mgr = XwTeamDataMgr;

void Panel::CreateWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TEAM_INFO_WIN, Make("Windows/TeamInfoPanel"));
}

void Panel::Created() {
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &Panel::Init);
    Messenger::AddListener(XwMacro::E_TEAM_OUT_STATE, this, &Panel::Close);
    OnReply(TeamMateReadySC::MESSAGE, &Panel::ShowReady);
    OnReply(&Panel::OnChanging);
    OnReply(&Panel::OnChanged, QUIET);  // the window that requested the change shows refusals
    OnReply(TeamOverCS::MESSAGE, &Panel::OnDissolved);
    // The captain may begin a fight while this player is asked whether to leave.
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] {
                               XwQueryWindow::Withdraw({this, &Panel::Leave});
                           }));
    Init();
}

void Panel::Init() {
    const TeamInfo* team = Mgr::GetTeam();
    if (!team) return;
    SetTarget(team->checkPointId, team->diff);
    const int minChallenges = XwUtils::ParseInt(Text("DUP_ESCAPE_RATE_SHOW_NUM"));
    const auto show = [&](size_t side, const TeamPlayer& player) {
        m_names[side]->SetText(player.name);
        m_levels[side]->SetText(Text("LEVEL", player.level));
        m_powers[side]->SetText(std::to_string(player.fight));
        const bool isKnown = player.challenge >= std::max(1, minChallenges);
        m_escapes[side]->SetText(Format("{0}%", isKnown ? player.escape * 100 / player.challenge : 0));
        XwCommon::ShowPortrait(m_icons[side], player.icon);
    };
    if (Mgr::GetCaptain()) show(0, *Mgr::GetCaptain());
    const TeamPlayer* mate = Mgr::GetTeammate();
    if (mate) show(1, *mate);
    const bool leads = Mgr::IsCaptain();
    SetActive(OthPlaInfo, mate != nullptr);
    SetActive(NullPlaTip, !mate);
    SetActive(ChangeBtn, leads);
    SetActive(KickOutBtn, leads && mate);
    SetActive(InviteBtn, !mate);
    SetActive(ApplyForBtn, leads && !mate);
    ShowReady();
}

void Panel::SetTarget(int checkPointId, int diff) {
    const auto area = XwSceneDataMgr::GetAreaInfo(checkPointId);
    LbTip->SetText(Text("TEAM_TARGET", area ? area->m_areaName : ""));
    LbPattaren->SetText(Difficulties::GetName(diff));
}

void Panel::ShowReady() {
    const bool isReady = Mgr::IsReady();
    SpReady->SetSpriteName(isReady ? "check" : "clock");
    const char* text = Mgr::IsCaptain() ? "TEAM_BEGIN_ADVENTURE" : isReady ? "TEAM_ADVEN_CANCEL" : "TEAM_ADVEN_BEGIN";
    XwCommon::SetButtonState(
        AdvenBtn, isReady && !Mgr::IsCaptain() ? XwCommon::BTN_STATE_CANCEL : XwCommon::BTN_STATE_CONFIRM, Text(text));
}
void Panel::OnChanging(const TeamMasterChangeStatusSC& changing) {
    SetActive(CaptainIsChangeTip, changing.status && !Mgr::IsCaptain());
}
void Panel::OnChanged(const TeamMasterChangeSC& change) {
    SetTarget(change.checkPointId, change.diff);
    SetActive(CaptainIsChangeTip, false);
}

void Panel::AdvenBtnClick() {
    if (!Mgr::IsCaptain()) return HttpMgr::HttpCmdWaitingRequest(TeamMateReadyCS{.confirm = !Mgr::IsReady()});
    if (!Mgr::GetTeammate()) return XwPopupWindow::ShowPopupWindow(Text("TEAM_NEEDS_TWO"));
    XwDupEntSeleWin::CreateWin();
}
void Panel::SetOut() {
    if (!Mgr::GetTeammate()) return XwPopupWindow::ShowPopupWindow(Text("TEAM_NEEDS_TWO"));
    if (!Mgr::IsReady()) return XwPopupWindow::ShowPopupWindow(Text("TEAM_MATE_NOT_READY"));
    XwAdvenConfirmWin::CreateWin();
    HttpMgr::HttpCmdWaitingRequest(TeamProposeStartCS{});
}
void Panel::ChangeBtnClick() {
    const TeamInfo* team = Mgr::GetTeam();
    if (!team) return;
    HttpMgr::HttpCmdWaitingRequest(TeamMasterChangeStatusCS{.status = true});
    XwCreateTeam::CreateWin(team->checkPointId, team->diff, true);
}
void Panel::KickOutBtnClick() {
    const TeamPlayer* mate = Mgr::GetTeammate();
    if (!mate) return;
    const auto send = [id = mate->id] { HttpMgr::HttpCmdWaitingRequest(TeamKickOffCS{.id = id}); };
    if (XwDupMgr::IsIn()) XwCommon::Ask(Text("TEAM_KICK_ASK", mate->name), Callback<>(this, send));
    else send();
}
void Panel::InviteBtnClick() { XwInviteWin::CreateWin(); }
void Panel::ApplyForBtnClick() { XwApplyForWin::CreateWin(); }
void Panel::LeaveBtnClick() {
    if (XwDupMgr::IsIn()) XwCommon::Ask(Text("TEAM_LEAVE_VALLEY_ASK"), {this, &Panel::Leave});
    else Leave();
}
void Panel::Leave() {
    HttpMgr::HttpCmdWaitingRequest(TeamOverCS{});
    Close();
}
// Players who leave the team themselves have closed this window already.
void Panel::OnDissolved() {
    if (!Mgr::IsCaptain()) XwPopupWindow::ShowPopupWindow(Text("TEAM_CAPTAIN_EXIT_TIP"));
    Close();
}
void Panel::RuleBtnClick() { XwTeamRuleWin::CreateWin("TEAM_RULE_DESC"); }
