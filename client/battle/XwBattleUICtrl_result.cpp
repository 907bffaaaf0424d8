// What the server says about the end of a battle, and what it hears when the player leaves early.
#include "Engine.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PvpKind.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwBattlePlayerEntity.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwConfig.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceDataMgr.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "XwTeamsData.h"
#include "XwTutorialMgr.h"
#include "arena_rankings_gyms.h"
#include "beast_trial_catching_zone.h"
#include "game_session.h"
#include "guild_war.h"
#include "home_land_login_boss.h"
#include "realtime_pvp_matching.h"
#include "treasure_exploration.h"

XW_COMPONENT(XwBattleResultPanel)

using Ctrl = XwBattleUICtrl;

namespace {
bool Won() { return XwBattleDataMgr::m_battleIsWin; }
bool IsSafari() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari); }
bool IsWonResult(int result) { return result != 2 && result != 3; }
}  // namespace

void Ctrl::BackToCity() { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); }

void Ctrl::ListenToResults() {
    const auto listen = [this](ProtocolId id, auto handler) { OnReply(id, handler, &Ctrl::ResultRefused); };
    listen(ProtocolId::E_BATTLE_RESULT_1203, &Ctrl::OnPassLevel);
    listen(ProtocolId::E_RECHARGE_ARENAS_MSG_1604, &Ctrl::OnArena);
    listen(ProtocolId::E_REAL_PVP_BATTLE_RESULT_1904, &Ctrl::OnRealPvp);
    listen(ProtocolId::E_REAL_PVP_BATTLE_RESULT_1905, &Ctrl::OnBalancePvp);
    listen(ProtocolId::E_CHAMPION_BATTLE_END_2503, &Ctrl::OnCommonResult);
    listen(ProtocolId::E_HOMELAND_BOSS_BATTLE_RESULT_5273, &Ctrl::OnHomelandBoss);
    listen(ProtocolId::E_UNION_PVE_RESULT_9046, &Ctrl::OnUnionPve);
    listen(ProtocolId::E_CRYSTAL_MSG_9610, &Ctrl::OnCommonResult);
    listen(ProtocolId::E_MYTHICAL_ANIMAL_BATTLE_RESULT_22011, &Ctrl::OnCommonResult);
    listen(ProtocolId::E_GUILD_POINT_251109, &Ctrl::OnGuildWar);
    listen(ProtocolId::E_BATTLE_SAFARI_RESULT_251211, &Ctrl::OnSafari);
    listen(ProtocolId::E_TREASURE_MSG_252055, &Ctrl::OnTreasure);
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_LOST_PANEL, this, &Ctrl::ShowLostPanel);
}

XwBattleResultPanel& Ctrl::OpenResult() {
    SetActive(m_battleResultPanel, true);
    return *m_battleResultPanel;
}

// The fight is over all the same: the player hears why, and goes.
void Ctrl::ResultRefused(const ErrSC& error) {
    const Callback<> leave(this, &Ctrl::BackToCity);
    XwQueryWindow::ShowQueryWindow(Text("TIP"), error.msg, Text("CONFIRM"), "", leave, leave, true);
}

// A loss is seen at once; the reply fills it again.
void Ctrl::ShowLostPanel() {
    const int type = XwBattleDataMgr::GetCurrInstanceType();
    if (type == XwInstanceType::E_TYPE_NORMAL || type == XwInstanceType::E_TYPE_DRAGON_CORRIDOR ||
        type == XwInstanceType::E_STAR_PALACE)
        OpenResult().ShowCommonResultPanel(false);
}

// ---- Against the game

void Ctrl::OnPassLevel(const PassLevelSC& reply) {
    if (XwBattleDataMgr::m_isEscapeBattle) return BackToCity();
    const int type = XwBattleDataMgr::GetCurrInstanceType();
    const auto& battle = XwBattleDataMgr::m_currInstanceInfo;
    if (type == XwInstanceType::E_TYPE_NORMAL || type == XwInstanceType::E_MINE_FIGHT || battle.m_isMythAnimalBattle)
        XwBattleDataMgr::m_battleRewardList = reply.reward;
    OpenResult().m_pvePanel->ShowResult(reply, Won(), m_catchCardInfo ? &*m_catchCardInfo : nullptr);
    XwTutorialMgr::CheckAndDoBattleEndTutorial();
    if (Won() && type == XwInstanceType::E_TYPE_NPC) {
        XwInstanceDataMgr::SetFinishedLevelStar(battle.m_id, reply.score);
        XwSdkMgr::SubmitEvent(XwSdkMgr::CST_EVENT_NAME_PASS_LEVEL, battle.m_npcInfo ? battle.m_npcInfo->m_name : "");
    }
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED_IS_RECORD);
    XwStatisticsSdk::LevelFinish(reply.score < 1 ? -1 : 1);
}

void Ctrl::OnCommonResult() { OpenResult().ShowCommonResultPanel(Won()); }

void Ctrl::OnHomelandBoss(const EndHomelandBossFightSC& reply) {
    XwBattleDataMgr::m_battleRewardList = reply.reward;
    OpenResult().ShowCommonResultPanel(reply.isKill);
}
void Ctrl::OnUnionPve(const endAllianceFightSC& reply) {
    XwBattleDataMgr::m_battleRewardList = reply.itemsList;
    OpenResult().m_pvePanel->ShowUnionResult(XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllHpLost(), reply.ranking);
}
void Ctrl::OnTreasure(const TreasureFightResultSC& reply) {
    XwBattleDataMgr::m_battleRewardList = reply.itemMsg;
    OnCommonResult();
}

void Ctrl::OnSafari(const EndHuntingBattleSC& reply) {
    if (XwBattleDataMgr::m_isEscapeBattle) return BackToCity();
    const Card met{.cardId = XwBattleDataMgr::m_currInstanceInfo.m_enemyPetId};
    OpenResult().m_pvePanel->ShowSafariResult(reply, Won(), m_catchCardInfo.value_or(met));
}

void Ctrl::OnGuildWar(const AddGuildWarRankInfoSC& reply) {
    if (reply.isCheat == 1)
        return XwQueryWindow::ShowQueryWindow(Text("BE_GUILD_CHEAT_TITLE"), Text("BE_GUILD_CHEAT_TIP"), Text("CONFIRM"),
                                              "", {this, &Ctrl::BackToCity}, {this, &Ctrl::BackToCity}, true);
    // By XwBattleDataMgr::GuildWarEnd.
    static constexpr const char* HOW_IT_ENDED[] = {"ACTIVITY_TITLE_856", "ACTIVITY_TITLE_858", "ACTIVITY_TITLE_857"};
    XwQueryWindow::ShowQueryWindow(Text("ACTIVITY_TITLE_855"),
                                   Text(HOW_IT_ENDED[XwBattleDataMgr::m_guildWarEnd], reply.hurtNum), Text("CONFIRM"),
                                   "", {}, {}, true);
    OnCommonResult();
}

// ---- Against other players

void Ctrl::OnArena(const EndChallengeSC& reply) { OpenResult().m_arenaPanel->ShowResult(reply, Won()); }

void Ctrl::OnRealPvp(const PVPBattleResult& reply) {
    if (reply.battleType == PvpKind::TEAM) return;
    Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, false);
    Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, false);
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, true);
    if (reply.battleType == PvpKind::GYM)
        OpenResult().m_roadMuseumPvpPanel->ShowResult(reply, IsWonResult(reply.result));
    else OpenResult().m_realPvpPanel->ShowResult(reply, IsWonResult(reply.result), 0);
}

void Ctrl::OnBalancePvp(const PVPBattleResult2& reply) {
    const auto* own = FindRow(reply.items, &PVPBattleResultItem::playerId, XwPlayer::Instance->GetId());
    if (reply.battleType == PvpKind::BALANCE && own) OpenResult().m_honorPvpPanel->ShowResult(IsWonResult(own->result));
}

// ---- Left early

void Ctrl::InterruptNetworkProc() {
    const int type = XwBattleDataMgr::GetCurrInstanceType();
    if (type == XwInstanceType::E_TYPE_DRAGON_CORRIDOR) {
        constexpr int LEFT = 103;
        Messenger::Broadcast(XwMacro::CST_ACTIVITYMGR_DATA, LEFT);
        if (XwBattleDataMgr::m_isEscapeBattle) Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
        return;  // nothing goes to the server, so nothing comes back
    }
    if (type == XwInstanceType::E_PVP) {
        EndChallengeCS report{.isWin = false, .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
        XwBattleEntityManager::SetAllCardInfoForStorage(report);
        return HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_ARENAS_MSG_1604, report);
    }
    if (type == XwInstanceType::E_CHAMPION)  // what it has cost stays
        return XwBattleEntityManager::SendChampionResultMsg(false);
    if (!XwBattleDataMgr::IsPveCurrInstance()) return;
    if (IsSafari()) return XwBattleEntityManager::SendSafariResultMsg(false);
    PassLevelCS report{.remainCardNum = -1,
                       .roundCount = XwBattleDataMgr::m_staTurnCount - 1,
                       .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
                       .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
    XwBattleEntityManager::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdRequest(ProtocolId::E_BATTLE_RESULT_1203, report);
}
