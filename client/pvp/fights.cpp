// Fights in the arena, and live fights between players.
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PvpKind.h"
#include "Replies.h"
#include "TcpLcMgr.h"
#include "XwArena.h"
#include "XwArenaMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleResultPvpPanels.h"
#include "XwBattleUICtrl.h"
#include "XwConfig.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwJdlsWindow.h"
#include "XwMatchWindow.h"
#include "XwPlayer.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "arena.h"
#include "live_fight.h"
#include "live_fight_matching.h"

using Data = XwBattleDataMgr;

template <class Panel>
static Panel& OpenPanel() {
    return *XwBattleUICtrl::SharedInstance()->OpenResult().GetObject().GetBelow<Panel>(true);
}

static BgMusicType PvpMusic(const BattleInfo&) { return BgMusicType::E_PVP_BATTLE; }

// ---- The arena: against the team of a player who needn't be online
static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }

void XwArena::OnNormalPvpBattle(const BattleInfo::Cards& own, const BattleInfo::Cards& enemies, PlayerId targetId,
                                const std::string& targetName, const std::string& targetModelName) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_PVP, own, true);
    info.m_enemyList = enemies;
    info.m_targetId = targetId;
    info.m_targetName = targetName;
    info.m_targetAvatarName = targetModelName;
    XwBattleManager::BeginWithoutFlash([info] { XwInstanceItem::GoBattle(info); });
    XwBattleManager::Ask(StartChallengeCS{.targetId = targetId,
                                          .fights = XwGameEntityUtils::GetCharacterPowerList(own),
                                          .playerInfoVerify = GetVerify()});
}

REPLIES(arena_fights) {
    OnReply(
        StartChallengeCS::MESSAGE, [] { XwBattleManager::OnServerAgreed(StartChallengeCS::MESSAGE); },
        &XwBattleManager::Refused);
}

static void ReportArena(XwBattleEntityManager&, bool won) {
    EndChallengeCS report{.isWin = won, .playerInfoVerify = GetVerify()};
    if (won) {
        report.damageCount = Data::GetSelfPlayerEntity()->GetDamageStatistics();
        report.fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetSimuPvpCardList());
    }
    XwBattleEntityManager::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(report);
}

static void ShowArena(const EndChallengeSC& reply) {
    const auto& before = XwArenaMgr::Instance->m_ArenaData;
    OpenPanel<XwBattleResultArenaPanel>().ShowResult(reply, Data::now.m_battleIsWin, before.m_ArenaIntegral,
                                                     before.m_Dan);
}

FIGHT(
    E_PVP, .beginsByHand = true, .escape = FightKind::GIVES_UP, .isOpponentSmart = [] { return true; },
    .music = &PvpMusic, .victory = BgMusicType::E_NPC_VICTORY, .throwsBell = true, .report = &ReportArena,
    .leave = [] { ReportArena(*XwBattleEntityManager::m_self, false); },
    .listen =
        [](XwBattleUICtrl& screen) {
            XwBattleResultPvpPanel::RememberStanding();
            screen.OnResult(&ShowArena);
        })

// ---- Live fights, over the fight server
static bool IsMine(const PVPTeam& team) {
    return std::any_of(team.players.begin(), team.players.end(),
                       [](const PVPPlayer& player) { return player.playerId == XwPlayer::Instance->GetId(); });
}

static int GetOwnIndex(const PVPGetBattleSC& fight) {
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players)
            if (player.playerId == XwPlayer::Instance->GetId()) return player.battleIndex;
    return 0;
}

static const Singletons::ResetAtLogin s_reset(XwMatchWindow::m_matchSeed);

void XwMatchWindow::GoBattle(const PVPGetBattleSC& fight, bool isPrivatePvp, bool isTeamRoundBattle) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_REAL_PVP, {}, true);
    info.m_seed = m_matchSeed;
    info.m_isPrivatePvp = isPrivatePvp;
    info.m_isTeamRoundBattle = isTeamRoundBattle;
    info.m_mayUseZ = !XwJdlsWindow::m_iSJdlsBattle;
    for (const PVPTeam& team : fight.teams)
        for (const PVPPlayer& player : team.players) {
            if (player.playerId == XwPlayer::Instance->GetId()) {
                info.m_playerStandPos = player.battleIndex;
                info.m_playerCardList = XwInstanceItem::CopyCards(player.defCards);
            } else {
                info.m_opponentStandPos = player.battleIndex;
                info.m_enemyList = XwInstanceItem::CopyCards(player.defCards);
                info.m_targetName = player.name;
                info.m_targetAvatarName = player.modelName;
            }
        }
    XwInstanceItem::GoBattle(info);
}
void XwMatchWindow::GoRoyalBattle(const PVPGetBattleSC& fight, bool isSD) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_PVP_ROYAL, {}, true);
    info.m_seed = m_matchSeed;
    info.m_playerStandPos = GetOwnIndex(fight);
    info.m_allPlayerList = fight.teams;
    std::rotate(info.m_allPlayerList.begin(),
                std::find_if(info.m_allPlayerList.begin(), info.m_allPlayerList.end(), IsMine),
                info.m_allPlayerList.end());
    info.m_dmScores = fight.dmScores;
    info.m_IsSD = isSD;
    XwInstanceItem::GoBattle(info);
}
void XwMatchWindow::GoTeamPvpBattle(const PVPGetBattleSC& fight) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_PVP_MULTY, {}, true);
    info.m_seed = m_matchSeed;
    info.m_playerStandPos = GetOwnIndex(fight);
    info.m_teamPVpPlayerList = fight.teams;
    std::stable_partition(info.m_teamPVpPlayerList.begin(), info.m_teamPVpPlayerList.end(), IsMine);
    XwInstanceItem::GoBattle(info);
}

static bool IsWonResult(int result) { return result != PvpResult::LOST && result != PvpResult::LOST_OTHERWISE; }

static void ShowDuel(const PVPBattleResult& reply) {
    if (reply.battleType == PvpKind::TEAM) return;
    Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, false);
    Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, false);
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, true);
    const bool won = IsWonResult(reply.result);
    if (reply.battleType == PvpKind::GYM) OpenPanel<XwBattleResultRoadMuseumPvpPanel>().ShowResult(reply, won);
    else OpenPanel<XwBattleResultRealPvpPanel>().ShowResult(reply, won, 0);
}
static void ShowBalanced(const PVPBattleResult2& reply) {
    const auto own = FindRow(reply.items, &PVPBattleResultItem::playerId, XwPlayer::Instance->GetId());
    if (reply.battleType == PvpKind::BALANCE && own)
        OpenPanel<XwBattleResultHonorPvpPanel>().ShowResult(IsWonResult(own->result));
}

FIGHT(
    E_REAL_PVP, .isOnlineDuel = true, .noAutoPlay = "AUTO_PLAY_NOT_ONLINE", .beginsByHand = true, .music = &PvpMusic,
    .throwsBell = true,
    .report =
        [](XwBattleEntityManager&, bool won) {
            TcpLcMgr::SendCmdWaitingRequest(PVPBattleEndCS{.result = won ? PvpResult::WON : PvpResult::LOST});
        },
    .listen =
        [](XwBattleUICtrl& screen) {
            XwBattleResultPvpPanel::RememberStanding();
            screen.OnResult(&ShowDuel);
            screen.OnResult(&ShowBalanced);
        })
FIGHT(E_PVP_ROYAL, .sides = FightKind::ROYAL, .root = "Battle/RoyalPvpRoot", .music = &PvpMusic, .throwsBell = true)
FIGHT(E_PVP_MULTY, .sides = FightKind::TEAMS, .root = "Battle/PixelTeamPvPBattleRoot",
      .noAutoPlay = "BATTLE_NOT_SUPPORT_AUTO", .noEscape = "PVP_MUTIY_CANT_RUNAWAY", .beginsByHand = true,
      .music = &PvpMusic)
