// The boss of a home land. A player's damage adds up over the fights of a day; that of other players doesn't count.
#include "FightKind.h"
#include "Format.h"
#include "HttpMgr.h"
#include "Log.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomelandBossWindow.h"
#include "Replies.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwCharacterDataMgr.h"
#include "XwGameEntityUtils.h"
#include "XwGameUtils.h"
#include "XwInstanceItem.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "home_land_boss.h"

static auto GetPowers() { return XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetHomelandBossTeamCardList()); }

static void GoBattle(const HomelandBossInfoSC& boss, int bossLevel) {
    const auto row = PetHomeLandDataMgr::GetBossLocalInfo(boss.bossId);
    if (!row || size_t(bossLevel) >= row->m_bossCardIdList.size())
        return Log::Error(Format("There is no home land boss {0} with level {1}", boss.bossId, bossLevel));
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_HOMELAND_BOSS,
                                               XwTeamsData::GetHomelandBossTeamCardList(), true, boss.bossId);
    const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(row->m_bossCardIdList[bossLevel]);
    if (enemy) info.AddEnemy(enemy->m_id, {.personalityId = enemy->m_individual, .gender = 1});
    if (size_t(bossLevel) < boss.bossHp.size()) info.m_earlierDamage = boss.bossHp[size_t(bossLevel)];
    XwInstanceItem::UseWorldWeather();
    XwInstanceItem::GoBattle(info);
}
void PetHomelandBossWindow::OnHomelandBossBattle(int bossLevel) {
    XwBattleManager::Ask(StartHomelandBossFightCS{.bossLevel = bossLevel + 1,
                                                  .fights = GetPowers(),
                                                  .pInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
    XwBattleManager::Show([=] { GoBattle(PetHomeLandDataMgr::m_homelandBossInfo, bossLevel); });
    XwBattleManager::BeginUnlessRefused(StartHomelandBossFightCS::MESSAGE);
}

REPLIES(homeland_fights) {
    OnReply(
        StartHomelandBossFightCS::MESSAGE, [] { XwBattleManager::OnServerAgreed(StartHomelandBossFightCS::MESSAGE); },
        &XwBattleManager::Refused);
}

static void Report(XwBattleEntityManager&, bool) {
    HttpMgr::HttpCmdWaitingRequest(EndHomelandBossFightCS{
        .bossId = XwBattleDataMgr::m_currInstanceInfo.m_id,
        .damageCount = XwGameUtils::ToInt(XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllHpLost()),
        .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
        .pInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}

static void Show(const EndHomelandBossFightSC& reply) {
    XwBattleDataMgr::m_battleRewardList = reply.reward;
    XwBattleUICtrl::SharedInstance()->OpenResult().ShowCommonResultPanel(reply.isKill);
}

FIGHT(
    E_HOMELAND_BOSS, .isPve = true, .isBoss = true, .countsDamage = true, .opponentStaysHurt = true,
    .hasNapBonus = true, .mayUseBag = true, .firstByHand = true, .escape = FightKind::LEAVES,
    .turnLimit = &PetHomeLandDataMgr::GetBossTurnLimit, .victory = BgMusicType::E_FIELD_VICTORY, .report = &Report,
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&Show); })
