// What makes a player's creatures stronger than others of their kind: badges, mounts, patches, knacks. Each feature
// adds its own, and tells when that has changed.
//
//     static const Strength s_mounts([](Player& player, const Card& card, Strength::Sum& sum) { sum.Add(SPEED, 1.02f,
//     true); }); StrengthenAll(session);
#pragma once
#include "Session.h"

class Strength {
public:
    struct Sum {  // of the six stats, which count from 1
        std::array<float, 6> factors{1, 1, 1, 1, 1, 1}, points{};
        void Add(int stat, float value, bool isFactor);
    };
    using Source = void (*)(Player& player, const Card& card, Sum& sum);
    explicit Strength(Source source);
};

void Strengthen(Player& player, Card& card);
void Strengthen(Session& session, Card& card);  // and tells the client
void StrengthenAll(Session& session);
void StrengthenAll(Player& player);  // who hears it with his next answer
