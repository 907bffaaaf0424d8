#include "Strength.h"

#include "Creatures.h"
#include "ProtocolId.h"

static std::vector<Strength::Source>& Sources() {
    static std::vector<Strength::Source> sources;
    return sources;
}

Strength::Strength(Source source) { Sources().push_back(source); }
void Strength::Sum::Add(int stat, float value, bool isFactor) {
    if (stat < 1 || stat > int(factors.size())) return;
    if (isFactor) factors[size_t(stat - 1)] *= value;
    else points[size_t(stat - 1)] += value;
}

void Strengthen(Player& player, Card& card) {
    const bool isHealthy = card.hp > 0 && card.hp >= MaxHealth(card);  // and stays so
    static constexpr struct {
        float Card::*factor;
        int Card::*points;
    } STATS[] = {{&Card::hpMaxAdd, &Card::hpAddValue},
                 {&Card::physicalDamageAdd, &Card::physicalDamageAddValue},
                 {&Card::physicalDefenceAdd, &Card::physicalDefenceAddValue},
                 {&Card::specialDamageAdd, &Card::specialDamageAddValue},
                 {&Card::specialDefenceAdd, &Card::specialDefenceAddValue},
                 {&Card::speedAdd, &Card::speedAddValue}};
    Strength::Sum sum;
    for (const Strength::Source add : Sources()) add(player, card, sum);
    for (size_t i = 0; i < std::size(STATS); ++i) {
        card.*STATS[i].factor = sum.factors[i] == 1 ? 0 : sum.factors[i];  // 0: none
        card.*STATS[i].points = int(sum.points[i]);
    }
    if (const int health = MaxHealth(card); health && (isHealthy || card.hp > health)) card.hp = health;
}
void Strengthen(Session& session, Card& card) {
    Strengthen(session.player, card);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
}
void StrengthenAll(Player& player) {
    for (Card& card : player.cards) Strengthen(player, card);
    player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player.cards});
}
void StrengthenAll(Session& session) {
    for (Card& card : session.player.cards) Strengthen(session.player, card);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = session.player.cards});
}
