// Raids on shafts of other players in the mine.
#include "FightKind.h"
#include "HttpMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwDefendCrystalPanel.h"
#include "XwInstanceItem.h"
#include "XwPlayer.h"
#include "mines.h"

void XwDefendCrystalPanel::GoMineFightBattle(const BattleInfo::Cards& playerCards, const BattleInfo::Cards& enemyCards,
                                             int64_t id) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_MINE_FIGHT, playerCards, false, 0);
    info.m_enemyList = enemyCards;
    info.m_mineID = id;
    info.m_targetName = XwDefendCrystalMgr::Instance->m_lootPlayer.name;
    XwInstanceItem::GoBattle(info);
}

static void Report(XwBattleEntityManager&, bool won) {
    HttpMgr::HttpCmdWaitingRequest(
        endMineChallengeCS{.id = XwBattleDataMgr::m_currInstanceInfo.m_mineID,
                           .isWin = won,
                           .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}

FIGHT(
    E_MINE_FIGHT, .hasNapBonus = true, .escape = FightKind::GIVES_UP,
    .music = [](const BattleInfo&) { return BgMusicType::E_PVP_BATTLE; }, .victory = BgMusicType::E_NPC_VICTORY,
    .isPaidAtEnd = true, .report = &Report,
    .listen =
        [](XwBattleUICtrl& screen) {
            // Usually, a PassLevelSC has already shown the result, with the loot.
            screen.OnResult(endMineChallengeCS::MESSAGE, [] {
                const auto& screen = XwBattleUICtrl::SharedInstance();
                if (!IsActive(screen->m_battleResultPanel)) screen->ShowWonOrLost();
            });
        })
