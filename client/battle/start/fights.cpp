// Fights on the map, and two kinds without a feature of their own. All are reported with PassLevelCS.
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "masters.h"

using Data = XwBattleDataMgr;

static void SendLevelResult(XwBattleEntityManager& flow, bool won) {
    const int turns = Data::now.m_staTurnCount - 1;
    PassLevelCS report{.useTime = turns,
                       .remainCardNum = won ? flow.m_playerEntityDeadCount : -1,
                       .damageCount = Data::GetSelfPlayerEntity()->GetDamageStatistics(),
                       .roundCount = turns,
                       .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
                       .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
    XwBattleEntityManager::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(report);
}

FIGHT(
    E_TYPE_NORMAL, .isWild = true, .isPve = true, .hasNapBonus = true, .mayUseBag = true, .beginsByHand = true,
    .isOpponentSmart = [] { return !Data::m_currInstanceInfo.m_isCanCatch; }, .music = &FightKind::GetWildMusic,
    .victory = BgMusicType::E_FIELD_VICTORY, .showsLossAtOnce = true, .isPaidAtEnd = true, .report = &SendLevelResult)
FIGHT(
    E_TYPE_NPC, .isTrainer = true, .npcTalks = true, .isPve = true, .hasNapBonus = true, .mayUseBag = true,
    .escape = FightKind::GIVES_UP,
    .isOpponentSmart = [] { return Data::GetCurrNpcInfo() && Data::GetCurrNpcInfo()->m_isNewAI != 0; },
    .victory = BgMusicType::E_NPC_VICTORY, .throwsBell = true, .report = &SendLevelResult)
FIGHT(E_STAR_PALACE, .isPve = true, .mayUseBag = true, .throwsBell = true, .showsLossAtOnce = true,
      .report = &SendLevelResult)

// Leaving early isn't reported to the server, so there is no reply that would close the scene.
static void LeaveCorridor() {
    constexpr int LEFT = 103;
    Messenger::Broadcast(XwMacro::CST_ACTIVITYMGR_DATA, LEFT);
    if (Data::now.m_isEscapeBattle) Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
}
FIGHT(E_TYPE_DRAGON_CORRIDOR, .isPve = true, .mayUseBag = true, .throwsBell = true, .showsLossAtOnce = true,
      .report = &SendLevelResult, .leave = &LeaveCorridor)
