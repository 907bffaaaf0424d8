// Bonuses to the stats of a player's creatures: badges, mounts, patches, knacks. Each feature adds its own, and calls
// Strengthen or StrengthenAll when they change.
//
//     const Strength s_mounts([](Player&, const Card&, Strength::Sum& sum) { sum.Add(BonusType::SPEED, 1.1f, true); });
//     StrengthenAll(session);
//
// Bonuses that depend on other things (bonds, the guild) are calculated after every request instead. If any has
// changed, all creatures are updated, without a call.
//
//     const Bonuses s_friends([](Session&, std::vector<Bonus>& all) { all.push_back({BonusType::SPEED, 1.1f}); });
#pragma once
#include "BonusType.h"
#include "Session.h"
#include "XwVNElementType.h"

struct Bonus {
    int stat = 0;  // a BonusType. If it acts in fights, `element` is that of the move or of the other creature
    float value = 1;
    bool isFactor = true;
    int element = XwVNElementType::E_ALL;  // of the creatures that get it
    CreatureId creature;                   // 0, or the only creature that gets it
    bool AppliesTo(const Card& card) const;
    MEMBERS(stat, value, isFactor, element, creature)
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
