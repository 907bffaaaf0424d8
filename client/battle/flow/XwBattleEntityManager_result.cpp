// Reports to the server at the end of a battle. Most kinds of battle have theirs in the fights.cpp of their feature.
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "XwBattleEntityManager.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "arena.h"
#include "catching_zone.h"
#include "long_stairs.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;

static auto GetPowers(const XwInstanceItem::Cards& cards) { return XwGameEntityUtils::GetCharacterPowerList(cards); }
static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }
static int ToInt(int64_t number) { return int(std::min<int64_t>(number, INT32_MAX)); }

// ---- Creatures and items after the battle

static std::vector<UsedItem> TakeUsedItems() {
    std::vector<UsedItem> used = std::exchange(Data::now.m_usedItemList, {});
    for (UsedItem& item : used)
        item.num = XwItemDataMgr::GetBackpackItemAmount(item.itemId);  // the amount that is left, not the used one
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

// Also writes the remaining health and PP into the cards themselves.
static rec::List<Card> SaveCardInfoForChampion(const XwInstanceItem::Cards& cards, int campType) {
    for (const auto& who : Data::GetInBattleEntityList(campType)) {
        Card& card = *who->m_cardInfo;
        card.hp = ToInt(who->GetCurrHp());
        if (who->m_zSkillInfo) card.zSkillPP = who->m_zSkillInfo->m_currPPVal;
        for (const SkillPtr& move : who->m_defaultSkillInfoList)  // its own moves, even if it has transformed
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
        EndHuntingBattleCS{.isWin = isWin,
                           .myPetState = SaveCardInfoForChampion(info.m_playerCardList, CampType::E_PLAYER),
                           .enemyPetState = SaveCardInfoForChampion(info.m_enemyList, CampType::E_ENEMY),
                           .usedItem = TakeUsedItems()});
}

void Mgr::SendChampionResultMsg(bool isWin) {
    const XwInstanceItem::Info& info = Data::m_currInstanceInfo;
    HttpMgr::HttpCmdWaitingRequest(
        EndChampionBattleCS{.isWin = isWin,
                            .myPetState = SaveCardInfoForChampion(info.m_playerCardList, CampType::E_PLAYER),
                            .formation = info.m_formation,
                            .enemyPetState = SaveCardInfoForChampion(info.m_enemyList, CampType::E_ENEMY),
                            .enterId = info.m_id});
}

static void SendLevelResult(const Mgr& flow, bool won) {
    const int turns = Data::now.m_staTurnCount - 1;
    PassLevelCS report{.useTime = turns,
                       .remainCardNum = won ? flow.m_playerEntityDeadCount : -1,
                       .damageCount = Data::GetSelfPlayerEntity()->GetDamageStatistics(),
                       .roundCount = turns,
                       .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                       .playerInfoVerify = GetVerify()};
    Mgr::SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(report);
}

void Mgr::SendResult(bool won) {
    const auto report = Data::GetKind().report;
    report ? report(*this, won) : CloseScene();
}

// ---- Battles in the world
static void ReportOfTheWorld(Mgr& flow, bool won) {
    if (Data::IsCatchingZoneBattle()) Mgr::SendSafariResultMsg(won);
    else SendLevelResult(flow, won);
}

FIGHT(
    E_TYPE_NORMAL, .isWild = true, .isPve = true, .hasNapBonus = true, .mayUseBag = true, .beginsByHand = true,
    .isOpponentSmart = [] { return !Data::m_currInstanceInfo.m_isCanCatch; }, .music = &FightKind::GetWildMusic,
    .victory = BgMusicType::E_FIELD_VICTORY, .showsLossAtOnce = true, .isPaidAtEnd = true, .report = &ReportOfTheWorld)
FIGHT(
    E_TYPE_NPC, .isTrainer = true, .npcTalks = true, .isPve = true, .hasNapBonus = true, .mayUseBag = true,
    .escape = FightKind::GIVES_UP,
    .isOpponentSmart = [] { return Data::GetCurrNpcInfo() && Data::GetCurrNpcInfo()->m_isNewAI != 0; },
    .victory = BgMusicType::E_NPC_VICTORY, .throwsBell = true, .report = &ReportOfTheWorld)
FIGHT(E_STAR_PALACE, .isPve = true, .mayUseBag = true, .throwsBell = true, .showsLossAtOnce = true,
      .report = &ReportOfTheWorld)

// Leaving early isn't reported to the server, so there is no reply that would close the scene.
static void LeaveCorridor() {
    constexpr int LEFT = 103;
    Messenger::Broadcast(XwMacro::CST_ACTIVITYMGR_DATA, LEFT);
    if (Data::now.m_isEscapeBattle) Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
}
FIGHT(E_TYPE_DRAGON_CORRIDOR, .isPve = true, .mayUseBag = true, .throwsBell = true, .showsLossAtOnce = true,
      .report = &ReportOfTheWorld, .leave = &LeaveCorridor)
