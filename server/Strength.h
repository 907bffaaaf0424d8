// What makes a player's creatures stronger than others of their kind: badges, mounts, patches, knacks. Each feature
// adds its own, and tells when that has changed.
//
//     static const Strength s_mounts([](Player& player, const Card& card, Strength::Sum& sum) { sum.Add(SPEED, 1.02f,
//     true); }); StrengthenAll(session);
//
// What hangs on other things too (a team of friends, a guild) is reckoned after every request instead. Whenever
// anything of it has changed, all creatures are strengthened anew; nobody needs to tell.
//
//     const Bonuses s_friends([](Session& session, std::vector<Bonus>& all) { all.push_back({SPEED, 1.02f}); });
#pragma once
#include "Session.h"

struct Bonus {
    static constexpr int ALL_ELEMENTS = 99, IN_FIGHTS = 13, FIXED_POWER = 16, CRITICAL = 19;
    int stat = 0;  // from IN_FIGHTS on no stat, but what fights reckon with; the element is then that of a strike
    float value = 1;
    bool isFactor = true;
    int element = ALL_ELEMENTS;  // of the creatures that have it
    int64_t creature = 0;        // the only one that has it
    bool Helps(const Card& card) const;
    template <class V>
    void Each(V& v) {
        v(stat, value, isFactor, element, creature);
    }
    bool operator==(const Bonus&) const = default;
};

class Bonuses {
public:
    using Source = void (*)(Session& session, std::vector<Bonus>& all);
    explicit Bonuses(Source source);
};

// What the card's combat power would lack without some of what it has.
int GetPowerOf(const std::vector<Bonus>& bonuses, const Card& card);

class Strength {
public:
    struct Sum {  // of the six stats, which count from 1
        std::array<float, 6> factors{1, 1, 1, 1, 1, 1}, points{};
        float critical = 0;  // a share more critical hits
        void Add(int stat, float value, bool isFactor);
    };
    using Source = void (*)(Player& player, const Card& card, Sum& sum);
    explicit Strength(Source source);
};

void Strengthen(Player& player, Card& card);
void Strengthen(Session& session, Card& card);  // and tells the client
// The same after a change that may give more health: whoever is well stays so.
void Strengthen(Session& session, Card& card, const std::function<void()>& change);
void StrengthenAll(Session& session);
