#include "XwBattleResultPvpPanels.h"

#include "KitWidgets.h"
#include "OnReply.h"
#include "PvpKind.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPlayer.h"
#include "XwRealPvpDataMgr.h"
#include "arena.h"

XW_COMPONENT(XwBattleResultPvpPanel)
XW_COMPONENT(XwBattleResultRealPvpPanel)
XW_COMPONENT(XwBattleResultArenaPanel)
XW_COMPONENT(XwBattleResultRoadMuseumPvpPanel)
XW_COMPONENT(XwBattleResultHonorPvpPanel)

void XwBattleResultPvpPanel::RememberStanding() {
    m_booksBefore = XwPlayer::Instance->m_pvpBook;
    m_medalsBefore = XwPlayer::Instance->m_realPvpMedal;
    m_yardScoreBefore = XwPVPRoadMuseumDataMgr::GetRoadMuseumScore();
    m_infosBefore = XwRealPvpDataMgr::Instance->m_infos;
}

void XwBattleResultPvpPanel::Show(bool isWin, const std::string& score, const std::string& second) {
    ShowPlayer();
    m_scoreLabel->SetText(score);
    m_honorLabel->SetText(second);
    SetActive(m_scoreSet, !(score + second).empty());
    SetActive(m_rankSet, false);
    SetActive(m_notInTimeTip, false);
    Open(isWin);
    ShowTeam(XwBattleDataMgr::m_currInstanceInfo.m_playerCardList);  // the line-up may have changed since
}

std::string XwBattleResultPvpPanel::Change(int change) { return (change > 0 ? "+" : "") + std::to_string(change); }

void XwBattleResultPvpPanel::ShowRank(int from, int to) {
    SetActive(m_rankSet, true);
    SetActive(m_rankChangeSet, from != to);
    m_currRankSprite->SetSpriteName("DW_" + std::to_string(from == to ? to : from));
    m_nextRankSprite->SetSpriteName("DW_" + std::to_string(to));
}

// Returns the rank to show as the old one. A victory never shows a fall in rank, a defeat never a rise.
static int RankBefore(int before, int now, bool isWin) { return (isWin ? now > before : now < before) ? before : now; }

// ---- Live fights

void XwBattleResultRealPvpPanel::Created() {
    XwBattleResultPvpPanel::Created();
    OnReply(&XwBattleResultRealPvpPanel::OnInfo);
}
void XwBattleResultRealPvpPanel::OnInfo(const PVPBattleSC& info) { SetActive(m_notInTimeTip, !info.isSettlementTime); }

void XwBattleResultRealPvpPanel::ShowResult(const PVPBattleResult& result, bool isWin, int getScore) {
    const bool isPeak = XwBattleDataMgr::m_currInstanceInfo.m_isTeamRoundBattle;
    const PeakBattleSC& peak = XwRealPvpDataMgr::Instance->m_peak;
    const int score = isPeak ? peak.score : m_infosBefore.score;
    const int level = isPeak ? peak.level : m_infosBefore.level;
    if (result.battleType == PvpKind::FRIENDLY)
        return Show(isWin, Text("PVP_FOR_FUN"),
                    isWin && XwBattleDataMgr::now.m_hasGivenUp ? Text("REAL_PVP_OP_QUIT") : "");
    const int change = getScore != 0 ? getScore : result.score - score;
    Show(isWin, Text("BATTLE_RS_SCORE_CHANGE", result.score, Change(change)),
         Text("BATTLE_RS_MEDALS", Change(result.medal - m_medalsBefore)));
    ShowRank(RankBefore(level, result.level, isWin), result.level);
    SetActive(m_notInTimeTip, !isPeak && !m_infosBefore.isSettlementTime);
}

// ---- Arena

void XwBattleResultArenaPanel::ShowResult(const EndChallengeSC& result, bool isWin, int oldScore, int oldRank) {
    Show(isWin, Text("BATTLE_RS_SCORE_CHANGE", result.score, Change(result.score - oldScore)),
         Text("BATTLE_RS_GLORY", result.glory - m_booksBefore));
    ShowRank(RankBefore(oldRank, result.level, isWin), result.level);
}

// ---- Road museum

void XwBattleResultRoadMuseumPvpPanel::ShowResult(const PVPBattleResult& result, bool isWin) {
    if (result.battleType == PvpKind::BALANCE) return Show(isWin, "");
    const int change = result.score - m_yardScoreBefore;
    Show(isWin, Text("BATTLE_RS_SCORE_TIP", result.score) +
                    Format(isWin ? " [00ff00](+{0})[-]" : " [ff0000]({0})[-]", change));
}

// ---- Balance battle

void XwBattleResultHonorPvpPanel::ShowResult(bool isWin) {
    const BalanceBattleInfo& run = XwRealPvpDataMgr::Instance->m_jdlsData;
    Show(isWin, Text("BATTLE_RS_RUN_WON", run.winNum + isWin), Text("BATTLE_RS_RUN_LOST", run.defeatNum + !isWin));
}
