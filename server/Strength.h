// Bonuses to the stats of a player's creatures: badges, mounts, patches, knacks. Each feature adds its own, and calls
// Strengthen or StrengthenAll when they change.
//
//     const Strength s_mounts([](Player&, const Card& card, Strength::Sum& sum) { sum.Add(SPEED, 1.02f, true); });
//     StrengthenAll(session);
//
// Bonuses that depend on other things (bonds, the guild) are calculated after every request instead. If any has
// changed, all creatures are updated, without a call.
//
//     const Bonuses s_friends([](Session& session, std::vector<Bonus>& all) { all.push_back({SPEED, 1.02f}); });
#pragma once
#include "Session.h"

struct Bonus {
    static constexpr int ALL_ELEMENTS = 99, IN_FIGHTS = 13, FIXED_POWER = 16, CRITICAL = 19;
    int stat = 0;  // 1 to 6; from IN_FIGHTS on a bonus in fights, and `element` is that of a hit
    float value = 1;
    bool isFactor = true;
    int element = ALL_ELEMENTS;  // of the creatures that get it
    int64_t creature = 0;        // 0, or the only creature that gets it
    bool AppliesTo(const Card& card) const;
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

// How much of the card's combat power comes from these bonuses.
int GetBonusPower(const std::vector<Bonus>& bonuses, const Card& card);

class Strength {
public:
    struct Sum {  // of the six stats, which are numbered from 1
        std::array<float, 6> factors{1, 1, 1, 1, 1, 1}, points{};
        float critical = 0;  // added to the chance of critical hits
        void Add(int stat, float value, bool isFactor);
    };
    using Source = void (*)(Player& player, const Card& card, Sum& sum);
    explicit Strength(Source source);
};

// Applies the present bonuses to a creature.
void Strengthen(Player& player, Card& card);
void Strengthen(Session& session, Card& card);  // and notifies the client
// Runs `change`, then does the same. A creature with full health still has it afterwards.
void Strengthen(Session& session, Card& card, const std::function<void()>& change);
void StrengthenAll(Session& session);
