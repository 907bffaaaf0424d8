// A player's progress on the roof, which goes on after the last level.
#pragma once
#include <map>
#include <vector>

struct Peak {
    int level = 1, exp = 0;
    std::map<int, int> points;  // by attribute
    std::vector<int> rewards;   // claimed tiers
    static constexpr const char* NAME = "peak";
    template <class V>
    void Each(V& v) {
        v(level, exp, points, rewards);
    }
};
