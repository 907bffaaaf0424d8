// Stats and combat power.
#include "CreatureStats.h"
#include "Log.h"
#include "Messenger.h"
#include "SharedTables.h"
#include "XwCharacterDataMgr.h"
#include "XwEffortValueDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwUserDataMgr.h"
#include "creature_stone_tables.h"
#include "effort_value_tables.h"
#include "items_root.h"
#include "property_root.h"
#include "stat_tables.h"
#include "user_data_root.h"

namespace {

using Species = XwCharacterDataMgr::Species;

// The six stats in the order of PBCardAblityType, with their fields in the records.
struct Stat {
    int XwCharacterAbility::*result;
    int XwLocalAbilityInfo::*base;
    int XwAbilityOldtData::*old;
};
constexpr Stat STATS[] = {
    {&XwCharacterAbility::m_hp, &XwLocalAbilityInfo::m_hp, &XwAbilityOldtData::m_hp},
    {&XwCharacterAbility::m_physicalDmg, &XwLocalAbilityInfo::m_physicalDmg, &XwAbilityOldtData::m_physicalDamage},
    {&XwCharacterAbility::m_physicalDef, &XwLocalAbilityInfo::m_physicalDef, &XwAbilityOldtData::m_physicalDefence},
    {&XwCharacterAbility::m_magicalDmg, &XwLocalAbilityInfo::m_magicalDmg, &XwAbilityOldtData::m_specialDamage},
    {&XwCharacterAbility::m_magicalDef, &XwLocalAbilityInfo::m_magicalDef, &XwAbilityOldtData::m_specialDefence},
    {&XwCharacterAbility::m_speed, &XwLocalAbilityInfo::m_speed, &XwAbilityOldtData::m_speed},
};

CreatureStats Rules() {
    return {*XwCharacterDataMgr::m_data, *XwItemDataMgr::m_data, *XwEffortValueDataMgr::m_data, *XwUserDataMgr::m_data};
}

template <class T>
const T* Present(const rec::Maybe<T>& record) {
    return record ? &*record : nullptr;
}

int Sum(const XwLocalAbilityInfo& base) {
    int sum = 0;
    for (const Stat& stat : STATS) sum += base.*stat.base;
    return sum;
}

int GetPower(const XwCharacterAbility& stats) {
    CreatureStats::Values values;
    for (size_t i = 0; i < values.size(); ++i) values[i] = stats.*STATS[i].result;
    return Rules().GetPower(values);
}

}  // namespace

// ---- Stats

XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    if (species) return GetCharacterAbility(card, *species);
    Log::Error("there is no species " + std::to_string(card.cardId) + ", so a creature has no stats");
    return {};
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, const Species& species) {
    return GetCharacterAbility(card, card.level, Present(species.m_abilityInfo));
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, const XwLocalEnemyInfo& enemy) {
    return GetCharacterAbility(card, card.level, Present(enemy.m_abilityInfo), {.isEnemy = true, .enemy = &enemy});
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(CreatureId serId) {
    const CardPtr card = GetPbCard(serId);
    return card ? GetCharacterAbility(*card) : XwCharacterAbility();
}

XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, int level, RowPtr<XwLocalAbilityInfo> base,
                                                           const AbilityOptions& options) {
    XwCharacterAbility result;
    result.m_lv = level;
    result.m_starLv = card.star;
    result.m_qualityLv = card.quality;
    if (!base) return result;

    const CreatureStats::Values values =
        Rules().Get(card, level, *base, options.isNextAwake, options.isEnemy, options.enemy);
    for (size_t i = 0; i < values.size(); ++i) result.*STATS[i].result = values[i];
    const CreatureStats::EquipmentRates edges = Rules().GetEdges(card);
    result.m_criticalRate = edges.criticalRate;
    result.m_criticalDmg = edges.criticalDmg;
    result.m_dodge = edges.dodge;
    result.m_block = edges.block;
    result.m_weaknessAtkRate = edges.weaknessAtk;
    result.m_penetration = edges.penetration;
    return result;
}

// ---- Combat power

int XwCharacterDataMgr::GetPetPowerNum(const Card& card) { return GetPower(GetCharacterAbility(card)); }
int XwCharacterDataMgr::GetCombatPowerValue(CreatureId serId) {
    const CardPtr card = GetPbCard(serId);
    return card ? GetPetPowerNum(*card) : 0;
}
int XwCharacterDataMgr::GetCombatPowerValue(const XwCharacterAbility& ability) { return GetPower(ability); }

// ---- Individual, trained and base values

int XwCharacterDataMgr::GetPersonalAbilityVal(const std::vector<Ability>& list, int type) {
    const auto found = std::ranges::find(list, type, &Ability::type);
    return found == list.end() ? 0 : found->value;
}
int XwCharacterDataMgr::GetPbCardAblity(const Card& card, int type) {
    return GetPersonalAbilityVal(card.individualAbility, type);
}
int XwCharacterDataMgr::GetPbCardCopyAblity(const Card& card, int type) {
    const auto& backups = card.individualAbilitiesHistory;
    return backups.empty() ? 0 : GetPersonalAbilityVal(backups[0].ability, type);
}
int XwCharacterDataMgr::GetPbCardHardAbility(const Card& card, int type) {
    return GetAbilityByHardValue(GetPersonalAbilityVal(card.hardAbility, type), type);
}
int XwCharacterDataMgr::GetAbilityByHardValue(int effortValue, int type) {
    return Rules().GetEffortBonus(effortValue, type);
}

XwLocalAbilityInfo XwCharacterDataMgr::CombinBaseAbilityInfo(const Card& card, XwLocalAbilityInfo base) {
    const CreatureStats::Values values = CreatureStats::GetBase(card, base);
    for (size_t i = 0; i < values.size(); ++i) base.*STATS[i].base = values[i];
    return base;
}

int XwCharacterDataMgr::GetLocalAbilityTotal(const Card& card) {
    int64_t own = 0;
    for (const Ability& ability : card.ability) own += ability.value;
    return own ? int(std::clamp<int64_t>(own, INT_MIN, INT_MAX)) : Sum(GetNewAbilityInfo(card, false));
}

XwLocalAbilityInfo XwCharacterDataMgr::GetNewAbilityInfo(const Card& card, bool isAwakenAgain) {
    const auto species = GetLocalCharacter(card.cardId);
    if (!species) return {};
    if (!isAwakenAgain) return species->m_abilityInfo ? *species->m_abilityInfo : XwLocalAbilityInfo();
    XwLocalAbilityInfo base;
    const auto& rows = SharedTables::Property->m_AbilityOldtDataList;
    if (const auto row = FindRow(rows, &XwAbilityOldtData::m_petAbilityId, species->m_petAwakenAgainAbilityId))
        for (const Stat& stat : STATS) base.*stat.base = row->*stat.old;
    return base;
}
int XwCharacterDataMgr::GetAwakenAgainAbilityTotal(const Card& card) { return Sum(GetNewAbilityInfo(card, true)); }

RowPtr<XwAbilityOldtData> XwCharacterDataMgr::GetOldLocalAbility(SpeciesId cardId) {
    const auto species = GetLocalCharacter(cardId);
    if (!species || !species->m_abilityInfo) return nullptr;
    return FindRow(SharedTables::Property->m_AbilityOldtDataList, &XwAbilityOldtData::m_petAbilityId,
                   species->m_abilityInfo->m_id);
}
int XwCharacterDataMgr::GetOldLocalAbilityTotal(const Card& card) {
    const auto row = GetOldLocalAbility(card.cardId);
    int sum = 0;
    if (row)
        for (const Stat& stat : STATS) sum += row->*stat.old;
    return sum;
}

float XwCharacterDataMgr::GetEquipmentAbilityValue(float base, float increaseRate, int improveLv) {
    return float(improveLv) * increaseRate + base;
}
float XwCharacterDataMgr::GetEquipmentImproveValue(float base, float increaseRate, int improveLv) {
    return GetEquipmentAbilityValue(base, increaseRate, improveLv) - base;
}

// ---- Stars, awakening, stones

RowPtr<LocalStarContentInfo> XwCharacterDataMgr::GetLocalStarContentInfo(const Card& card, int star) {
    return Rules().GetStar(card, star);
}
RowPtr<XwLocalAwakenStageList> XwCharacterDataMgr::GetStageAddData(const Card& card, bool isNextAwake) {
    return Rules().GetStage(card, isNextAwake);
}
std::array<float, 6> XwCharacterDataMgr::GetCardPStonePropertyList(const Card& card) { return Rules().GetStones(card); }
std::vector<const XwLocalSuperPetStoneAbility*> XwCharacterDataMgr::ActiveSuperPStoneAbilityList(const Card& card) {
    return Rules().GetActiveStoneAbilities(card);
}
bool XwCharacterDataMgr::IsActiveSuperPStoneCondition(const XwLocalSuperPetStoneCondition& condition,
                                                      const Card& card) {
    return Rules().IsAwake(condition, card);
}
