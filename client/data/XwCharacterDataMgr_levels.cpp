// Levels, feeding, and creatures that aren't the player's.
#include "CreatureFood.h"
#include "CreatureStats.h"
#include "Limits.h"
#include "Log.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "battle_common.h"
#include "items_root.h"

namespace {

using Mgr = XwCharacterDataMgr;

// The level, including the fraction given by the experience.
float GetProgress(int level, int exp) { return float(exp) / float(Mgr::GetCurrLvNeedExp(level)) + float(level); }

// The level above which the creature gets no experience.
int GetCap(const Card& card) {
    const int own = XwPlayer::Instance->m_lv;
    const bool isBeyond = own >= Mgr::CST_MAX_LV && card.level >= Mgr::CST_MAX_LV && card.awakenAgain;
    return isBeyond ? Mgr::GetMaxLv() : std::min(own, Mgr::GetMaxLv());
}

void AddSkill(Card& card, int skillId) {
    if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(skillId))
        card.skills.push_back({.skillId = row->m_id, .pp = row->m_ppVal, .using_ = true});
}

rec::List<Ability> ToList(const XwLocalAbilityInfo& values) {
    rec::List<Ability> list;
    int type = 0;
    for (const int value : {values.m_hp, values.m_physicalDmg, values.m_physicalDef, values.m_magicalDmg,
                            values.m_magicalDef, values.m_speed})
        list.push_back({.type = ++type, .value = value});
    return list;
}

Card MakeCard(const Enemy& enemy) {
    Card card{.id = CreatureId(enemy.id), .cardId = enemy.petId, .level = enemy.level, .star = enemy.star};
    card.gender = enemy.gender;
    card.personalityId = enemy.personalityId;
    card.quality = enemy.quality;
    card.hp = 1;
    for (int type = 1; type <= Mgr::CST_MAX_BASE_ATTR; ++type)
        card.individualAbility.push_back(
            {.type = type, .value = Mgr::GetPersonalAbilityVal(enemy.individualAbility, type)});
    return card;
}

}  // namespace

// ---- Levels

int Mgr::GetCurrLvNeedExp(int lv) {
    const auto row = FindRow(m_data->m_lvExpList, &XwLocalCharacterLvExp::m_lv, lv);
    return row ? row->m_needExp : -1;
}
int Mgr::GetMaxLv() {
    const auto& levels = m_data->m_lvExpList;
    return levels.empty() ? CST_MAX_LV : levels.back().m_lv;
}

float Mgr::LevelUp(Card& card, int exp) {
    const float start = GetProgress(card.level, card.exp);
    const int cap = GetCap(card);
    if (card.level > cap) return 0;
    exp = CreatureStats::GetGainedExp(*XwItemDataMgr::m_data, card, exp);
    while (true) {
        const int missing = GetCurrLvNeedExp(card.level) - card.exp;
        if (exp < missing) {
            card.exp += exp;
            break;
        }
        if (card.level == cap) {  // at the cap, the bar is full
            card.exp = GetCurrLvNeedExp(cap);
            break;
        }
        exp -= missing;
        ++card.level;
        card.exp = 0;
    }
    return GetProgress(card.level, card.exp) - start;
}

// Returns whole levels: at the cap, a full bar doesn't count as one.
float Mgr::NewLevelUp(const Card& card, int exp) {
    Card copy = card;
    copy.awakenAgain = false;  // makes the player's level the cap
    LevelUp(copy, exp);
    return float(copy.level - card.level);
}

float Mgr::GetCurrCardExpPercent(const Card& card) { return float(card.exp) / float(GetCurrLvNeedExp(card.level)); }
float Mgr::GetCurrCardHpPercent(const Card& card) { return float(card.hp) / float(GetCharacterAbility(card).m_hp); }

// ---- Feeding

static CreatureFood GetFood() { return {*Mgr::m_data}; }
int Mgr::GetImproveCurrNeedExp(const Card& card) { return GetFood().GetImproveExpNeeded(card); }
float Mgr::GetImproveExpPercent(const Card& card) {
    const int needed = GetImproveCurrNeedExp(card);
    return needed > 0 ? float(card.strengthenExp) / float(needed) : 0;
}

Mgr::ExpContext Mgr::ImproveLvUp(Card& card, int exp) {
    const int before = card.strengthenLevel;
    const float start = GetImproveExpPercent(card);
    if (!GetImproveCurrNeedExp(card)) return {};
    GetFood().Improve(card, exp);
    const float gained = float(card.strengthenLevel - before);
    return {card.strengthenExp, GetImproveCurrNeedExp(card) ? GetImproveExpPercent(card) + gained - start : gained};
}
Mgr::ExpContext Mgr::SimuImproveLvUp(const Card& card, int exp) {
    Card copy{.cardId = card.cardId, .strengthenExp = card.strengthenExp, .strengthenLevel = card.strengthenLevel};
    return ImproveLvUp(copy, exp);
}

// ---- Creatures that aren't the player's

Card Mgr::CreateCardInfo(const XwLocalWaveInfo::EnemyInfo& enemy) {
    Card card;
    card.personalityId = enemy.m_personalityId;
    card.gender = enemy.m_sex;
    card.individualAbility = ToList(enemy.m_personalAbility ? *enemy.m_personalAbility : XwLocalAbilityInfo());
    if (!enemy.m_localEnemyInfo) return card;
    const XwLocalEnemyInfo& row = *enemy.m_localEnemyInfo;
    card.id = CreatureId(row.m_id);
    card.cardId = row.m_petId;
    card.level = row.m_lv;
    card.star = row.m_starLv;
    card.quality = row.m_quality;
    for (const int skillId : row.m_skillIdList) AddSkill(card, skillId);
    return card;
}

Card Mgr::CreateCardInfo(const Enemy& enemy) {
    Card card = MakeCard(enemy);
    const auto row = GetLocalEnemyInfo(enemy.enemyId);
    if (row && !row->m_skillIdList.empty()) {
        for (size_t i = 0; i < std::min(size_t(Limits::FIGHTING_MOVES), row->m_skillIdList.size()); ++i)
            AddSkill(card, row->m_skillIdList[i]);
        return card;
    }
    const auto species = GetLocalCharacter(enemy.petId);
    if (!species) return card;
    const GrowSkills learned = GetUnLockGrowSkillList(species->m_growSkillReference, enemy.level);
    for (size_t i = learned.size(); i-- > 0 && card.skills.size() < Limits::FIGHTING_MOVES;)
        AddSkill(card, learned[i]->m_skillId);
    return card;
}

Card Mgr::CreateAniamlTrialCardInfo(const Enemy& enemy, RowPtr<XwLocalEnemyInfo> row) {
    Card card = MakeCard(enemy);
    if (enemy.dogzTrialFloor > 0)
        card.hpMaxAdd = card.physicalDamageAdd = card.specialDamageAdd = card.physicalDefenceAdd =
            card.specialDefenceAdd = card.speedAdd = enemy.dogzTrialFloor;
    if (row)
        for (const int skillId : row->m_skillIdList) AddSkill(card, skillId);
    else Log::Error("enemyInfo is Null, please fix, enmeyId=" + std::to_string(enemy.id));
    return card;
}

Card Mgr::CloneCardInfo(const Card& card, bool isCloneAwakenExp) {
    Card clone = card;
    // Resets everything that belongs to the individual creature, such as its name, moves and state.
    const Card none;
    const auto forget = [&](auto... members) { ((clone.*members = none.*members), ...); };
    forget(&Card::id, &Card::exp, &Card::strengthenExp, &Card::hp, &Card::name, &Card::skills, &Card::buff,
           &Card::runes, &Card::runeSets, &Card::individualAbilityResetTimes, &Card::locked, &Card::resumeTimes,
           &Card::remainingResumeTime, &Card::following, &Card::individualAbilitiesHistory, &Card::fightingCapacity,
           &Card::battleAttributes, &Card::skillRedPoint, &Card::branchId, &Card::fettersbattleAttributeAdd,
           &Card::zSkillGrade, &Card::zSkillPP, &Card::select, &Card::personalityFlushId, &Card::zSkillBuffIds,
           &Card::isTraining, &Card::unknownFields);
    if (!isCloneAwakenExp) clone.awakenExp = 0;
    return clone;
}
