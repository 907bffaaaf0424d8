#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Replies.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "UnionPvePanel.h"
#include "UnionWar.h"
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
#include "XwQueryWindow.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "guild_boss.h"
#include "guild_boss_tables.h"
#include "guild_war.h"

using Data = XwBattleDataMgr;

static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }
static int64_t GetDealtDamage() { return Data::GetEnemyPlayerEntity()->GetAllHpLost(); }

// ---- The guild war: the player has a few turns to damage a strong defender
static enum { ONE_SIDE_BEATEN, TURN_LIMIT, WAR_IS_OVER } s_warEnd;
static BattleInfo::Cards GetWarTeam() {
    return XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_GULIDWAR).GetCards();
}

static void GoBattleByGuild(const Enemy& enemy, int guildPointId) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_TYPE_GUILD, GetWarTeam(), true, guildPointId);
    const auto row = XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId);
    info.AddEnemy(XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, row), row);
    s_warEnd = ONE_SIDE_BEATEN;
    XwInstanceItem::GoBattle(info);
}
void UnionWar::OnGuildBattle(const Enemy& enemy, int guildPointId) {
    XwBattleManager::Ask(StartGuildWarCS{.checkPointId = guildPointId,
                                         .fights = XwGameEntityUtils::GetCharacterPowerList(GetWarTeam()),
                                         .playerInfoVerify = GetVerify()});
    XwBattleManager::Show([=] { GoBattleByGuild(enemy, guildPointId); });
}

REPLIES(guild_fights) {
    OnReply(
        [](const StartGuildWarSC& reply) {
            UnionDataLogic::Instance->m_warFightsLeft = reply.remainNum;
            XwBattleManager::OnServerAgreed(StartGuildWarCS::MESSAGE);
        },
        &XwBattleManager::Refused);
    Messenger::AddListener(XwMacro::E_GULID_WAR_OPEN, Callback<int>(this, [](int isOpen) {
                               const auto& flow = XwBattleEntityManager::m_self;
                               if (isOpen != 0 || !flow || Data::GetCurrInstanceType() != XwInstanceType::E_TYPE_GUILD)
                                   return;
                               s_warEnd = WAR_IS_OVER;
                               flow->DoBattleFailed();
                           }));
}

static bool IsWarOverTime(int turn) {
    const int limit = XwUtils::ParseInt(Text("GUILD_BATTLE_ROUND_NUM")) - 1;
    if (limit <= 0 || turn <= limit) return false;
    s_warEnd = TURN_LIMIT;
    return true;
}

static void ReportWar(XwBattleEntityManager&, bool) {
    HttpMgr::HttpCmdWaitingRequest(
        AddGuildWarRankInfoCS{.checkPointId = Data::m_currInstanceInfo.m_id,
                              .hurtNum = GetDealtDamage(),
                              .fights = XwGameEntityUtils::GetCharacterPowerList(GetWarTeam()),
                              .isForce = s_warEnd == WAR_IS_OVER,
                              .playerInfoVerify = GetVerify()});
}

static void ShowWar(const AddGuildWarRankInfoSC& reply) {
    const auto& screen = XwBattleUICtrl::SharedInstance();
    const Callback<> leave(screen.get(), &XwBattleUICtrl::BackToCity);
    if (reply.isCheat == 1)
        return XwQueryWindow::ShowQueryWindow(Text("BE_GUILD_CHEAT_TITLE"), Text("BE_GUILD_CHEAT_TIP"), Text("CONFIRM"),
                                              "", leave, leave, true);
    static constexpr const char* HOW_IT_ENDED[] = {"GUILD_WAR_RESULT", "GUILD_WAR_ROUNDS_ARE_OVER",
                                                   "GUILD_WAR_TIME_IS_UP"};
    XwQueryWindow::ShowQueryWindow(Text("GUILD_WAR_TITLE"), Text(HOW_IT_ENDED[s_warEnd], reply.hurtNum),
                                   Text("CONFIRM"), "", {}, {}, true);
    screen->ShowWonOrLost();
}

FIGHT(
    E_TYPE_GUILD, .isPve = true, .isBoss = true, .countsDamage = true, .weatherHurtsOpponent = false,
    .hasNapBonus = true, .mayUseBag = true, .mayUseZ = false, .escape = FightKind::GIVES_UP,
    .isOverTime = &IsWarOverTime, .victory = BgMusicType::E_NPC_VICTORY, .report = &ReportWar,
    .leave = [] { ReportWar(*XwBattleEntityManager::m_self, false); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&ShowWar); })

// ---- The guild's bosses
static RowPtr<XwLocalGuildPveData> s_boss;  // of the last fight
static const Singletons::ResetAtLogin s_reset(s_boss);
RowPtr<XwLocalGuildPveData> UnionPveInstanceWindow::GetUnionPveLocalData() { return s_boss; }

static void GoBattleByUnionPve(const XwLocalGuildPveData& boss) {
    BattleInfo info = XwInstanceItem::Describe(
        XwInstanceType::E_UNION_PVE, XwTeamsData::GetFormation(Formationtype::UNION_PVE_FORMATION).GetCards(), true);
    for (const int enemyId : boss.m_bossListId) info.AddEnemy(enemyId);
    XwInstanceItem::UseWorldWeather();
    XwInstanceItem::GoBattle(info);
}
void UnionPveInstanceWindow::OnUnionPveBattle(const XwLocalGuildPveData& boss) {
    s_boss = &boss;
    XwBattleManager::Show([&boss] { GoBattleByUnionPve(boss); });
}

static void ReportBoss(XwBattleEntityManager&, bool won) {
    HttpMgr::HttpCmdWaitingRequest(endAllianceFightCS{.dungeonId = s_boss ? s_boss->m_guildBossId : 0,
                                                      .dmgCount = XwGameUtils::ToInt(GetDealtDamage()),
                                                      .isWin = won,
                                                      .playerInfoVerify = GetVerify()});
}

static void ShowBoss(const endAllianceFightSC& reply) {
    Data::m_battleRewardList = reply.itemsList;
    // The bosses are too strong for a single fight, so the result is the damage dealt.
    XwBattleResultPvePanel& panel = *XwBattleUICtrl::SharedInstance()->OpenResult().m_pvePanel;
    panel.ShowResult({}, Data::now.m_battleIsWin, nullptr);
    panel.SetTip(Text("GUILD_BOSS_DAMAGE", GetDealtDamage()) + "  " + Text("GUILD_BOSS_MY_PLACE", reply.ranking));
}

FIGHT(
    E_UNION_PVE, .isPve = true, .isBoss = true, .countsDamage = true, .hasNapBonus = true, .mayUseBag = true,
    .firstByHand = true, .escape = FightKind::LEAVES,
    .turnLimit = [] { return int(UnionDataLogic::Instance->m_unionPveBattleMaxTurnCount); },
    .victory = BgMusicType::E_NPC_VICTORY, .report = &ReportBoss,
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&ShowBoss); })
