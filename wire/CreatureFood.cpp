#include "CreatureFood.h"

#include "FindRow.h"
#include "awakening_tables.h"
#include "creature.h"
#include "creature_growth_tables.h"

RowPtr<XwLocalCharacterInfo> CreatureFood::GetSpecies(const Card& card) const {
    return FindRow(pets.m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
}

// ---- Improvement

bool CreatureFood::IsSupportCreature(const Card& card) const {
    constexpr int COMPANY = 5;
    const auto species = GetSpecies(card);
    return species && species->m_type == COMPANY;
}
int CreatureFood::GetImproveExp(const Card& eaten) const {
    const auto species = GetSpecies(eaten);
    const size_t level = size_t(eaten.strengthenLevel);
    return species && level < species->m_provideExpList.size() ? species->m_provideExpList[level] : 0;
}
int CreatureFood::GetImproveExpNeeded(const Card& card) const {
    constexpr size_t LEVELS = 5;
    const auto species = GetSpecies(card);
    const auto steps = species ? FindRow(pets.m_improveCondList, &XwLocalCharacterImproveCond::m_conditionId,
                                         species->m_improvementCond)
                               : nullptr;
    const size_t level = size_t(card.strengthenLevel);
    return steps && level < std::min(LEVELS, steps->m_needExpList.size()) ? steps->m_needExpList[level] : 0;
}
void CreatureFood::Improve(Card& card, int experience) const {
    int needed = GetImproveExpNeeded(card);
    if (needed <= 0) return;
    for (experience += card.strengthenExp; needed > 0 && experience >= needed; needed = GetImproveExpNeeded(card)) {
        experience -= needed;
        ++card.strengthenLevel;
    }
    card.strengthenExp = needed > 0 ? experience : 0;  // the last level needs none
}

// ---- Awakening

bool CreatureFood::CanAwaken(const Card& eaten, const Card& eater) const {
    const auto food = GetSpecies(eaten), species = GetSpecies(eater);
    if (!food || !species || eaten.id == eater.id || eaten.locked || food->m_serise != species->m_serise ||
        food->m_petRank > species->m_petRank || food->m_rare < species->m_rare)
        return false;
    return std::ranges::any_of(pets.m_characterAwakeList, [&](const XwLocalCharacterAwakeCondition& step) {
        return step.m_awakeConditionId == species->m_awakeCondition && step.m_awakeLevel == eater.awakenLevel &&
               step.m_isAwakenAgain == eater.awakenAgain && eaten.star >= step.m_consumePetStars;
    });
}

float CreatureFood::GetAwakeningExp(const Card& eaten, const Card& eater,
                                    const rec::List<XwAwakenExpSys>& rates) const {
    using Worth = XwLocalAwakenExpList;
    static constexpr int Worth::*BY_LEVEL[] = {&Worth::m_awakenExp_0, &Worth::m_awakenExp_1, &Worth::m_awakenExp_2,
                                               &Worth::m_awakenExp_3, &Worth::m_awakenExp_4, &Worth::m_awakenExp_5,
                                               &Worth::m_awakenExp_6, &Worth::m_awakenExp_7};
    using Rate = XwAwakenExpSys;
    static constexpr float Rate::*BY_RARITY[][2] = {// from rarity 2 on: same family, other family
                                                    {&Rate::m_coefficientAddition_1, &Rate::m_coefficientAddition_2},
                                                    {&Rate::m_coefficientAddition_3, &Rate::m_coefficientAddition_4},
                                                    {&Rate::m_coefficientAddition_5, &Rate::m_coefficientAddition_6},
                                                    {&Rate::m_coefficientAddition_7, &Rate::m_coefficientAddition_8}};
    const auto food = GetSpecies(eaten), species = GetSpecies(eater);
    const auto worth = food ? FindRow(pets.m_awakenExpList, &Worth::m_awakenExpId, food->m_awakenExpListId) : nullptr;
    const size_t level = size_t(eaten.awakenLevel);
    if (!worth || !species || level >= std::size(BY_LEVEL)) return 0;
    const auto rate = FindRow(rates, &Rate::m_petRankShow, species->m_rare);
    const size_t rarity = size_t(food->m_rare - 2);
    const float factor =
        rate && rarity < std::size(BY_RARITY) ? rate->*BY_RARITY[rarity][food->m_serise != species->m_serise] : 1;
    return float(worth->*BY_LEVEL[level]) * factor;
}
