// Creatures that wake up, by and by, from breakfasts that they like.
#pragma once
#include "creature.h"
#include "item_stacks_and_rewards.h"

void Awaken(Card& card, int64_t experience = 0);     // as far as what it has eaten and its stars allow
rec::List<ItemMsg> GetWakingCost(const Card& card);  // what has gone into it, in its smallest breakfasts

// How far the stars of creatures had come when they woke a second time, and began anew with them.
struct FirstStars {
    std::map<int64_t, Card> cards;
    static constexpr const char* NAME = "first stars";
    template <class V>
    void Each(V& v) {
        v(cards);
    }
};
