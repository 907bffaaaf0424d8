// The player's items, as the server sent them last, and the item tables.
#pragma once
#include <vector>

#include "XwSingleton.h"
#include "item_stacks_and_rewards.h"

class XwItemDataMgr : public XwSingleton<XwItemDataMgr> {
public:
    std::vector<ItemMsg> m_pbItemList;  // new ones come last

    // ---- Owned stacks; currencies stand in XwPlayer
    static const ItemMsg* GetPbItemInfo(int itemId);

    // ---- As replies tell them
    void UpdatePbItemList(const std::vector<ItemMsg>& items);
    void UpdateDynamicChestList(const ChestListSC& chests);

    // ---- Tables; none when there is no such row
    static const XwLocalItemInfo* GetLocalItemInfo(int id);
    static const rec::List<XwLocalItemInfo>& GetLocalItemList();
    static std::vector<const XwLocalItemInfo*> GetLocalItemByType(int type);  // XwItem::ItemType
    static const XwLocalItemDrop* GetDropInfo(int dropId);
    // In the colour of its quality, for light grounds.
    static std::string GetItemNameByQuality(const std::string& name, int quality);
    static std::string GetItemNameByQuality(int itemId);  // empty for unknown items
    static bool CheckIfCanBeForged(int itemId);           // now, from what the player has

    // ---- Stones that creatures wear, by their item id
    static const XwLocalPetStoneInfo* GetLocalPetStoneInfo(int itemId);
    static const XwLocalPetStoneAbility* GetLocalPetStoneAbility(int itemId);
    static std::vector<const XwLocalSuperPetStoneAbility*> GetSuperPetStoneAbilityList(int itemId, int strengthenLv);
    static std::vector<const XwLocalSuperPetStoneCondition*> GetSuperPetStoneConditionList(int itemId,
                                                                                           int strengthenLv);
};
