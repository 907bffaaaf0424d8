#include "CreatureStats.h"

#include "FindRow.h"
#include "Log.h"
#include "awakening_tables.h"
#include "constant_tables.h"
#include "creature.h"
#include "creature_growth_tables.h"
#include "creature_personality_tables.h"
#include "creature_stone_tables.h"
#include "effort_value_tables.h"
#include "enemy_tables.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "items_root.h"
#include "pets_root.h"
#include "species_tables.h"
#include "user_data_root.h"

namespace {

// The fields of each stat in the records.
struct Stat {
    int XwLocalAbilityInfo::*base;
    float XwLocalCharacterUpgradeAblityList::*quality;
    float LocalStarLvAbilityInfo::*star;
    float XwLocalAwakenStageList::*awakenAgain;
    float XwLocalPersonality::*personality;
    float AbilityFix::*fix;  // null for speed
    float Card::*factor;
    int Card::*added;
    float XwLocalPetStoneAbility::*stone;
};
// clang-format off
constexpr Stat STATS[] = {
    {&XwLocalAbilityInfo::m_hp, &XwLocalCharacterUpgradeAblityList::m_hp, &LocalStarLvAbilityInfo::mHp1,
     &XwLocalAwakenStageList::m_awakenAgainHp, &XwLocalPersonality::m_hp, &AbilityFix::totalHpFix, &Card::hpMaxAdd,
     &Card::hpAddValue, &XwLocalPetStoneAbility::m_hp},
    {&XwLocalAbilityInfo::m_physicalDmg, &XwLocalCharacterUpgradeAblityList::m_phyDmg, &LocalStarLvAbilityInfo::mAtk1,
     &XwLocalAwakenStageList::m_awakenAgainPhyAtt, &XwLocalPersonality::m_phyDmg, &AbilityFix::totalDamageFix, &Card::physicalDamageAdd,
     &Card::physicalDamageAddValue, &XwLocalPetStoneAbility::m_phyAtt},
    {&XwLocalAbilityInfo::m_physicalDef, &XwLocalCharacterUpgradeAblityList::m_phyDef, &LocalStarLvAbilityInfo::mDef1,
     &XwLocalAwakenStageList::m_awakenAgainPhyDef, &XwLocalPersonality::m_phyDef, &AbilityFix::totalDefenceFix, &Card::physicalDefenceAdd,
     &Card::physicalDefenceAddValue, &XwLocalPetStoneAbility::m_phyDef},
    {&XwLocalAbilityInfo::m_magicalDmg, &XwLocalCharacterUpgradeAblityList::m_specialDmg, &LocalStarLvAbilityInfo::mSpeAtk1,
     &XwLocalAwakenStageList::m_awakenAgainMagAtt, &XwLocalPersonality::m_specialDmg, &AbilityFix::totalDamageFix, &Card::specialDamageAdd,
     &Card::specialDamageAddValue, &XwLocalPetStoneAbility::m_magAtt},
    {&XwLocalAbilityInfo::m_magicalDef, &XwLocalCharacterUpgradeAblityList::m_specialDef, &LocalStarLvAbilityInfo::mSpeDef1,
     &XwLocalAwakenStageList::m_awakenAgainMagDef, &XwLocalPersonality::m_specialDef, &AbilityFix::totalDefenceFix, &Card::specialDefenceAdd,
     &Card::specialDefenceAddValue, &XwLocalPetStoneAbility::m_magDef},
    {&XwLocalAbilityInfo::m_speed, &XwLocalCharacterUpgradeAblityList::m_speed, &LocalStarLvAbilityInfo::mSpeed1,
     &XwLocalAwakenStageList::m_awakenAgainSpeed, &XwLocalPersonality::m_speed, nullptr, &Card::speedAdd,
     &Card::speedAddValue, &XwLocalPetStoneAbility::m_speed},
};
// clang-format on

// Rounds towards zero. Values beyond the range of int are clamped.
int Truncate(float value) {
    constexpr float LIMIT = 2147483520;  // the largest float that fits into an int
    return std::isnan(value) ? 0 : int(std::clamp(value, -LIMIT, LIMIT));
}

template <class Row>
const Row& OrEmpty(RowPtr<Row> row) {
    static const Row empty;
    return row ? *row : empty;
}
int GetValue(const rec::List<Ability>& list, int type) { return OrEmpty(FindRow(list, &Ability::type, type)).value; }

}  // namespace

int CreatureStats::GetGainedExp(const XwLocalItemList& items, const Card& card, int experience) {
    constexpr int HELD_ITEM = 2, EXP_ITEM = 9;  // position of a carried item; type of items that increase experience
    for (const Equipment& carried : card.equipments) {
        const auto item =
            carried.pos == HELD_ITEM ? FindRow(items.m_itemList, &XwLocalItemInfo::m_id, carried.itemId) : nullptr;
        const auto* effect = item && item->m_equipEffectInfo ? &*item->m_equipEffectInfo : nullptr;
        if (effect && effect->m_equipmentType == EXP_ITEM && !effect->m_speParaList.empty())
            return int(float(experience) * (1 + effect->m_speParaList[0]));
    }
    return experience;
}

RowPtr<XwLocalCharacterInfo> CreatureStats::GetSpecies(const Card& card) const {
    return FindRow(pets.m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
}

CreatureStats::Values CreatureStats::GetBase(const Card& card, const XwLocalAbilityInfo& base) {
    Values values;
    for (size_t i = 0; i < values.size(); ++i) values[i] = base.*STATS[i].base;
    for (const Ability& own : card.ability)
        if (own.type >= 1 && own.type <= int(values.size())) values[size_t(own.type - 1)] = own.value;
    return values;
}

// ---- Stars

RowPtr<LocalStarContentInfo> CreatureStats::GetStar(const Card& card, int star) const {
    const auto find = [this](int id) {
        return FindRow(pets.m_starConditionList, &LocalStarConditionInfo::mStarConditionId, id);
    };
    const auto species = GetSpecies(card);
    auto path = species ? find(species->m_starCond) : nullptr;
    if (path && card.awakenAgain) path = find(path->mStarNextConditionId);
    if (!path || star < 1 || star > int(path->mStarContentIdList.size())) return nullptr;
    return FindRow(pets.m_starContentList, &LocalStarContentInfo::mStarContentId,
                   path->mStarContentIdList[size_t(star - 1)]);
}

// The last step that a creature has reached: in its current star, or else the last one of the star before.
RowPtr<LocalStarLvAbilityInfo> CreatureStats::GetStarStep(const Card& card) const {
    constexpr int TOP = 8;
    RowPtr<LocalStarContentInfo> star;
    if (card.starNode > 0) {
        star = GetStar(card, card.star);
        if (!star || card.starNode > int(star->mStarLvInfoList.size())) {
            Log::Error("升星列表越界了: cardId=" + std::to_string(card.cardId) +
                       ", starNode=" + std::to_string(card.starNode));
            return nullptr;
        }
    } else if (card.starNode || card.star != 1) star = GetStar(card, card.star - 1);
    // After the second awakening, the stars start again. The creature keeps the bonus of the complete first path.
    else if (card.awakenAgain) star = GetStar({.cardId = card.cardId}, TOP);
    if (!star || star->mStarLvInfoList.empty()) return nullptr;
    const auto& steps = star->mStarLvInfoList;
    const auto& step = card.starNode > 0 ? steps[size_t(card.starNode - 1)] : steps.back();
    return FindRow(pets.m_starLvAbilityList, &LocalStarLvAbilityInfo::mStarLvAbilityId, step.mLvAbilityId);
}

// ---- Awakening

RowPtr<XwLocalAwakenStageList> CreatureStats::GetStage(const Card& card, bool isNext) const {
    const auto species = GetSpecies(card);
    if (!species) return nullptr;
    RowPtr<XwLocalCharacterAwakeCondition> condition;  // at the top level, the last one still applies
    for (const auto& row : pets.m_characterAwakeList)
        if (row.m_awakeConditionId == species->m_awakeCondition && row.m_isAwakenAgain == card.awakenAgain &&
            row.m_awakeLevel <= card.awakenLevel)
            condition = &row;
    const int needed = condition ? condition->m_needExp : 0;
    float share = needed > 0 ? float(card.awakenExp) / float(needed) : 0;

    const auto list = [&](int level) {
        std::vector<const XwLocalAwakenStageList*> stages;
        for (const auto& row : pets.m_awakenStageList)
            if (row.m_nextStage == species->m_rare && row.m_awakenLv == level &&
                row.m_isAwakenAgain == card.awakenAgain)
                stages.push_back(&row);
        return stages;
    };
    auto stages = list(card.awakenLevel);
    if (isNext) {
        const auto next =
            std::ranges::find_if(stages, [=](const auto* stage) { return stage->m_awakenPercentage > share; });
        if (stages.size() >= 2 && stages.back()->m_awakenPercentage > share) return *next;
        stages = list(card.awakenLevel + 1);
        share = 0;
    }
    if (stages.empty())
        Log::Warning("没有找到符合条件的数据,stage:" + std::to_string(species->m_rare) +
                     ",awakeLv:" + std::to_string(card.awakenLevel));
    if (stages.size() == 1) return stages[0];
    RowPtr<XwLocalAwakenStageList> reached;
    for (const auto* stage : stages)
        if (stage->m_awakenPercentage <= share) reached = stage;
    return reached;
}

// ---- Training

int CreatureStats::GetEffortBonus(int effort, int type) const {
    float sum = 0, rest = float(effort);
    int before = 0;
    for (const XwEffortValue& phase : training.m_EffortValueInfo) {
        if (phase.m_BaseStatType != type) continue;
        const int cap = phase.m_BaseStatMaxCount;
        if (effort <= cap) {
            sum += rest * phase.m_abilityTransform;
            break;
        }
        const float width = float(cap - before);
        sum += phase.m_abilityTransform * width;
        rest -= width;
        before = cap;
    }
    return Truncate(sum);
}

// ---- Stones: normal ones add points; the one in slot 0 has abilities that require matching stones in the other slots

bool CreatureStats::IsAwake(const XwLocalSuperPetStoneCondition& condition, const Card& card) const {
    if (card.pStones.empty() || !items.m_petStoneItemList) return false;
    const auto fitting = std::ranges::count_if(card.pStones, [&](const pStone& stone) {
        const auto row = stone.index ? FindRow(items.m_petStoneItemList->m_petStoneList,
                                               &XwLocalPetStoneInfo::m_petStoneItemId, stone.itemid)
                                     : nullptr;
        const auto item = row ? FindRow(items.m_itemList, &XwLocalItemInfo::m_id, stone.itemid) : nullptr;
        return item && row->m_petStoneType == condition.m_needColorType && item->m_qulity >= condition.m_needQuality;
    });
    return fitting >= condition.m_needPetStoneNum;
}

std::vector<const XwLocalSuperPetStoneAbility*> CreatureStats::GetActiveStoneAbilities(const Card& card) const {
    const auto stone = FindRow(card.pStones, &pStone::index, 0);
    if (!stone || !items.m_petStoneItemList) return {};
    const XwLocalPetStoneItemList& tables = *items.m_petStoneItemList;
    const auto kind =
        FindRow(tables.m_superPetStoneList, &XwLocalSuperPetStoneInfo::m_superPetStoneItem, stone->itemid);
    const auto step = std::ranges::find_if(tables.m_superPetStoneUpgradeList, [&](const auto& row) {
        return kind && row.m_petStoneId == kind->m_petStoneId && row.m_upgradeLv == stone->lv;
    });
    if (step == tables.m_superPetStoneUpgradeList.end()) return {};
    std::vector<const XwLocalSuperPetStoneAbility*> woken;
    for (const auto& ability : tables.m_superPetStoneAbilityList) {
        if (ability.m_petStoneId != step->m_petStoneAbilityId) continue;
        const auto condition = FindRow(tables.m_superPetStoneConditionList,
                                       &XwLocalSuperPetStoneCondition::m_suitCondition, ability.m_petCondittionSys);
        if (condition && IsAwake(*condition, card)) woken.push_back(&ability);
    }
    return woken;
}

std::array<float, 6> CreatureStats::GetStones(const Card& card) const {
    std::array<float, 6> sums{}, percents{}, extras{};
    if (card.pStones.empty() || !items.m_petStoneItemList) return sums;
    const XwLocalPetStoneItemList& tables = *items.m_petStoneItemList;
    for (const pStone& stone : card.pStones) {
        const auto kind = stone.index
                              ? FindRow(tables.m_petStoneList, &XwLocalPetStoneInfo::m_petStoneItemId, stone.itemid)
                              : nullptr;
        const auto row = kind ? FindRow(tables.m_petStoneAbilityList, &XwLocalPetStoneAbility::m_petStoneAbilityId,
                                        kind->m_petStoneAbilityId)
                              : nullptr;
        for (size_t i = 0; row && i < sums.size(); ++i) sums[i] += row->*STATS[i].stone;
    }
    constexpr int FLAT = 1, PERCENT = 2;
    for (const XwLocalSuperPetStoneAbility* ability : GetActiveStoneAbilities(card))
        for (const auto& attribute : ability->m_attributeInfoList) {
            const size_t i = size_t(attribute.m_attributeType - 1);
            if (i >= sums.size()) continue;
            if (attribute.m_percentageType == FLAT) extras[i] += attribute.m_attributeNum;
            if (attribute.m_percentageType == PERCENT) percents[i] += attribute.m_attributeNum;
        }
    for (size_t i = 0; i < sums.size(); ++i) sums[i] = sums[i] * (percents[i] + 1) + extras[i];
    return sums;
}

// ---- All of it

const XwGameDataValue& CreatureStats::GetConstants(int id) const {
    return OrEmpty(FindRow(user.m_gameDataValueList, &XwGameDataValue::m_id, id));
}

CreatureStats::Values CreatureStats::Get(const Card& card, int level, const XwLocalAbilityInfo& base, bool isNext,
                                         bool isEnemy, RowPtr<XwLocalEnemyInfo> enemy) const {
    const XwGameDataValue &forHealth = GetConstants(1), &forOthers = GetConstants(2);
    const auto& star = OrEmpty(GetStarStep(card));
    const auto& quality =
        OrEmpty(FindRow(pets.m_upgradeAblityList, &XwLocalCharacterUpgradeAblityList::m_qualityLv, card.quality));
    const auto& stage = OrEmpty(GetStage(card, isNext));
    const auto personality = FindRow(pets.m_personalityList, &XwLocalPersonality::m_personalityId, card.personalityId);
    const float awaken = isEnemy ? OrEmpty(enemy).m_awakenAblity : card.awakenAgain ? 0 : stage.m_awakenAblity;
    const Values bases = GetBase(card, base);
    const std::array<float, 6> stones = GetStones(card);
    const float robotRatio = card.robotRatio > 0 ? card.robotRatio : 1;

    Values values;
    for (size_t i = 0; i < values.size(); ++i) {
        const Stat& stat = STATS[i];
        const int type = int(i) + 1;
        const bool isHealth = i == 0;
        const XwGameDataValue& g = isHealth ? forHealth : forOthers;

        float factor = 1;
        if (stat.fix && card.abilityFix && (*card.abilityFix).*stat.fix > 0) factor = (*card.abilityFix).*stat.fix;
        if (card.*stat.factor > 0) factor = factor * card.*stat.factor;
        float individual = 0;
        if (!isEnemy) individual = float(GetValue(card.individualAbility, type)) / g.m_number4 + 1;
        else if (enemy) individual = float(enemy->m_individual) / forHealth.m_number4 + 1;

        float x = g.m_number2 * float(level) / g.m_number3 + quality.*stat.quality + star.*stat.star;
        x = awaken + x;
        x = (card.awakenAgain ? stage.*stat.awakenAgain : 0) + x;
        x = x * float(bases[i]) + float(GetEffortBonus(GetValue(card.hardAbility, type), type));
        x = g.m_number5 + x;
        x = g.m_number1 * x;
        x = individual * x;
        x = x * (personality ? personality->*stat.personality : 1);
        x = factor * x;
        x = x + float(card.*stat.added);
        x = isHealth ? x + g.m_number6 * float(level) : robotRatio * x;
        values[i] = Truncate(x + stones[i]);
    }
    return values;
}

// The bonus for critical hits isn't calculated here: the server stores it in Card::hitKeyPerAdd.
CreatureStats::EquipmentRates CreatureStats::GetEdges(const Card& card) const {
    using Info = XwLocalEquipmentInfo;
    static constexpr struct {
        float EquipmentRates::*edge;
        float Info::*base, Info::*rate;
    } RATES[] = {{&EquipmentRates::criticalDmg, &Info::m_criticalDamage, &Info::m_criticalDmgUpgradeRate},
                 {&EquipmentRates::dodge, &Info::m_dodge, &Info::m_dodgeUpgradeRate},
                 {&EquipmentRates::block, &Info::m_blockRate, &Info::m_blockUpgradeRate},
                 {&EquipmentRates::weaknessAtk, &Info::m_weaknessAtkRate, &Info::m_weaknessAtkUpgradeRate},
                 {&EquipmentRates::penetration, &Info::m_penetrationRate, &Info::m_penetrationUpgradeRate}};
    EquipmentRates edges{.criticalRate = CRITICAL_RATE + card.hitKeyPerAdd - (card.hitKeyPerAdd < 1 ? 0.0f : 1.0f)};
    for (const Equipment& worn : card.equipments) {
        const auto item = FindRow(items.m_itemList, &XwLocalItemInfo::m_id, worn.itemId);
        if (!item || !item->m_equipmentProperty) continue;
        const Info& info = *item->m_equipmentProperty;
        for (const auto& [edge, base, rate] : RATES)
            edges.*edge += info.*base + float(worn.strengthenLevel) * info.*rate;
    }
    return edges;
}

int CreatureStats::GetPower(const Values& values) const {
    const XwGameDataValue& g = GetConstants(4);
    const float weights[] = {g.m_number1, g.m_number2, g.m_number2, g.m_number3, g.m_number3, g.m_number4};
    constexpr size_t ORDER[] = {0, 1, 3, 2, 4, 5};  // both attacks come before both defences
    float power = 0;
    for (size_t i = 0; i < values.size(); ++i) power = power + weights[i] * float(values[ORDER[i]]);
    constexpr float MAX = 100'000'000;  // the sum of a team must fit into an int
    return Truncate(std::clamp(power, -MAX, MAX));
}
