// Awakening of creatures, which they gain by eating breakfasts.
#pragma once
#include "FeatureData.h"
#include "creature.h"
#include "items.h"

void Awaken(Card& card, int64_t experience = 0);  // adds experience, then levels as far as it and the stars allow
// What the awakening has cost so far: the smallest breakfasts for its experience, and the price of the second
// awakening.
rec::List<ItemMsg> GetAwakeningCost(const Card& card);

// The stars that creatures had before their second awakening, which resets them.
struct FirstStars {
    std::map<CreatureId, Card> cards;
    SAVED("first stars", cards)
};
