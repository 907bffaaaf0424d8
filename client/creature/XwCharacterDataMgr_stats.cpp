// Stats and combat power. The order of every sum and product counts: the server and other players reckon the same.
#include "Log.h"
#include "Messenger.h"
#include "SharedTables.h"
#include "XwCharacterDataMgr.h"
#include "XwEffortValueDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwUserDataMgr.h"
#include "creature_stones.h"
#include "effort_values.h"
#include "formula_constants_starters_centre_buffs.h"
#include "items.h"
#include "property_characteristics.h"

namespace {

using Species = XwCharacterDataMgr::Species;

// The six stats, in the order of PBCardAblityType, and where each stands in the records.
struct Stat {
    int XwCharacterAbility::*result;
    int XwLocalAbilityInfo::*base;
    float XwLocalCharacterUpgradeAblityList::*quality;
    float LocalStarLvAbilityInfo::*star;
    float XwLocalAwakenStageList::*awakenAgain;
    float XwLocalPersonality::*personality;
    float AbilityFix::*fix;  // none for speed
    float Card::*factor;
    int Card::*added;
    float XwLocalPetStoneAbility::*stone;
    int XwAbilityOldtData::*old;
};
// clang-format off
constexpr Stat STATS[] = {
    {&XwCharacterAbility::m_hp, &XwLocalAbilityInfo::m_hp, &XwLocalCharacterUpgradeAblityList::m_hp, &LocalStarLvAbilityInfo::mHp1,
     &XwLocalAwakenStageList::m_awakenAgainHp, &XwLocalPersonality::m_hp, &AbilityFix::totalHpFix, &Card::hpMaxAdd,
     &Card::hpAddValue, &XwLocalPetStoneAbility::m_hp, &XwAbilityOldtData::m_hp},
    {&XwCharacterAbility::m_physicalDmg, &XwLocalAbilityInfo::m_physicalDmg, &XwLocalCharacterUpgradeAblityList::m_phyDmg, &LocalStarLvAbilityInfo::mAtk1,
     &XwLocalAwakenStageList::m_awakenAgainPhyAtt, &XwLocalPersonality::m_phyDmg, &AbilityFix::totalDamageFix, &Card::physicalDamageAdd,
     &Card::physicalDamageAddValue, &XwLocalPetStoneAbility::m_phyAtt, &XwAbilityOldtData::m_physicalDamage},
    {&XwCharacterAbility::m_physicalDef, &XwLocalAbilityInfo::m_physicalDef, &XwLocalCharacterUpgradeAblityList::m_phyDef, &LocalStarLvAbilityInfo::mDef1,
     &XwLocalAwakenStageList::m_awakenAgainPhyDef, &XwLocalPersonality::m_phyDef, &AbilityFix::totalDefenceFix, &Card::physicalDefenceAdd,
     &Card::physicalDefenceAddValue, &XwLocalPetStoneAbility::m_phyDef, &XwAbilityOldtData::m_physicalDefence},
    {&XwCharacterAbility::m_magicalDmg, &XwLocalAbilityInfo::m_magicalDmg, &XwLocalCharacterUpgradeAblityList::m_specialDmg, &LocalStarLvAbilityInfo::mSpeAtk1,
     &XwLocalAwakenStageList::m_awakenAgainMagAtt, &XwLocalPersonality::m_specialDmg, &AbilityFix::totalDamageFix, &Card::specialDamageAdd,
     &Card::specialDamageAddValue, &XwLocalPetStoneAbility::m_magAtt, &XwAbilityOldtData::m_specialDamage},
    {&XwCharacterAbility::m_magicalDef, &XwLocalAbilityInfo::m_magicalDef, &XwLocalCharacterUpgradeAblityList::m_specialDef, &LocalStarLvAbilityInfo::mSpeDef1,
     &XwLocalAwakenStageList::m_awakenAgainMagDef, &XwLocalPersonality::m_specialDef, &AbilityFix::totalDefenceFix, &Card::specialDefenceAdd,
     &Card::specialDefenceAddValue, &XwLocalPetStoneAbility::m_magDef, &XwAbilityOldtData::m_specialDefence},
    {&XwCharacterAbility::m_speed, &XwLocalAbilityInfo::m_speed, &XwLocalCharacterUpgradeAblityList::m_speed, &LocalStarLvAbilityInfo::mSpeed1,
     &XwLocalAwakenStageList::m_awakenAgainSpeed, &XwLocalPersonality::m_speed, nullptr, &Card::speedAdd,
     &Card::speedAddValue, &XwLocalPetStoneAbility::m_speed, &XwAbilityOldtData::m_speed},
};
// clang-format on

// Toward zero; what no int can hold becomes the nearest one.
int Truncate(float value) {
    constexpr float LIMIT = 2147483520;  // the last float below the end of int
    return std::isnan(value) ? 0 : int(std::clamp(value, -LIMIT, LIMIT));
}

template <class T>
const T* Present(const rec::Maybe<T>& record) {
    return record ? &*record : nullptr;
}
template <class Row>
const Row& OrEmpty(const Row* row) {
    static const Row empty;
    return row ? *row : empty;
}

const XwGameDataValue& Constants(int id) { return OrEmpty(XwUserDataMgr::GetGameDataValueInfo(id)); }

const LocalStarLvAbilityInfo* StepOf(const LocalStarContentInfo* content, int step) {
    if (!content || step < 0 || step >= int(content->mStarLvInfoList.size())) return nullptr;
    return XwCharacterDataMgr::GetStarLvAbilityInfo(content->mStarLvInfoList[size_t(step)].mLvAbilityId);
}

// The step of the star path that a creature has reached: within its star, or the last one before it.
const LocalStarLvAbilityInfo* GetStarRow(const Card& card) {
    using Mgr = XwCharacterDataMgr;
    if (card.starNode > 0) {
        const LocalStarContentInfo* content = Mgr::GetLocalStarContentInfo(card);
        if (!content || card.starNode > int(content->mStarLvInfoList.size()))
            Log::Error("升星列表越界了: cardId=" + std::to_string(card.cardId) +
                       ", starNode=" + std::to_string(card.starNode));
        return StepOf(content, card.starNode - 1);
    }
    if (card.starNode != 0 || card.star != 1)
        return StepOf(Mgr::GetLocalStarContentInfo(card, card.star - 1),
                      Mgr::GetCurrStarMaxNode(card.star - 1, card.awakenAgain) - 1);
    // Awakened again it begins anew, on top of the whole first path.
    if (!card.awakenAgain) return nullptr;
    Card before{.cardId = card.cardId};
    return StepOf(Mgr::GetLocalStarContentInfo(before, Mgr::CST_MAX_STAR_LV), Mgr::CST_MAX_STAR_NODE - 1);
}

std::array<int, 6> GetBaseValues(const Card& card, const XwLocalAbilityInfo& base) {
    std::array<int, 6> values;
    for (size_t i = 0; i < 6; ++i) values[i] = base.*STATS[i].base;
    for (const Ability& own : card.ability)
        if (own.type >= 1 && own.type <= 6) values[size_t(own.type - 1)] = own.value;
    return values;
}

int Sum(const XwLocalAbilityInfo& base) {
    int sum = 0;
    for (const Stat& stat : STATS) sum += base.*stat.base;
    return sum;
}

const pStone* GetSuperStone(const Card& card) { return FindRow(card.pStones, &pStone::index, 0); }

int GetPower(const XwCharacterAbility& stats) {
    const XwGameDataValue& weights = Constants(4);
    return Truncate(weights.m_number1 * float(stats.m_hp) + weights.m_number2 * float(stats.m_physicalDmg) +
                    weights.m_number2 * float(stats.m_magicalDmg) + weights.m_number3 * float(stats.m_physicalDef) +
                    weights.m_number3 * float(stats.m_magicalDef) + weights.m_number4 * float(stats.m_speed));
}

}  // namespace

// ---- Stats

XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card) {
    const Species* species = GetLocalCharacter(card.cardId);
    if (species) return GetCharacterAbility(card, *species);
    Log::Error("no species " + std::to_string(card.cardId) + " for a creature's stats");
    return {};
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, const Species& species) {
    return GetCharacterAbility(card, card.level, Present(species.m_abilityInfo));
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, const XwLocalEnemyInfo& enemy) {
    return GetCharacterAbility(card, card.level, Present(enemy.m_abilityInfo), {.isEnemy = true, .enemy = &enemy});
}
XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(int64_t serId) {
    const CardPtr card = GetPbCard(serId);
    return card ? GetCharacterAbility(*card) : XwCharacterAbility();
}

XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card& card, int level, const XwLocalAbilityInfo* base,
                                                           const AbilityOptions& options) {
    XwCharacterAbility result;
    result.m_lv = level;
    result.m_starLv = card.star;
    result.m_qualityLv = card.quality;
    if (!base) return result;

    const LocalStarLvAbilityInfo& star = OrEmpty(GetStarRow(card));
    const XwLocalCharacterUpgradeAblityList& quality = OrEmpty(GetUpgardeAblity(card.quality));
    const XwLocalAwakenStageList& stage = OrEmpty(GetStageAddData(card, options.isNextAwake));
    const XwLocalPersonality* personality = GetPersonalityInfo(card.personalityId);
    const float awaken = options.isEnemy    ? OrEmpty(options.enemy).m_awakenAblity
                         : card.awakenAgain ? 0
                                            : stage.m_awakenAblity;
    const std::array<int, 6> bases = GetBaseValues(card, *base);
    const std::array<float, 6> stones = GetCardPStonePropertyList(card);
    const float robotRatio = card.robotRatio > 0 ? card.robotRatio : 1;
    const XwGameDataValue &forHp = Constants(1), &forOthers = Constants(2);

    for (size_t i = 0; i < 6; ++i) {
        const Stat& stat = STATS[i];
        const int type = int(i) + 1;
        const bool isHp = type == PBCardAblityType::E_HP;
        const XwGameDataValue& g = isHp ? forHp : forOthers;

        float factor = 1;
        if (stat.fix && card.abilityFix && (*card.abilityFix).*stat.fix > 0) factor = (*card.abilityFix).*stat.fix;
        if (card.*stat.factor > 0) factor = factor * card.*stat.factor;
        float individual = 0;
        if (!options.isEnemy) individual = float(GetPbCardAblity(card, type)) / g.m_number4 + 1;
        else if (options.enemy) individual = float(options.enemy->m_individual) / forHp.m_number4 + 1;

        float x = g.m_number2 * float(level) / g.m_number3 + quality.*stat.quality + star.*stat.star;
        x = awaken + x;
        x = (card.awakenAgain ? stage.*stat.awakenAgain : 0) + x;
        x = x * float(bases[i]) + float(GetPbCardHardAbility(card, type));
        x = g.m_number5 + x;
        x = g.m_number1 * x;
        x = individual * x;
        x = x * (personality ? personality->*stat.personality : 1);
        x = factor * x;
        x = x + float(card.*stat.added);
        x = isHp ? x + g.m_number6 * float(level) : robotRatio * x;
        result.*stat.result = Truncate(x + stones[i]);
    }
    return result;
}

// ---- Combat power

int XwCharacterDataMgr::GetPetPowerNum(const Card& card) { return GetPower(GetCharacterAbility(card)); }
int XwCharacterDataMgr::GetCombatPowerValue(int64_t serId) {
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
    if (effortValue == 0) return 0;
    float sum = 0, rest = float(effortValue);
    int before = 0;
    for (const XwEffortValue* phase : XwEffortValueDataMgr::GetEffortValueInfoByType(type)) {
        const int cap = phase->m_BaseStatMaxCount;
        if (effortValue <= cap) {
            sum += rest * phase->m_abilityTransform;
            break;
        }
        const float width = float(cap - before);
        sum += phase->m_abilityTransform * width;
        rest -= width;
        before = cap;
    }
    return Truncate(sum);
}

XwLocalAbilityInfo XwCharacterDataMgr::CombinBaseAbilityInfo(const Card& card, XwLocalAbilityInfo base) {
    const std::array<int, 6> values = GetBaseValues(card, base);
    for (size_t i = 0; i < 6; ++i) base.*STATS[i].base = values[i];
    return base;
}

int XwCharacterDataMgr::GetLocalAbilityTotal(const Card& card) {
    int own = 0;
    for (const Ability& ability : card.ability) own += ability.value;
    return own ? own : Sum(GetNewAbilityInfo(card, false));
}

XwLocalAbilityInfo XwCharacterDataMgr::GetNewAbilityInfo(const Card& card, bool isAwakenAgain) {
    const Species* species = GetLocalCharacter(card.cardId);
    if (!species) return {};
    if (!isAwakenAgain) return species->m_abilityInfo ? *species->m_abilityInfo : XwLocalAbilityInfo();
    XwLocalAbilityInfo base;
    const auto& rows = SharedTables::Property->m_AbilityOldtDataList;
    if (const auto* row = FindRow(rows, &XwAbilityOldtData::m_petAbilityId, species->m_petAwakenAgainAbilityId))
        for (const Stat& stat : STATS) base.*stat.base = row->*stat.old;
    return base;
}
int XwCharacterDataMgr::GetAwakenAgainAbilityTotal(const Card& card) { return Sum(GetNewAbilityInfo(card, true)); }

const XwAbilityOldtData* XwCharacterDataMgr::GetOldLocalAbility(int cardId) {
    const Species* species = GetLocalCharacter(cardId);
    if (!species || !species->m_abilityInfo) return nullptr;
    return FindRow(SharedTables::Property->m_AbilityOldtDataList, &XwAbilityOldtData::m_petAbilityId,
                   species->m_abilityInfo->m_id);
}
int XwCharacterDataMgr::GetOldLocalAbilityTotal(const Card& card) {
    const XwAbilityOldtData* row = GetOldLocalAbility(card.cardId);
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

// ---- Stones

std::array<float, 6> XwCharacterDataMgr::GetCardPStonePropertyList(const Card& card) {
    std::array<float, 6> sums{}, percents{}, extras{};
    if (card.pStones.empty()) return sums;
    for (const pStone& stone : card.pStones)
        if (const auto* row = stone.index ? XwItemDataMgr::GetLocalPetStoneAbility(stone.itemid) : nullptr)
            for (size_t i = 0; i < 6; ++i) sums[i] += row->*STATS[i].stone;
    constexpr int FLAT = 1, PERCENT = 2;
    for (const XwLocalSuperPetStoneAbility* ability : ActiveSuperPStoneAbilityList(card)) {
        for (const auto& attribute : ability->m_attributeInfoList) {
            const size_t i = size_t(attribute.m_attributeType - 1);
            if (i >= 6) continue;
            if (attribute.m_percentageType == FLAT) extras[i] += attribute.m_attributeNum;
            if (attribute.m_percentageType == PERCENT) percents[i] += attribute.m_attributeNum;
        }
    }
    for (size_t i = 0; i < 6; ++i) sums[i] = sums[i] * (percents[i] + 1) + extras[i];
    return sums;
}

std::vector<const XwLocalSuperPetStoneAbility*> XwCharacterDataMgr::ActiveSuperPStoneAbilityList(const Card& card) {
    const pStone* stone = GetSuperStone(card);
    if (!stone) return {};
    std::set<int> active;
    for (const auto* condition : XwItemDataMgr::GetSuperPetStoneConditionList(stone->itemid, stone->lv))
        if (IsActiveSuperPStoneCondition(*condition, card)) active.insert(condition->m_suitCondition);
    auto abilities = XwItemDataMgr::GetSuperPetStoneAbilityList(stone->itemid, stone->lv);
    std::erase_if(abilities, [&](const auto* ability) { return !active.contains(ability->m_petCondittionSys); });
    return abilities;
}

bool XwCharacterDataMgr::IsActiveSuperPStoneCondition(const XwLocalSuperPetStoneCondition& condition,
                                                      const Card& card) {
    if (card.pStones.empty()) return false;
    const auto fitting = std::ranges::count_if(card.pStones, [&](const pStone& stone) {
        const auto* row = stone.index ? XwItemDataMgr::GetLocalPetStoneInfo(stone.itemid) : nullptr;
        const auto* item = row ? XwItemDataMgr::GetLocalItemInfo(stone.itemid) : nullptr;
        return item && row->m_petStoneType == condition.m_needColorType && item->m_qulity >= condition.m_needQuality;
    });
    return fitting >= condition.m_needPetStoneNum;
}
