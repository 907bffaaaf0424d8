// How a creature wakes up, by eating breakfasts of its element. All of this tries things out on copies: the server says
// what has come of it.
#pragma once
#include <vector>

#include "creature.h"

class Awakening {
public:
    struct Meal {
        int itemId = 0, count = 0;
    };
    static const XwLocalCharacterAwakeCondition* GetCondition(const Card& card);  // of its level; none at the top
    static bool IsAtTop(const Card& card);
    // What it eats, owned or not.
    static std::vector<const XwLocalItemInfo*> GetBreakfasts(const Card& card);

    enum Result { EATEN, NEEDS_STARS, AWAKE };  // the last two: it has left it
    static Result Eat(Card& card, int experience);
    // As much as it can take of all that the player owns.
    static std::vector<Meal> EatAll(Card& card);
};
