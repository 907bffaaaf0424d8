#include "Player.h"

#include <sstream>

#include "Clock.h"
#include "Creatures.h"
#include "Tables.h"
#include "World.h"
#include "items.h"

bool Player::IsOnline() const {
    constexpr int64_t OFFLINE_AFTER = 25'000;
    return info.id && std::abs(Clock::UnixMs() - lastRequest) < OFFLINE_AFTER;  // the clock may have been set back
}

void Player::Push(Frames::Record record) {
    // Bytes for each message id: one reply has to hold them all. Beyond that the oldest records are dropped.
    constexpr size_t MAX_BYTES = 1 << 18, HEADER_SIZE = 16;
    const auto getSize = [&](const Frames::Record& one) {
        return one.msgId == record.msgId ? one.body.size() + HEADER_SIZE : 0;
    };
    ++pushCount;
    if (HasFullOutbox()) return;
    Transaction::Snapshot(outbox);
    size_t size = getSize(record);
    for (const Frames::Record& one : outbox) size += getSize(one);
    std::erase_if(outbox, [&](const Frames::Record& one) {
        const size_t own = size > MAX_BYTES ? getSize(one) : 0;
        size -= own;
        return own > 0;
    });
    outbox.push_back(std::move(record));
}
bool Player::HasFullOutbox() const {
    constexpr size_t MAX_RECORDS = 200;
    return outbox.size() >= MAX_RECORDS && !IsOnline();
}

PlayerSC Player::DescribeToOwner() const {
    PlayerSC own = info;
    own.gold = CountItem(GOLD);
    own.crystal = CountItem(CRYSTAL);
    return own;
}

PlayerInfo Player::Summary() {
    int power = 0;
    for (const Card* card : GetTeam()) power += GetPower(*card);
    return {.id = info.id,
            .name = info.name,
            .lv = info.level,
            .vipLv = vipLv,
            .iconUrl = info.iconId,
            .iconFrame = info.iconFrameId,
            .fightingCapacity = power,
            .modelName = model,
            .followedId = Get<World>().following,
            .allianceName = info.allianceName};
}

Card* Player::FindCard(int64_t id) {
    const auto found = std::ranges::find(cards, id, &Card::id);
    return found == cards.end() ? nullptr : &*found;
}

std::vector<Card*> Player::GetTeam(int formation) {
    std::vector<Card*> team;
    const auto row = std::ranges::find(formations, formation, &Formation::type);
    std::istringstream places(row == formations.end() ? "" : row->info);
    for (std::string id; std::getline(places, id, ',');)
        if (Card* card = FindCard(std::strtoll(id.c_str(), nullptr, 10))) team.push_back(card);
    return team;
}

int Player::CountItem(int itemId) const {
    int count = 0;
    for (const ItemMsg& item : items)
        if (item.itemId == itemId) count += item.itemCount;
    return count;
}

int Player::CountRoom(int itemId) const {
    constexpr int ANY = 2'000'000'000;
    const auto row = FindItem(itemId);
    const int most = !row || !row->m_maxAmount ? ANY : int(row->m_maxAmount);
    return std::max(0, most - CountItem(itemId));
}

void Player::AddItem(const ItemMsg& item) {
    const auto found = std::ranges::find_if(
        items, [&](const ItemMsg& i) { return item.id ? i.id == item.id : !i.id && i.itemId == item.itemId; });
    ItemMsg added = item;
    if (!item.id) added.itemCount = std::min(int(item.itemCount), CountRoom(item.itemId));
    if (found == items.end()) {
        if (added.itemCount > 0) items.push_back(added);
        return;
    }
    if (item.id) *found = added;
    else found->itemCount += added.itemCount;
    if (found->itemCount < 1) items.erase(found);
}

void Player::Snapshot() {
    const auto keep = [](auto&... values) { (Transaction::Snapshot(values), ...); };
    keep(account, accountId, info, model, vipLv, items, formations, mails);  // cards and outbox do it themselves
}

std::string Player::Save() {
    Serializer serializer;
    serializer(FeatureData::Save());
    Each(serializer);
    return serializer.bytes;
}

void Player::Load(std::string_view bytes) {
    Deserializer deserializer(bytes);
    std::string parts;
    deserializer(parts);
    FeatureData::Load(parts);
    Each(deserializer);
}
