#include "XwTeamPvpUIWindow.h"

#include "PvpKind.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwMatchSide.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwRealPvpDataMgr.h"
#include "XwTeamApplyFriendPanel.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUITeamPvpWindow.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "formations.h"

XW_COMPONENT(XwTeamPvpUIWindow)

using Window = XwTeamPvpUIWindow;

static void Say(const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); }
static void Ask(const AnyRequest& request) { HttpMgr::HttpCmdRequest(request, true); }

void XwUITeamPvpWindow::OpenWindowReq() { Ask(Team2PInfoCS{}); }

Ref<Window> Window::Open() {
    const Ref<Object> window = Make("Windows/TeamPvpUIWindow");
    const bool isOpen = XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TEAM_PVP_UI_WINDOW, window);
    return isOpen ? window->GetBelow<Window>() : Ref<Window>();
}
void Window::Create(const Team2PInfoSC& info) {
    if (const auto hall = Open()) {
        hall->m_captain = *info.info;
        hall->ShowTeam();
    }
}
void Window::TeamMateCreate(const Team2PJoinSC& join) {
    if (XwUtils::ParseInt(Text("TEAM_PVP_SWITCH")) == 0) return Say("FUNC_NOT_OPEN");
    if (const auto hall = Open()) hall->OnJoin(join);
}

void Window::Created() {
    m_self = this;
    XwMatchWindow::Created();
    m_presentTime = 2;
    m_offlineText = "OFFLINE_PLAYED_ON";
    OnReply(&Window::OnInviteList);
    OnReply(&Window::OnJoin);
    OnReply(&Window::OnOver, &Window::Leave);
    OnReply(&Window::OnKick);
    OnReply(&Window::OnReady);
    OnReply(PVPRequestMultiMatchCS::MESSAGE, &Window::BeginSearch, QUIET);
    OnReply(&Window::OnFormation);
    OnReply(&Window::OnOwnFormation);
    FightOver();
}

// Ends the pair in whatever way this window was closed. If another hall has replaced it, that one has a pair of its
// own, which must continue.
void Window::MsgProc(int msgID) {
    if (msgID == REMOVED && m_captain.id && m_self == Ref<Window>(*this)) HttpMgr::HttpCmdRequest(Team2PExitCS{});
}
void Window::Leave() {
    m_captain = {};
    Close();
}

bool Window::IsCaptain() const { return m_captain.id == XwPlayer::Instance->GetId(); }

// ---- The pair

static PVPPlayer Describe(const Team2PInfo& info) {
    return {.playerId = info.id,
            .name = info.name,
            .level = info.level,
            .iconUrl = info.icon,
            .score = info.score,
            .defCards = info.formation,
            .ranking = info.rank,
            .pvpLevel = info.rankLevel,
            .pvpWinStreak = info.winTimes};
}

void Window::ShowTeam() {
    const bool hasMate = m_mate.id != 0, isCaptain = IsCaptain();
    m_partnerSearches = !isCaptain;
    m_captainSide->Show(Describe(m_captain));
    if (hasMate) m_mateSide->Show(Describe(m_mate));
    else m_mateSide->Clear();
    SetActive(m_inviteBtn, !hasMate && isCaptain);
    SetActive(m_kickOutBtn, hasMate && isCaptain);
    SetActive(m_prepareState, hasMate && m_isMateReady);
    SetActive(m_matchBtn, isCaptain);
    SetActive(m_prepareBtn, !isCaptain);
    m_prepareLabel->SetText(Text(m_isMateReady ? "TEAM_PVP_NOT_READY" : "TEAM_PVP_READY"));
    m_leftTimes->SetText(Text("PVP_LEFT_TODAY", (isCaptain ? m_captain : m_mate).remainingChallengeTimes));
}

void Window::OnJoin(const Team2PJoinSC& join) {
    XwTeamApplyFriendPanel::CloseBtnListen();
    m_mate = {};
    for (const Team2PInfo& member : join.mate) (member.id == join.playerId ? m_captain : m_mate) = member;
    ShowTeam();
}
void Window::OnKick(const Team2PKickOffSC&) {
    if (!IsCaptain()) {
        Say("TEAM_PVP_REPLACED");
        return Leave();
    }
    m_mate = {};
    m_isMateReady = false;
    ShowTeam();
}
void Window::OnOver(const Team2PExitSC& left) {
    if (left.id != XwPlayer::Instance->GetId()) Say("TEAM_PVP_OVER");
    Leave();
}
void Window::OnReady(const Team2PReadySC& ready) {
    if (ready.id != m_mate.id) return;
    m_isMateReady = ready.ready;
    ShowTeam();
}
void Window::OnFormation(const Team2PSyncFormation& formation) {
    (formation.playerId == m_captain.id ? m_captain : m_mate).formation = formation.formation;
    ShowTeam();
}

// ---- Creatures

void Window::OnClickAdjust() {
    if (!IsCaptain() && m_isMateReady) return Say("TEAM_PVP_WAIT_FIRST");
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_TEAM_PVP);
}
void Window::OnOwnFormation(const GetFormationsSC& teams) {
    if (!std::ranges::count(teams.formations, int(TeamType::E_TYPE_TEAM_PVP), &Formation::type)) return;
    rec::List<Card>& shown = (IsCaptain() ? m_captain : m_mate).formation;
    shown.clear();
    for (const CardPtr& card : XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVP).GetCards())
        shown.push_back(*card);
    ShowTeam();
}

// ---- The teammate

void Window::OnClickInvite() { Ask(Team2PInviteListCS{}); }
void Window::OnInviteList(const Team2PInviteListSC& list) {
    if (list.infos.empty()) Say("TEAM_PVP_NOBODY_FREE");
    else XwTeamApplyFriendPanel::Show(list);
}
void Window::OnClickKick() {
    if (m_isMateReady) return Say("TEAM_PVP_MATE_IS_READY");
    HttpMgr::HttpCmdRequest(Team2PKickOffCS{.id = m_mate.id}, true);
}
void Window::OnClickPrepare() {
    if (m_mate.formation.empty()) return Say("PVP_NO_TEAM");
    HttpMgr::HttpCmdRequest(Team2PReadyCS{.ready = !m_isMateReady}, true);
}
void Window::OnClickClose() { Ask(Team2PExitCS{}); }

// ---- The match

void Window::OnClickMatch() {
    if (!m_mate.id) return Say("TEAM_PVP_NO_MATE");
    if (!m_isMateReady) return Say("TEAM_PVP_MATE_NOT_READY");
    if (m_captain.formation.empty()) return Say("PVP_NO_TEAM");
    if (m_captain.remainingChallengeTimes < 1) return Say("TEAM_PVP_ENOUGH_TODAY");
    if (m_mate.remainingChallengeTimes < 1) return Say("TEAM_PVP_MATE_ENOUGH_TODAY");
    BeginSearch();  // opponents may be found before the reply arrives
    HttpMgr::HttpCmdRequest(PVPRequestMultiMatchCS{.type = PvpKind::TEAM}, true);
}
void Window::BeginSearch() {  // the server tells the teammate's client
    if (!std::exchange(m_wasCancelledEarly, false) && !IsSearching()) StartSearch();
}
void Window::ShowSearch(bool isOn) {
    SetActive(m_idle, !isOn);
    SetActive(m_search, isOn);
    SetActive(m_cancelBtn, isOn && IsCaptain());
}
void Window::ShowSeconds(int seconds) {
    m_searchTime->SetText(Text("MATCH_TIME_COUNT", Format("{0:d2}", seconds / 60), Format("{0:d2}", seconds % 60)));
}
void Window::Present(const PVPGetBattleSC& fight) {
    SetActive(m_idle, false);
    m_isMateReady = false;  // must be confirmed again for the next fight
    size_t place = 0;
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players)
            if (player.playerId != m_captain.id && player.playerId != m_mate.id && place < m_opponents.size())
                m_opponents[place++]->Show(player);
}
void Window::Fight(const PVPGetBattleSC& fight) { GoTeamPvpBattle(fight); }
void Window::FightOver() {
    ShowSearch(false);
    for (const auto& opponent : m_opponents) opponent->Clear();
    if (m_captain.id) ShowTeam();
}

void Window::OnClickRule() {
    XwRealPvpDataMgr::Instance->m_teamLevel = (IsCaptain() ? m_captain : m_mate).rankLevel;
    XwPvpExplain::Create(XwPvpExplain::TEAM);
}
void Window::OnClickRank() { Make("Windows/XwTeamPvpRankPanel"); }

UI_ROUTE(OPENUI_TEAM_PVP) { XwUITeamPvpWindow::OpenWindowReq(); }
