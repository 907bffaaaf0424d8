#include "Awakening.h"

#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "item_tables.h"

using Mgr = XwCharacterDataMgr;

RowPtr<XwLocalCharacterAwakeCondition> Awakening::GetCondition(const Card& card) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    return species ? Mgr::GetLocalAwakeContion(species->m_awakeCondition, card.awakenLevel, card.awakenAgain) : nullptr;
}
bool Awakening::IsAtTop(const Card& card) {
    return card.awakenLevel >= Mgr::GetCardMaxAwakeLv(card.cardId, card.awakenAgain);
}
std::vector<const XwLocalItemInfo*> Awakening::GetBreakfasts(const Card& card) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    return species ? Mgr::GetExpendCryStalItemIdList(species->m_elementType1, species->m_rare)
                   : std::vector<const XwLocalItemInfo*>();
}

// Refuses food that would complete the current level if the creature lacks the stars for the next one.
Awakening::Result Awakening::Eat(Card& card, int experience) {
    if (IsAtTop(card)) return AT_HIGHEST_LEVEL;
    Card after = card;
    after.awakenExp = std::max(0, after.awakenExp) + experience;
    for (auto level = GetCondition(after); level && after.awakenExp >= level->m_needExp; level = GetCondition(after)) {
        if (after.star < level->m_needStars) return NEEDS_STARS;
        ++after.awakenLevel;
        after.awakenExp -= level->m_needExp;
        if (IsAtTop(after) && after.awakenExp >= level->m_needExp) after.awakenExp = 0;
    }
    card = after;
    return EXPERIENCE_ADDED;
}

std::vector<Awakening::Meal> Awakening::EatAll(Card& card) {
    std::vector<Meal> meals;
    for (const auto* breakfast : GetBreakfasts(card)) {
        const int owned = XwItemDataMgr::GetBackpackItemAmount(breakfast->m_id);
        int eaten = 0;
        while (eaten < owned && Eat(card, Mgr::GetPropertyCrystalExpendExp(breakfast->m_id)) == EXPERIENCE_ADDED)
            ++eaten;
        if (eaten) meals.push_back({breakfast->m_id, eaten});
    }
    return meals;
}
