// Creatures that wake up, by and by, from breakfasts that they like.
#pragma once
#include "creature.h"
#include "item_stacks_and_rewards.h"

rec::List<ItemMsg> GetWakingCost(const Card& card);  // what has gone into it, in its smallest breakfasts
