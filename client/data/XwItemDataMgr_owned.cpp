// What the player owns, and the chests that the server has defined.
#include "HasRoom.h"
#include "Messenger.h"
#include "XwEffortValueDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "chests.h"
#include "effort_value_tables.h"
#include "item_tables.h"
#include "named_currencies.h"

// Keeps the server's description of a chest together with an item row made from it, so that the
// chest can be looked up like an item from the config table.
struct XwItemDataMgr::DynamicChest {
    explicit DynamicChest(const Chest2& described)
        : chest(described),
          item{.m_id = chest.id, .m_type = XwItem::ItemType::E_DYNAMIC_CHEST, .m_sellPrice = chest.chestPrice} {
        Describe();
    }
    // Copies what a later message can change. The id, type and price of the item are set only by
    // the constructor.
    void Describe() {
        item.m_name = chest.name;
        item.m_desc = chest.description;
        item.m_iconName = chest.icon;
        item.m_qulity = chest.chestQuality;
    }
    // Must stay declared before `item`, whose initializer reads it: members are initialized in the
    // order of their declaration.
    Chest2 chest;
    XwLocalItemInfo item;
};

namespace {

using ID = XwItem::ID;

// Returns a shared pointer to the first match in the order of the bag, so the item outlives its
// removal from the list for as long as the caller holds it.
template <class Test>
ItemPtr FindOwned(const Test& test) {
    const auto& owned = XwItemDataMgr::GetPbItemList();
    const auto found = std::ranges::find_if(owned, [&](const ItemPtr& item) { return test(*item); });
    return found == owned.end() ? nullptr : *found;
}
template <class Test>
std::vector<ItemPtr> FindAllOwned(const Test& test) {
    std::vector<ItemPtr> found;
    std::ranges::copy_if(XwItemDataMgr::GetPbItemList(), std::back_inserter(found),
                         [&](const ItemPtr& item) { return test(*item); });
    return found;
}

bool PaysForTraining(int itemId) {
    return itemId == Named::MIXED_RICE ||
           FindRow(XwEffortValueDataMgr::m_data->m_EffortValueInfo, &XwEffortValue::m_BaseStatCostItem, itemId);
}

}  // namespace

// ---- Queries

const std::vector<ItemPtr>& XwItemDataMgr::GetPbItemList() { return Instance->m_pbItemList; }
// The type of the argument picks the overload: an int is an item id, an int64_t a serial id.
// Converting a serial id to int would silently search for something else.
ItemPtr XwItemDataMgr::GetPbItemInfo(int itemId) {
    return FindOwned([=](const ItemMsg& item) { return item.itemId == itemId; });
}
ItemPtr XwItemDataMgr::GetPbItemInfo(int64_t serId) {
    // The test for a positive number keeps a search for 0 from finding an item that has no serial
    // id.
    return FindOwned([=](const ItemMsg& item) { return item.id == serId && serId > 0; });
}

int XwItemDataMgr::GetBackpackItemAmount(int itemId) {
    if (itemId == ID::E_CRYSTAL) return XwPlayer::Instance->m_crystal;
    // The two ids named here aren't in the list of IsBackpackItem, so UpdatePbItemList accepts
    // them into the bag, but their amount is still read from XwPlayer.
    if (!IsBackpackItem(itemId) || itemId == ID::E_HOMELAND_COIN || itemId == ID::E_GULID_AY)
        return XwPlayer::Instance->GetCurrency(itemId);
    // Adds up all entries, since pieces with serial ids are stored one by one and can share an
    // item id.
    int amount = 0;
    for (const ItemPtr& item : GetPbItemList())
        if (item->itemId == itemId) amount += item->itemCount;
    return amount;
}

bool XwItemDataMgr::IsBackPackHaveItem() {
    // Relies on the order of the enum: only types with a number above E_CURRENCY count.
    return FindOwned([](const ItemMsg& item) { return GetItemType(item.itemId) > XwItem::ItemType::E_CURRENCY; }) !=
           nullptr;
}
std::vector<ItemPtr> XwItemDataMgr::GetItemByType(int type) {
    return FindAllOwned([=](const ItemMsg& item) { return GetItemType(item.itemId) == type; });
}
std::vector<ItemPtr> XwItemDataMgr::GetPbSerIdDic() {
    return FindAllOwned([](const ItemMsg& item) { return item.id > 0 && !item.ps; });
}
std::vector<ItemPtr> XwItemDataMgr::GetStudyMachine() {
    return FindAllOwned([](const ItemMsg& item) {
        const auto row = GetLocalItemInfo(item.itemId);
        return row && row->m_type == XwItem::ItemType::E_STUDY_MACHINE && !row->m_isPiece && row->m_decomposeId;
    });
}

// Starts from the config table rather than the bag, so the order is that of the table and items
// that the player lacks appear too. Those get a new ItemMsg that isn't part of the bag.
std::vector<ItemPtr> XwItemDataMgr::GetEffortValueItemMsg() {
    std::vector<ItemPtr> items;
    for (const XwLocalItemInfo* row : GetLocalItemByType(XwItem::ItemType::E_CURRENCY)) {
        if (!PaysForTraining(row->m_id)) continue;
        const ItemPtr owned = GetPbItemInfo(row->m_id);
        items.push_back(owned ? owned : std::make_shared<ItemMsg>(ItemMsg{.itemId = row->m_id}));
    }
    return items;
}

// An id in this list has two effects: UpdatePbItemList ignores it, and GetBackpackItemAmount asks
// XwPlayer for it. Change the list only together with the place where the currency is counted.
bool XwItemDataMgr::IsBackpackItem(int itemId) {
    static constexpr int COUNTED[] = {ID::E_GOLD,     ID::E_CRYSTAL,      ID::E_PLAYER_EXP, ID::E_CHARACTER_EXP,
                                      ID::E_PVP_BOOK, ID::E_FRINDSHIP,    ID::E_GUILD_CERT, ID::E_STAR_CLASTIC,
                                      ID::E_CITY_ORE, ID::E_ACTION_POWER, ID::E_PVP_TICKET, ID::E_BATTLE_BUGLE,
                                      ID::E_LOST_KEY, ID::E_ACHIVEMENT};
    return std::ranges::count(COUNTED, itemId) == 0;
}

// ---- Changes

void XwItemDataMgr::AddCount(ItemMsg& stack, int count) {
    // Adds in 64 bits, as the sum could overflow an int before it's clamped. 2147483600 plus 100
    // gives 2147483647.
    stack.itemCount = int(std::clamp<int64_t>(int64_t(stack.itemCount) + count, INT_MIN, INT_MAX));
}

// Merges a message into the bag. Existing entries are changed in place, so that everyone who holds
// a pointer sees the new state.
void XwItemDataMgr::UpdatePbItemList(const std::vector<ItemMsg>& items) {
    constexpr size_t MAX_ITEMS = 20'000;  // stacks and single pieces; limits a malicious server
    if (items.empty()) return;
    auto& owned = Instance->m_pbItemList;
    for (const ItemMsg& item : items) {
        if (!IsBackpackItem(item.itemId)) continue;
        const ItemPtr held = item.id > 0 ? GetPbItemInfo(item.id) : GetPbItemInfo(item.itemId);
        if (!held) {
            // A negative difference for something that isn't in the bag is dropped, and so are new
            // entries once the bag is full. Entries already held are still updated then.
            if (item.itemCount > 0 && owned.size() < MAX_ITEMS) owned.push_back(std::make_shared<ItemMsg>(item));
            continue;
        }
        // An item with a serial id comes with its new state, a stack with the difference of its count.
        if (item.id > 0) *held = item;
        else AddCount(*held, item.itemCount);
        if (held->itemCount < 1) {
            // A stack of 5 with a difference of -7 would be left at -2; holders of the pointer
            // should see 0. `held` is a pointer of its own, not a reference into the list, so it
            // stays valid during the erase.
            held->itemCount = 0;
            std::erase(owned, held);
        }
    }
    // Sent once after the loop, so listeners see the finished bag rather than a state in between.
    Messenger::Broadcast(XwMacro::CST_BACKPACK_ITEMS_UPDATE);
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
}

// Compares pointers, not contents: a copy of the item removes nothing. It sends no message.
void XwItemDataMgr::RemovePbItem(const ItemPtr& item) { std::erase(Instance->m_pbItemList, item); }
void XwItemDataMgr::ClearPbItemList() { Instance->m_pbItemList.clear(); }

// ---- Chests

void XwItemDataMgr::UpdateDynamicChestList(const ChestListSC& chests) {
    auto& all = Instance->m_dynamicChestList;
    for (const Chest2& chest : chests.chest) {
        DynamicChest* known = FindDynamicChest(chest.id);
        if (!known) {
            // The list holds shared pointers, so chests stay at their address when it grows. The
            // pointers returned by GetDynamicChestInfo and GetDynamicChestItem depend on that.
            if (HasRoom(all)) all.push_back(std::make_shared<DynamicChest>(chest));
            continue;
        }
        known->chest.chestQuality = chest.chestQuality;
        known->chest.description = chest.description;
        known->chest.dropItem = chest.dropItem;
        known->chest.icon = chest.icon;
        known->chest.name = chest.name;
        // The item row holds copies of these fields and would keep the old name, icon and quality
        // without this.
        known->Describe();
    }
}

// The list remains the owner of the result; null if the server hasn't defined the chest.
XwItemDataMgr::DynamicChest* XwItemDataMgr::FindDynamicChest(int id) {
    for (const auto& known : Instance->m_dynamicChestList)
        if (known->chest.id == id) return known.get();
    return nullptr;
}
RowPtr<Chest2> XwItemDataMgr::GetDynamicChestInfo(int chestId) {
    const DynamicChest* known = FindDynamicChest(chestId);
    return known ? &known->chest : nullptr;
}
RowPtr<XwLocalItemInfo> XwItemDataMgr::GetDynamicChestItem(int chestId) {
    const DynamicChest* known = FindDynamicChest(chestId);
    return known ? &known->item : nullptr;
}
