#include "Strength.h"

#include "Creatures.h"
#include "Table.h"
#include "Tables.h"
#include "creature_species.h"

static std::vector<Strength::Source>& Sources() {
    static std::vector<Strength::Source> sources;
    return sources;
}

static std::vector<Bonuses::Source>& BonusSources() {
    static std::vector<Bonuses::Source> sources;
    return sources;
}

namespace {
struct Reckoned {
    std::vector<Bonus> all;
    static constexpr const char* NAME = "bonuses";
    template <class V>
    void Each(V& v) {
        v(all);
    }
};
}  // namespace

Strength::Strength(Source source) { Sources().push_back(source); }
Bonuses::Bonuses(Source source) { BonusSources().push_back(source); }
void Strength::Sum::Add(int stat, float value, bool isFactor) {
    if (stat < 1 || stat > int(factors.size())) return;
    if (isFactor) factors[size_t(stat - 1)] *= value;
    else points[size_t(stat - 1)] += value;
}

static void AddBonuses(Player& player, Card& card, Strength::Sum& sum) {
    const auto& all = GetTable<XwLocalCharacterList>("pets").m_characterList;
    const auto species = std::ranges::find(all, card.cardId, &XwLocalCharacterInfo::m_id);
    card.fettersbattleAttributeAdd.clear();
    for (const Bonus& bonus : player.Get<Reckoned>().all) {
        if (bonus.creature && bonus.creature != card.id) continue;
        if (bonus.stat >= Bonus::IN_FIGHTS)
            card.fettersbattleAttributeAdd.push_back(
                {.type = bonus.stat, .value = bonus.value, .vorlElement = bonus.element});
        else if (bonus.element == Bonus::ALL_ELEMENTS ||
                 (species != all.end() &&
                  (species->m_elementType1 == bonus.element || species->m_elementType2 == bonus.element)))
            sum.Add(bonus.stat, bonus.value, bonus.isFactor);
    }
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
    AddBonuses(player, card, sum);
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
void StrengthenAll(Session& session) {
    for (Card& card : session.player.cards) Strengthen(session.player, card);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = session.player.cards});
}

SERVER_ROWS(strength) {
    table.Tells<GetCardsSC>(ProtocolId::E_GET_CHARACTER_LIST_1401, [](Session& session) -> std::optional<GetCardsSC> {
        std::vector<Bonus> now;
        for (const Bonuses::Source add : BonusSources()) add(session, now);
        if (now == session.player.Get<Reckoned>().all) return {};
        session.player.Get<Reckoned>().all = now;
        for (Card& card : session.player.cards) Strengthen(session.player, card);
        return GetCardsSC{.cards = session.player.cards};
    });
}
