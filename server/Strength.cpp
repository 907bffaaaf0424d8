#include "Strength.h"

#include "Creatures.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Tables.h"
#include "species_tables.h"

using enum XwVNElementType;

static std::vector<Strength::Source>& Sources() {
    static std::vector<Strength::Source> sources;
    return sources;
}

static std::vector<Bonuses::Source>& BonusSources() {
    static std::vector<Bonuses::Source> sources;
    return sources;
}

// Not E_GET_CHARACTER_LIST_1401: other clients take the first creature of that message for the one that the player has
// just trained.
static constexpr int ALL_CREATURES = ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108;

namespace {
struct LastBonuses {
    std::vector<Bonus> all;
    SAVED("bonuses", all)
};
}  // namespace

Strength::Strength(Source source) { Sources().push_back(source); }
Bonuses::Bonuses(Source source) { BonusSources().push_back(source); }
void Strength::Sum::Add(int stat, float value, bool isFactor) {
    if (stat < 1 || stat > int(factors.size())) return;
    if (isFactor) factors[size_t(stat - 1)] *= value;
    else points[size_t(stat - 1)] += value;
}

bool Bonus::AppliesTo(const Card& card) const {
    if (creature && creature != card.id) return false;
    if (stat >= BonusType::POWER || element == E_ALL) return true;
    const auto species = FindSpecies(card.cardId);
    return species && (species->m_elementType1 == element || species->m_elementType2 == element);
}

// Fights use only the first entry that fits a kind and an element, so each entry has to contain all bonuses for its
// element.
static void AddBonuses(Player& player, Card& card, Strength::Sum& sum) {
    std::map<int, std::map<int, float>> inFights;  // by kind and element; E_ALL comes last
    const auto join = [](int kind, float a, float b) { return kind == BonusType::POWER_FIXED ? a + b : a * b; };
    for (const Bonus& bonus : std::as_const(player).Get<LastBonuses>().all) {
        if (!bonus.AppliesTo(card)) continue;
        if (bonus.stat < BonusType::POWER) sum.Add(bonus.stat, bonus.value, bonus.isFactor);
        else if (bonus.stat == BonusType::CRITICAL) sum.critical += bonus.value - 1;
        else {
            const auto [entry, isNew] = inFights[bonus.stat].emplace(bonus.element, bonus.value);
            if (!isNew) entry->second = join(bonus.stat, entry->second, bonus.value);
        }
    }
    card.fettersbattleAttributeAdd.clear();
    for (const auto& [kind, elements] : inFights) {
        const auto common = elements.find(E_ALL);
        for (const auto& [element, value] : elements) {
            const bool addsCommon = element != E_ALL && common != elements.end();
            card.fettersbattleAttributeAdd.push_back({.type = kind,
                                                      .value = addsCommon ? join(kind, value, common->second) : value,
                                                      .vorlElement = element});
        }
    }
}

static constexpr struct {
    float Card::*factor;  // 0 means no factor
    int Card::*points;
} STATS[] = {{&Card::hpMaxAdd, &Card::hpAddValue},
             {&Card::physicalDamageAdd, &Card::physicalDamageAddValue},
             {&Card::physicalDefenceAdd, &Card::physicalDefenceAddValue},
             {&Card::specialDamageAdd, &Card::specialDamageAddValue},
             {&Card::specialDefenceAdd, &Card::specialDefenceAddValue},
             {&Card::speedAdd, &Card::speedAddValue}};

int GetBonusPower(const std::vector<Bonus>& bonuses, const Card& card) {
    Card without = card;
    for (const Bonus& bonus : bonuses) {
        if (!IsStat(bonus.stat) || !bonus.AppliesTo(card)) continue;
        const auto& stat = STATS[bonus.stat - 1];
        if (bonus.isFactor) without.*stat.factor /= bonus.value;
        else without.*stat.points -= int(bonus.value);
    }
    return GetPower(card) - GetPower(without);
}

void Strengthen(Player& player, Card& card) {
    const bool isHealthy = card.hp > 0 && card.hp >= MaxHealth(card);  // then it gets the new maximum
    Strength::Sum sum;
    for (const Strength::Source add : Sources()) add(player, card, sum);
    AddBonuses(player, card, sum);
    for (size_t i = 0; i < std::size(STATS); ++i) {
        card.*STATS[i].factor = sum.factors[i] == 1 ? 0 : sum.factors[i];
        card.*STATS[i].points = int(sum.points[i]);
    }
    card.hitKeyPerAdd = sum.critical;
    if (const int health = MaxHealth(card); health && (isHealthy || card.hp > health)) card.hp = health;
}
void Strengthen(Session& session, Card& card) {
    Strengthen(session.player, card);
    SendCard(session, card);
}
void Strengthen(Session& session, Card& card, const std::function<void()>& change) {
    const bool isHealthy = card.hp >= MaxHealth(card);
    change();
    if (isHealthy) card.hp = MaxHealth(card);
    Strengthen(session, card);
}
void StrengthenAll(Session& session) {
    for (Card& card : session.player.cards) Strengthen(session.player, card);
    session.Push(ALL_CREATURES, GetCardsSC{.cards = session.player.cards});
}

SERVER_HANDLERS(strength) {
    router.PushOnChange<GetCardsSC>(ALL_CREATURES, [](Session& session) -> std::optional<GetCardsSC> {
        std::vector<Bonus> now;
        for (const Bonuses::Source add : BonusSources()) add(session, now);
        if (now == std::as_const(session.player).Get<LastBonuses>().all) return {};
        session.player.Get<LastBonuses>().all = now;
        for (Card& card : session.player.cards) Strengthen(session.player, card);
        return GetCardsSC{.cards = session.player.cards};
    });
}
