#include "TeamCopies.h"

#include <algorithm>

#include "XwSingleton.h"
#include "creature.h"

static const Singletons::Fresh s_fresh(TeamCopies::ofSafari);

void TeamCopies::Update(Cards& copies, const Cards& team) {
    const Cards before = std::exchange(copies, {});
    for (const CardPtr& card : team) {
        const auto known = std::ranges::find(before, card->id, [](const CardPtr& copy) { return copy->id; });
        copies.push_back(known == before.end() ? CardPtr(std::make_shared<Card>(*card)) : *known);
    }
}
