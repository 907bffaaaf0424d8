// Fights against creatures that were dug up on a treasure hunt.
#include "FightKind.h"
#include "FindBeast.h"
#include "HttpMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "enemy_tables.h"
#include "treasure_hunt.h"

static void GoBattle(const XwLocalEnemyInfo& enemy) {
    BattleInfo info =
        XwInstanceItem::Describe(XwInstanceType::E_TREASURE_BATTLE, XwTeamsData::GetPveTeamCardList(), false);
    info.AddEnemy(enemy.m_id, {.personalityId = enemy.m_individual, .gender = 1});
    info.m_isCanCatch = true;
    XwInstanceItem::UseWorldWeather();
    XwInstanceItem::GoBattle(info);
}
void FindBeast::OnTreasureBattle(const XwLocalEnemyInfo& enemy) {
    XwBattleManager::Show([&enemy] { GoBattle(enemy); });
}

static void Report(XwBattleEntityManager&, bool won) {
    HttpMgr::HttpCmdWaitingRequest(
        TreasureFightResultCS{.isWin = won,
                              .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
                              .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
static void Show(const TreasureFightResultSC& reply) {
    XwBattleDataMgr::m_battleRewardList = reply.itemMsg;
    XwBattleUICtrl::SharedInstance()->ShowWonOrLost();
}

FIGHT(
    E_TREASURE_BATTLE, .isPve = true, .mayUseBag = true, .escape = FightKind::GIVES_UP,
    .victory = BgMusicType::E_FIELD_VICTORY, .report = &Report,
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&Show); })
