// Awakening: creatures gain awakening levels by eating breakfasts of their element. Call these functions on copies,
// for previews: the real result comes from the server.
#pragma once
#include <vector>

#include "RowPtr.h"
#include "creature.h"

class Awakening {
public:
    struct Meal {
        int itemId = 0, count = 0;
    };
    static RowPtr<XwLocalCharacterAwakeCondition> GetCondition(const Card& card);  // to the next level; null at the top
    static bool IsAtTop(const Card& card);
    // The breakfasts that the creature can eat, including those that the player doesn't own.
    static std::vector<const XwLocalItemInfo*> GetBreakfasts(const Card& card);

    // AT_HIGHEST_LEVEL: highest level; only EXPERIENCE_ADDED changes the creature.
    enum Result { EXPERIENCE_ADDED, NEEDS_STARS, AT_HIGHEST_LEVEL };
    static Result Eat(Card& card, int experience);
    // Feeds the creature all breakfasts that the player owns, as far as it can eat them.
    static std::vector<Meal> EatAll(Card& card);
};
