#include "Player.h"

#include <sstream>

#include "People.h"

PlayerSC Player::Own() const {
    PlayerSC own = info;
    own.gold = CountItem(GOLD);
    own.crystal = CountItem(CRYSTAL);
    return own;
}

PlayerInfo Player::Summary() const {
    constexpr int MAIN_TEAM = 1;
    int power = 0;
    const auto team = std::ranges::find(formations, MAIN_TEAM, &Formation::type);
    std::istringstream places(team == formations.end() ? "" : std::string(team->info));
    for (std::string id; std::getline(places, id, ',');)
        for (const Card& card : cards)
            if (std::to_string(card.id) == id) power += RoughPower(card.level);
    return {.id = info.id,
            .name = info.name,
            .lv = info.level,
            .vipLv = vipLv,
            .iconUrl = info.iconId,
            .iconFrame = info.iconFrameId,
            .fightingCapacity = power,
            .modelName = model,
            .allianceName = info.allianceName};
}

Card* Player::FindCard(int64_t id) {
    const auto found = std::ranges::find(cards, id, &Card::id);
    return found == cards.end() ? nullptr : &*found;
}

int Player::CountItem(int itemId) const {
    int count = 0;
    for (const ItemMsg& item : items)
        if (item.itemId == itemId) count += item.itemCount;
    return count;
}

void Player::AddItem(const ItemMsg& item) {
    const auto found = std::ranges::find_if(
        items, [&](const ItemMsg& i) { return item.id ? i.id == item.id : !i.id && i.itemId == item.itemId; });
    if (found == items.end()) {
        if (item.itemCount > 0) items.push_back(item);
        return;
    }
    if (item.id) *found = item;
    else found->itemCount += item.itemCount;
    if (found->itemCount < 1) items.erase(found);
}

std::string Player::Save() {
    Packer packer;
    packer(Parts::Save());
    Each(packer);
    return packer.bytes;
}

void Player::Load(std::string_view bytes) {
    Unpacker unpacker(bytes);
    std::string parts;
    unpacker(parts);
    Parts::Load(parts);
    Each(unpacker);
}
