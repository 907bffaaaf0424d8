// A player's progress on the roof, which goes on after the last level.
#pragma once
#include <map>
#include <vector>

#include "FeatureData.h"

struct Roof {
    int level = 1, exp = 0;
    std::map<int, int> points;  // by attribute
    std::vector<int> rewards;   // claimed tiers
    SAVED("peak", level, exp, points, rewards)
};
