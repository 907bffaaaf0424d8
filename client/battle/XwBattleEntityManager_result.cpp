// What the server hears about a battle that is over: one report for each kind.
#include "AsyncLoadingScene.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "TcpLcMgr.h"
#include "XwAppManager.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleNpcIllustration.h"
#include "XwGameEntityUtils.h"
#include "XwItemDataMgr.h"
#include "XwLoginWindow.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwStoryChatDataMgr.h"
#include "XwTeamsData.h"
#include "beast_trial_catching_zone.h"
#include "champion_expedition.h"
#include "elf_center_guild_prayer_pve.h"
#include "guild_war.h"
#include "home_land_login_boss.h"
#include "mines.h"
#include "treasure_exploration.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using enum XwInstanceType;

static auto GetPowers(const XwInstanceItem::Cards& cards) { return XwGameEntityUtils::GetCharacterPowerList(cards); }
static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }
static int ToInt(int64_t number) { return int(std::min<int64_t>(number, INT32_MAX)); }

// ---- What is left of the creatures and of what was used

static std::vector<UsedItem> TakeUsedItems() {
    std::vector<UsedItem> used = std::exchange(Data::m_usedItemList, {});
    for (UsedItem& item : used)
        item.num = XwItemDataMgr::GetBackpackItemAmount(item.itemId);  // what the player still has
    return used;
}

static rec::List<UsedItem> GetEatenFruit() {
    rec::List<UsedItem> eaten;
    for (const auto& who : Data::GetInBattleEntityList(CampType::E_PLAYER))
        if (who->BerriesHaveUsed) eaten.push_back({.itemId = who->GetBerryItemId(), .cardId = who->m_cardInfo->id});
    return eaten;
}

void Mgr::SetAllCardInfoForStorage(PassLevelCS& report) {
    if (Data::m_currInstanceInfo.m_isFullHpAndState) return;
    for (const auto& who : Data::GetInBattleEntityList(CampType::E_PLAYER)) {
        const Card& card = *who->m_cardInfo;
        report.currCard.push_back({.cardId = card.id, .exp = card.exp, .level = card.level});
    }
    report.usedItem = GetEatenFruit();
    for (const UsedItem& item : TakeUsedItems()) report.usedItem.push_back(item);
}
void Mgr::SetAllCardInfoForStorage(EndChallengeCS& report) { report.usedItem = GetEatenFruit(); }

// The cards themselves take the health and the uses that are left.
static rec::List<Card> SaveCardInfoForChampion(const XwInstanceItem::Cards& cards, int campType) {
    for (const auto& who : Data::GetInBattleEntityList(campType)) {
        Card& card = *who->m_cardInfo;
        card.hp = ToInt(who->GetCurrHp());
        if (who->m_zSkillInfo) card.zSkillPP = who->m_zSkillInfo->m_currPPVal;
        for (const SkillPtr& move : who->m_activeSkillInfoList)
            for (Skill& skill : card.skills)
                if (skill.skillId == move->m_id) skill.pp = move->m_currPPVal;
    }
    rec::List<Card> states;
    for (const CardPtr& card : cards) states.push_back(*card);
    return states;
}

// ---- The reports

void Mgr::SendSafariResultMsg(bool isWin) {
    const XwInstanceItem::Info& info = Data::m_currInstanceInfo;
    HttpMgr::HttpCmdWaitingRequest(
        ProtocolId::E_BATTLE_SAFARI_RESULT_251211,
        EndHuntingBattleCS{.isWin = isWin,
                           .myPetState = SaveCardInfoForChampion(info.m_playerCardList, CampType::E_PLAYER),
                           .enemyPetState = SaveCardInfoForChampion(info.m_enemyList, CampType::E_ENEMY),
                           .usedItem = TakeUsedItems()});
}

void Mgr::SendChampionResultMsg(bool isWin) {
    const XwInstanceItem::Info& info = Data::m_currInstanceInfo;
    HttpMgr::HttpCmdWaitingRequest(
        ProtocolId::E_CHAMPION_BATTLE_END_2503,
        EndChampionBattleCS{.isWin = isWin,
                            .myPetState = SaveCardInfoForChampion(info.m_playerCardList, CampType::E_PLAYER),
                            .formation = info.m_formation,
                            .enemyPetState = SaveCardInfoForChampion(info.m_enemyList, CampType::E_ENEMY),
                            .enterId = info.m_id});
}

static void SendLevelResult(const Mgr& flow, bool won) {
    const int turns = Data::m_staTurnCount - 1;
    PassLevelCS report{.useTime = turns,
                       .remainCardNum = won ? flow.m_playerEntityDeadCount : -1,
                       .damageCount = Data::GetSelfPlayerEntity()->GetDamageStatistics(),
                       .roundCount = turns,
                       .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                       .playerInfoVerify = GetVerify()};
    Mgr::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_BATTLE_RESULT_1203, report);
}

static void SendArenaResult(bool won) {
    EndChallengeCS report{.isWin = won, .playerInfoVerify = GetVerify()};
    if (won) {
        report.damageCount = Data::GetSelfPlayerEntity()->GetDamageStatistics();
        report.fights = GetPowers(XwTeamsData::GetSimuPvpCardList());
    }
    Mgr::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_ARENAS_MSG_1604, report);
}

void Mgr::SendResult(bool won) {
    const XwInstanceItem::Info& info = Data::m_currInstanceInfo;
    const int64_t damage = Data::GetEnemyPlayerEntity()->GetAllHpLost();
    const auto send = [](ProtocolId id, const RequestBody& report) { HttpMgr::HttpCmdWaitingRequest(id, report); };
    switch (info.m_type) {
        case E_TYPE_NORMAL:
        case E_TYPE_NPC:
        case E_TYPE_DRAGON_CORRIDOR:
        case E_STAR_PALACE:
            if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) return SendSafariResultMsg(won);
            return SendLevelResult(*this, won);
        case E_PVP: return SendArenaResult(won);
        case E_UNION_PVE: {
            const auto* boss = XwBattleManager::GetUnionPveLocalData();
            return send(ProtocolId::E_UNION_PVE_RESULT_9046,
                        endAllianceFightCS{.dungeonId = boss ? boss->m_guildBossId : 0,
                                           .dmgCount = ToInt(damage),
                                           .isWin = won,
                                           .playerInfoVerify = GetVerify()});
        }
        case E_CHAMPION: return SendChampionResultMsg(won);
        case E_TREASURE_BATTLE:
            return send(ProtocolId::E_TREASURE_MSG_252055,
                        TreasureFightResultCS{.isWin = won,
                                              .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                                              .playerInfoVerify = GetVerify()});
        case E_HOMELAND_BOSS:
            return send(ProtocolId::E_HOMELAND_BOSS_BATTLE_RESULT_5273,
                        EndHomelandBossFightCS{.bossId = info.m_id,
                                               .damageCount = ToInt(damage),
                                               .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                                               .pInfoVerify = GetVerify()});
        case E_TYPE_MYTHICAL:
            return send(ProtocolId::E_MYTHICAL_ANIMAL_BATTLE_RESULT_22011, DogzTrialEndBattleCS{.isWin = won});
        case E_TYPE_GUILD: {
            const auto team = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_GULIDWAR).GetCards();
            return send(ProtocolId::E_GUILD_POINT_251109,
                        AddGuildWarRankInfoCS{.checkPointId = info.m_id,
                                              .hurtNum = damage,
                                              .fights = GetPowers(team),
                                              .isForce = std::exchange(m_isForce, false),
                                              .playerInfoVerify = GetVerify()});
        }
        case E_MINE_FIGHT:
            return send(ProtocolId::E_CRYSTAL_MSG_9610,
                        endMineChallengeCS{.id = info.m_mineID, .isWin = won, .playerInfoVerify = GetVerify()});
        case E_REAL_PVP:
            return TcpLcMgr::SendCmdWaitingRequest(ProtocolId::E_REAL_PVP_BATTLE_END_10021,
                                                   PVPBattleEndCS{.result = won ? 1 : 2});
        case E_FIRST_BATTLE: StartRoutine(&Mgr::EndFirstBattle); return;
        default: return CloseScene();  // nobody waits for a result
    }
}

// The new player goes on to his name, whatever came of it.
Routine Mgr::EndFirstBattle() {
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, false);
    const Ref<XwBattleNpcIllustration> teacher = GetObject().GetBelow<XwBattleNpcIllustration>(true);
    teacher->DoBattleEndDialog(XwStoryChatDataMgr::GetContentList(Data::m_currInstanceInfo.m_endDialog));
    while (!teacher->IsDialogEnd()) co_await NextFrame();
    CloseScene();
    XwLoginWindow::m_staIsBackFromFirstBattle = true;
    AsyncLoadingScene::LoadingScene(XwAppManager::GetLoginWindowSceneName(), false);
}
