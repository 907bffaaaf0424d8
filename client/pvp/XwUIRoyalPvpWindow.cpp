#include "XwUIRoyalPvpWindow.h"

#include "MatchType.h"
#include "WindowKit.h"
#include "XwEnterGameUI.h"
#include "XwMatchSide.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwRealPvpDataMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIRoyalBeforeFight.h"
#include "XwUIRoyalTips.h"
#include "formations.h"
#include "live_fight_matching.h"

static const Singletons::ResetAtLogin s_reset(XwUIRoyalPvpWindow::m_level, XwUIRoyalPvpWindow::v_IsSD);

XW_COMPONENT(XwUIRoyalPvpWindow)

static constexpr size_t CREATURES = 3;

// Each variant has its own line-up.
static Formationtype GetFormation() {
    return XwUIRoyalPvpWindow::v_IsSD ? Formationtype::FORMATION_PVP_ROYAL_SD : Formationtype::FORMATION_PVP_ROYAL;
}

void XwUIRoyalPvpWindow::Created() {
    XwMatchWindow::Created();
    OnReply(&XwUIRoyalPvpWindow::OnRoyal);
    OnReply(&XwUIRoyalPvpWindow::OnLastStanding);
    OnReply(GetFormationsSC::MESSAGE, &XwUIRoyalPvpWindow::ShowOwn);
    OnReply(&XwUIRoyalPvpWindow::OnTimeLimit);
    OnNextDay(&XwUIRoyalPvpWindow::Enabled);  // fights are limited per day
    Messenger::AddListener(XwMacro::E_REAL_PVP_UP_TEAM, this, &XwUIRoyalPvpWindow::SaveTeam);
    m_MatchTimeLabel->SetText(Text("REAL_PVP_OPEN_TIME", v_IsSD ? XwRealPvpDataMgr::GetRoyalSDConfigTimeDay()
                                                                : XwRealPvpDataMgr::GetRoyalConfigTimeDay()));
    GetObject().Find("Title")->GetBelow<KitLabel>()->SetText(Text(v_IsSD ? "ROYAL_TITLE_SD" : "ROYAL_TITLE"));
    m_LabelAD->SetText(Text(v_IsSD ? "ROYAL_MODEL_SD_AD" : "ROYAL_MODEL_PZ_AD"));
    FightOver();
}
void XwUIRoyalPvpWindow::Enabled() {
    HttpMgr::HttpCmdWaitingRequest(v_IsSD ? AnyRequest(RoyalSDBattleCS{}) : RoyalBattleCS{});
}

// ---- The player

void XwUIRoyalPvpWindow::ShowInfo(const PVPBattleSC& info) {
    m_info = info;
    m_level = info.level;
    ShowOwn();
    WarnIfNotCounted(info.isSettlementTime);
}
void XwUIRoyalPvpWindow::ShowOwn() {
    PVPPlayer own = XwMatchSide::GetOwn(XwTeamsData::GetFormation(GetFormation()).GetCards());
    own.score = m_info.score;
    own.ranking = m_info.ranking;
    own.pvpLevel = m_info.level;
    own.pvpWinStreak = m_info.winTimes;
    m_allPlayer.at(0)->Show(own);
    m_MatchTips->SetText(Text("PVP_LEFT_TODAY", m_info.remainingChallengeTimes));
}

void XwUIRoyalPvpWindow::OnClickAdjustment() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_ATTACK, GoGameOpenStyle::GOGAMEOPEN_YES, GetFormation(),
                                Text("ROYAL_TEAM_TITLE"));
}
void XwUIRoyalPvpWindow::SaveTeam(const std::vector<PositionInfo>& team) {
    constexpr size_t PLACES = 6;
    std::string ids;
    for (size_t i = 0; i < PLACES; ++i)
        ids += (i ? "," : "") + std::to_string(i < team.size() ? team[i].v_CardID : CreatureId());
    XwTeamsData::Save(v_IsSD ? TeamType::E_TYPE_RoYAL_SD : TeamType::E_TYPE_RoYAL, ids);
}

// ---- The match

void XwUIRoyalPvpWindow::OnClickStartMatch() {
    const auto tell = [](const char* why) { XwPopupWindow::ShowPopupWindow(Text(why)); };
    const size_t creatures = XwTeamsData::GetFormation(GetFormation()).GetCards().size();
    if (m_info.remainingChallengeTimes < 1) return tell("NO_CHALLENGE");
    if (creatures == 0) return tell("PVP_NO_TEAM");
    if (creatures != CREATURES) return tell("ROYAL_NEED_THREE");
    Search(PVPRequestMatchCS{.type = v_IsSD ? MatchType::LAST_STANDING : MatchType::ROYAL,
                             .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void XwUIRoyalPvpWindow::ShowSearch(bool isOn) {
    SetActive(m_MatchPlane, !isOn);
    SetActive(m_MatchingPlane, isOn);
}
void XwUIRoyalPvpWindow::ShowSeconds(int seconds) {
    m_searchTime->SetText(Text("MATCH_TIME_COUNT", Format("{0:d2}", seconds / 60), Format("{0:d2}", seconds % 60)));
}
// The server refuses the search: the player has run away from such a fight, and must wait for a while.
void XwUIRoyalPvpWindow::OnTimeLimit(const RoyalLimitTimeSC& limit) {
    EndSearch();
    XwUIRoyalTips::F_Create(limit.time);
}

void XwUIRoyalPvpWindow::Present(const PVPGetBattleSC& fight) {
    SetActive(m_MatchPlane, false);
    size_t place = 1;
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players)
            if (player.playerId != XwPlayer::Instance->GetId() && place < m_allPlayer.size())
                m_allPlayer[place++]->Show(player);
}
void XwUIRoyalPvpWindow::Fight(const PVPGetBattleSC& fight) { XwUIRoyalBeforeFight::F_Create(fight, v_IsSD); }
void XwUIRoyalPvpWindow::FightOver() {
    ShowSearch(false);
    for (size_t i = 1; i < m_allPlayer.size(); ++i) m_allPlayer[i]->Clear();
}

void XwUIRoyalPvpWindow::OnClickGameExplain() { XwPvpExplain::Create(XwPvpExplain::ROYAL); }

// ---- Opening its two variants
static void Open(bool lastStanding) {
    const bool isOther = std::exchange(XwUIRoyalPvpWindow::v_IsSD, lastStanding) != lastStanding;
    if (isOther) XwUISystem::Instance->DelUI("XwRoyalMatch");  // it may still be open below the current window
    XwUISystem::Instance->ShowUI("XwRoyalMatch");
}
UI_ROUTE(OPENUI_ROYAL) { Open(false); }
UI_ROUTE(OPENUI_ELF_HJDZ) { Open(false); }
UI_ROUTE(OPENUI_XZDD) { Open(true); }
