#include "XwTeamLists.h"

#include "Difficulties.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCreateTeam.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamRow.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwMakeTeamWin)
XW_COMPONENT(XwInviteWin)
XW_COMPONENT(XwBeInviteWin)
XW_COMPONENT(XwApplyForWin)

namespace {

std::string GetPower(const TeamPlayer& player) { return Text("TEAM_POWER", player.fight); }

}  // namespace

// ---- Teams that look for a teammate

std::vector<const XwLocalVNAreaInfo*> XwMakeTeamWin::GetTeamAreas() {
    std::vector<const XwLocalVNAreaInfo*> areas;
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo())
        if (area.m_areaType == XwSceneDataMgr::SceneType_Duplicate) areas.push_back(&area);
    return areas;
}

void XwMakeTeamWin::CreateWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_APPLY_TEAM_PANEL, Make("Windows/MakeTeamWin"));
}

void XwMakeTeamWin::Created() {
    OnReply(&XwMakeTeamWin::InitApplyList);
    OnReply(TeamApplySC::MESSAGE, &XwMakeTeamWin::OnApplied);
    OnNextDay(&XwMakeTeamWin::Ask);  // the teams change every day
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &XwMakeTeamWin::OnTeam);
    Difficulties::Offer(m_pattern, 1, [this](int diff) { OnPattern(diff); });
    const auto areas = GetTeamAreas();
    MapItemGrid->Fill<KitToggle>("Common/Tab", areas, [this](KitToggle& tab, const XwLocalVNAreaInfo* area, int index) {
        tab.GetObject().GetBelow<KitLabel>()->SetText(area->m_areaName);
        tab.SetGroup(1);
        tab.SetStartsOn(index == 0);
        KitBox::On(tab.GetObject()).onClick = [this, area](Object&) { OnArea(*area); };
    });
    if (areas.empty()) return;
    m_areaId = areas[0]->m_id;
    Ask();
}

void XwMakeTeamWin::OnArea(const XwLocalVNAreaInfo& area) {
    if (area.m_worldId < 1) return XwPopupWindow::ShowPopupWindow(Text("DUP_IS_UN_OPEN_TIP"));
    m_areaId = area.m_id;
    m_diffProgress = 0;
    Ask();
}
void XwMakeTeamWin::Ask() { HttpMgr::HttpCmdWaitingRequest(TeamWaitingListCS{.checkpointId = m_areaId}); }
void XwMakeTeamWin::InitApplyList(const TeamWaitingListSC& list) {
    m_curData = list;
    if (std::exchange(m_hasApplied, false)) XwPopupWindow::ShowPopupWindow(Text("TEAM_READY_APPLY_TIP"));
    if (!m_diffProgress) m_diffProgress = std::max(1, list.diff);
    m_pattern->SetText(Difficulties::GetName(m_diffProgress));
    ShowTeams();
}
void XwMakeTeamWin::OnPattern(int diff) {
    m_diffProgress = diff;
    Ask();  // there may be new teams
}

void XwMakeTeamWin::ShowTeams() {
    std::vector<TeamWaitingInfo> teams;
    for (const TeamWaitingInfo& team : m_curData.infos)
        if (team.info && team.info->diff == m_diffProgress && !team.info->players.empty() &&
            m_curData.diff >= m_diffProgress)
            teams.push_back(team);
    SetActive(NullTip, teams.empty());
    m_nullText->SetText(Text(m_curData.diff < m_diffProgress ? "TEAM_CUR_DIFF_LOCK_TIP" : "TEAM_CUR_HAVE_NULL"));
    ApplyItemGrid->Fill<XwTeamRow>("Windows/TeamRow", teams, [](XwTeamRow& row, const TeamWaitingInfo& team) {
        const int id = team.info->id;
        const auto apply = [id] { HttpMgr::HttpCmdWaitingRequest(TeamApplyCS{.id = id}); };
        row.Show(team.info->players[0], Text("TEAM_LEVEL_LIMIT", team.info->levelLimit))
            .Yes(team.apply ? "TEAM_ALREADY_APPLY" : "TEAM_APPLY_BTN_NAME",
                 team.apply ? XwTeamRow::Press() : XwTeamRow::Press(apply));
    });
}

void XwMakeTeamWin::OnTeam() {  // the player is in a team now
    Close();
    XwTeamInfoPanel::CreateWin();
}
void XwMakeTeamWin::OnApplied() {  // if the captain accepts immediately, this window closes before the list arrives
    m_hasApplied = true;
    Ask();
}
void XwMakeTeamWin::CreateBtnClick() {
    XwCreateTeam::CreateWin(m_areaId, std::min(m_diffProgress, std::max(1, m_curData.diff)), false);
}
void XwMakeTeamWin::BeInvitedBtnClick() { XwBeInviteWin::CreateWin(); }
void XwMakeTeamWin::RuleBtnClick() { XwTeamRuleWin::CreateWin("TEAM_RULE_DESC"); }

// ---- Players to invite

void XwInviteWin::CreateWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_INVITE_WIN, Make("Windows/InviteWin"));
}
void XwInviteWin::Created() {
    OnReply(&XwInviteWin::Init);
    OnReply(&XwInviteWin::UpdatePlayerInfo);
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &XwInviteWin::OnTeam);
    HttpMgr::HttpCmdWaitingRequest(TeamInvitePlayerListCS{});
}
void XwInviteWin::OnTeam() {  // closes the window once there is a teammate
    if (XwTeamDataMgr::GetTeammate()) Close();
}
void XwInviteWin::Init(const TeamInvitePlayerListSC& list) {
    m_data = list;
    for (auto* infos : {&m_data.friendInfos, &m_data.guildInfos})
        std::erase_if(*infos, [](const TeamInviteInfo& info) { return !info.player; });
    Show();
}
void XwInviteWin::UpdatePlayerInfo(const TeamInviteSC& invited) {
    for (auto* list : {&m_data.friendInfos, &m_data.guildInfos})
        for (TeamInviteInfo& info : *list)
            if (info.player->id == invited.id) info.invite = true;
    Show();
}
void XwInviteWin::OnFriends() {
    m_isGuild = false;
    Show();
}
void XwInviteWin::OnGuild() {
    m_isGuild = true;
    Show();
}
void XwInviteWin::Show() {
    const auto& players = m_isGuild ? m_data.guildInfos : m_data.friendInfos;
    SetActive(NullTip, players.empty());
    m_nullText->SetText(Text(m_isGuild ? "TEAM_INVITE_GUILD_TIP" : "TEAM_INVITE_FRIEND_TIP"));
    m_grid->Fill<XwTeamRow>("Windows/TeamRow", players, [](XwTeamRow& row, const TeamInviteInfo& info) {
        const PlayerId id = info.player->id;
        const auto invite = [id] { HttpMgr::HttpCmdWaitingRequest(TeamInviteCS{.id = id}); };
        row.Show(*info.player, GetPower(*info.player))
            .Yes(info.invite ? "TEAM_READLY_INVITE_BTN" : "TEAM_INVITE_HIM",
                 info.invite ? XwTeamRow::Press() : XwTeamRow::Press(invite));
    });
}

// ---- Invitations to the player

void XwBeInviteWin::CreateWin() { Make("Windows/BeInviteWin"); }
void XwBeInviteWin::Created() {
    OnReply(&XwBeInviteWin::Show);
    OnReply(&XwBeInviteWin::OnTurnedDown);
    OnReply(TeamAcceptInvitedSC::MESSAGE, &XwBeInviteWin::CloseWindow, &XwBeInviteWin::OnRefused);
    HttpMgr::HttpCmdWaitingRequest(TeamInvitedListCS{});
}
void XwBeInviteWin::Show(const TeamInvitedListSC& list) {
    m_list = list;
    SetActive(NullTip, list.info.empty());
    ItemGrid->Fill<XwTeamRow>("Windows/TeamRow", list.info, [this](XwTeamRow& row, const TeamInfo& team) {
        constexpr int DOUBLE_BATTLE = 1;
        const auto area = XwSceneDataMgr::GetAreaInfo(team.checkPointId);
        const int id = team.id;
        std::string aim = area ? area->m_areaName : "";
        if (team.type == DOUBLE_BATTLE) aim = Text("DOUBLE_BATTLE_TIP");
        row.Show(team.players.empty() ? TeamPlayer() : team.players[0], aim)
            .Yes("TEAM_AGREE", [this, id] { Accept(id); })
            .No("REFUSE", [id] { HttpMgr::HttpCmdWaitingRequest(RefuseInviteCS{.teamId = id}); });
    });
}
void XwBeInviteWin::Remove(int teamId) {
    std::erase_if(m_list.info, [=](const TeamInfo& team) { return team.id == teamId; });
    Show(TeamInvitedListSC(m_list));
}
void XwBeInviteWin::OnTurnedDown(const RefuseInviteSC& refused) { Remove(refused.teamId); }
void XwBeInviteWin::Accept(int teamId) {
    m_accepted = teamId;
    HttpMgr::HttpCmdWaitingRequest(TeamAcceptInvitedCS{.id = teamId});
}
void XwBeInviteWin::OnRefused() {  // the team has ended, or is full
    Remove(m_accepted);
}
void XwBeInviteWin::CloseWindow() { Destroy(GetObject()); }

// ---- Requests to join the player's team

void XwApplyForWin::CreateWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_APPLY_TEAM_WIN, Make("Windows/ApplyForWin"));
}
void XwApplyForWin::Created() {
    OnReply(&XwApplyForWin::Show);
    OnReply(&XwApplyForWin::OnTurnedDown);
    OnReply(AgreeApplyCS::MESSAGE, &XwApplyForWin::Close, &XwApplyForWin::OnRefused);
    HttpMgr::HttpCmdWaitingRequest(TeamApplyListCS{});
}
void XwApplyForWin::Show(const TeamApplyListSC& list) {
    m_list = list;
    SetActive(NullTip, list.players.empty());
    ItemGrid->Fill<XwTeamRow>("Windows/TeamRow", list.players, [this](XwTeamRow& row, const TeamPlayer& player) {
        const PlayerId id = player.id;
        row.Show(player, GetPower(player)).Yes("TEAM_AGREE", [this, id] { Agree(id); }).No("REFUSE", [id] {
            HttpMgr::HttpCmdWaitingRequest(RefuseApplyCS{.id = id});
        });
    });
}
void XwApplyForWin::OnTurnedDown(const RefuseApplySC& refused) { Remove(refused.id); }
void XwApplyForWin::Remove(PlayerId playerId) {
    std::erase_if(m_list.players, [=](const TeamPlayer& player) { return player.id == playerId; });
    Show(TeamApplyListSC(m_list));
}
void XwApplyForWin::Agree(PlayerId playerId) {
    m_agreed = playerId;
    HttpMgr::HttpCmdWaitingRequest(AgreeApplyCS{.id = playerId});
}
void XwApplyForWin::OnRefused() { Remove(m_agreed); }
