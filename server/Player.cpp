#include "Player.h"

#include <sstream>

#include "Clock.h"
#include "Creatures.h"
#include "Tables.h"
#include "World.h"
#include "item_tables.h"
#include "species_tables.h"

bool Player::IsOnline() const {
    constexpr int64_t OFFLINE_AFTER = 25'000;
    return info.id && std::abs(Clock::UnixMs() - lastRequest) < OFFLINE_AFTER;  // the clock may have been set back
}

void Player::Push(Frames::Record record) {
    // Bytes for each message id: one reply has to hold them all. Beyond that the oldest records are dropped. In
    // normal play, less than 8 KB are waiting.
    constexpr size_t MAX_BYTES = 1 << 15, HEADER_SIZE = 16;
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
    for (const Card* card : std::as_const(*this).GetTeam()) power += GetPower(*card);
    return {.id = info.id,
            .name = info.name,
            .lv = info.level,
            .vipLv = vipLv,
            .iconUrl = info.iconId,
            .iconFrame = info.iconFrameId,
            .fightingCapacity = power,
            .modelName = model,
            .followedId = std::as_const(*this).Get<World>().following,
            .allianceName = info.allianceName};
}

const Card* Player::FindCard(CreatureId id) const {
    const auto found = std::ranges::find(cards, id, &Card::id);
    return found == cards.end() ? nullptr : &*found;
}
Card* Player::FindCard(CreatureId id) {
    const Card* const found = std::as_const(*this).FindCard(id);
    return found ? &cards[size_t(found - &*std::as_const(cards).begin())] : nullptr;
}

// P: Player or const Player.
template <class C, class P>
static std::vector<C*> GetTeamOf(P& player, int formation) {
    std::vector<C*> team;
    const rec::List<Formation>& known = player.formations;
    const auto row = FindRow(known, &Formation::type, formation);
    std::istringstream places(row ? std::string(row->info) : "");
    for (std::string id; std::getline(places, id, ',');)
        if (C* card = player.FindCard(CreatureId(std::strtoll(id.c_str(), nullptr, 10)))) team.push_back(card);
    return team;
}
std::vector<Card*> Player::GetTeam(int formation) { return GetTeamOf<Card>(*this, formation); }
std::vector<const Card*> Player::GetTeam(int formation) const { return GetTeamOf<const Card>(*this, formation); }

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
    keep(account, accountId, info, model, vipLv);  // the others do it themselves
    Touch();
}

// The creatures are saved in groups, so that a change doesn't write all of them.
constexpr size_t GROUP_SIZE = 10;
static std::string GetGroupName(size_t first) { return "creatures " + std::to_string(first / GROUP_SIZE + 1); }

// R: the record, or a reference to it. The other members are for people who look into the database.
template <class R>
struct SavedCreature {
    std::string species;
    int level = 0;
    R record;
    MEMBERS(species, level, record)
};
template <class R>
struct SavedItem {
    std::string item;
    int count = 0;
    R record;
    MEMBERS(item, count, record)
};
template <class Row>
static std::string GetName(const Row& row) {
    return row ? std::string(row->m_name) : "";
}

void Player::SaveMembers() {
    info = DescribeToOwner();
    SetRow("player", Serialize(*this));
    const auto save = [this](const char* name, auto& list) {
        if (std::exchange(list.isTouched, false)) SetRow(name, Serialize(std::as_const(list)));
    };
    save("formations", formations);
    save("mails", mails);
    if (std::exchange(items.isTouched, false)) {
        std::vector<SavedItem<const ItemMsg&>> all;
        for (const ItemMsg& item : std::as_const(items))
            all.push_back({GetName(FindItem(item.itemId)), item.itemCount, item});
        SetRow("items", Serialize(all));
    }
    if (!std::exchange(cards.isTouched, false)) return;
    for (size_t first = 0; first < cards.size() || FindRow(GetGroupName(first)); first += GROUP_SIZE) {
        std::vector<SavedCreature<const Card&>> group;
        for (size_t i = first; i < std::min(first + GROUP_SIZE, cards.size()); ++i) {
            const Card& card = std::as_const(cards)[i];
            group.push_back({GetName(FindSpecies(card.cardId)), card.level, card});
        }
        SetRow(GetGroupName(first), Serialize(group));
    }
}

void Player::LoadMembers() {
    LoadRow("player", *this);
    const auto load = [this]<class T>(const char* name, TrackedList<T>& list) {
        rec::List<T> saved;
        LoadRow(name, saved);
        list = std::move(saved);
        list.isTouched = false;
    };
    load("formations", formations);
    load("mails", mails);
    const auto loadRecords = [this]<class Saved>(const std::string& name, auto& list, std::vector<Saved> rows) {
        LoadRow(name, rows);
        for (Saved& row : rows) list.push_back(std::move(row.record));
        list.isTouched = false;
    };
    items = {};
    loadRecords("items", items, std::vector<SavedItem<ItemMsg>>());
    cards = {};
    for (size_t first = 0; FindRow(GetGroupName(first)); first += GROUP_SIZE)
        loadRecords(GetGroupName(first), cards, std::vector<SavedCreature<Card>>());
}
