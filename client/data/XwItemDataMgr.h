// Items: the config tables, and what the player owns.
//
//     const auto row = XwItemDataMgr::GetLocalItemInfo(itemId);          // null if unknown
//     if (XwItemDataMgr::GetBackpackItemAmount(itemId) >= price) ...                 // also for currencies
//     for (const ItemPtr& stack : XwItemDataMgr::GetItemByType(XwItem::ItemType::E_FRUIT)) ...
//
// Only the server changes what the player owns: send a request and listen to CST_BACKPACK_ITEMS_UPDATE. A stack that is
// used up is removed from the bag; others who still have a pointer to it see a count of 0.
#pragma once
#include <string>
#include <vector>

#include "ItemPtr.h"
#include "XwConfig.h"
#include "XwItem.h"
#include "XwSingleton.h"

class KitLabel;
struct Color;

class XwItemDataMgr : public XwSingleton<XwItemDataMgr> {
public:
    static const XwConfig<XwLocalItemList> m_data;

    // ---- Tables. Functions return null if there is no such row.
    static RowPtr<XwLocalItemInfo> GetLocalItemInfo(int id);  // includes chests that the server has defined
    static const rec::List<XwLocalItemInfo>& GetLocalItemList();
    static std::vector<const XwLocalItemInfo*> GetLocalItemByType(int type);  // XwItem::ItemType
    static int GetItemType(int id);                                           // 0 if unknown
    static std::string GetItemName(int id);                                   // "" if unknown
    static RowPtr<XwLocalItemDrop> GetDropInfo(int dropId);
    // The species that the item stands for. 0 if there is none, -1 if the item is unknown
    static SpeciesId GetCharacterPetId(int id);
    static int GetLocalItemIdByCardId(SpeciesId cardId);  // the inverse
    // In the order of the table.
    static std::vector<const XwlocalZCrystalEffInfo*> GetlocalFeatherEffInfoList(
        const XwLocalItemZCrystalEffect& effect);

    // ---- Quality, XwItem::Quality
    // Names with markup in the colour of their quality, for light backgrounds; "" for unknown items.
    static std::string GetItemNameByQuality(const std::string& name, int quality);
    static std::string GetItemNameByQuality(int itemId);
    static void GetItemNameByQuality(const Ref<KitLabel>& label, int quality);  // adds an outline in that colour
    static Color GetItemQualityColor(int quality);                              // transparent unless 1 to 6

    // ---- Kinds of items. Functions return false for unknown items.
    static bool IsCurrency(int id) { return GetItemType(id) == XwItem::ItemType::E_CURRENCY; }
    static bool IsSpriteBall(int id) { return GetItemType(id) == XwItem::ItemType::E_PETBALL; }
    static bool IsStudyBoxItem(int id) { return GetItemType(id) == XwItem::ItemType::E_STUDY_MACHINE; }
    static bool IsCard(int id) { return GetItemType(id) == XwItem::ItemType::E_CARD; }
    static bool IsEquipment(int id) { return GetItemType(id) == XwItem::ItemType::E_EQUIPMENT; }
    static bool IsExpendItem(int id);              // food, fruit, chests, buns
    static bool IsMaterialType(int id);            // for training and tasks
    static bool IsOtherItem(int id);               // not a bell, book or set dew, and neither of the two above
    static bool CheckIfCanUse(int type);           // a chest or a consumable
    static bool IsRecoverAssignSkillItem(int id);  // restores uses of one move, which the player chooses

    // ---- What the player owns
    static const std::vector<ItemPtr>& GetPbItemList();  // newest last
    static ItemPtr GetPbItemInfo(int itemId);            // the first stack of the item; null if none
    static ItemPtr GetPbItemInfo(int64_t serId);         // the item with that serial id; null if none
    static int GetBackpackItemAmount(int itemId);        // total amount; currencies are read from XwPlayer
    static bool IsBackpackItemExist(int itemId) { return GetBackpackItemAmount(itemId) > 0; }
    static bool IsBackPackHaveItem();  // whether there is anything besides currencies
    static std::vector<ItemPtr> GetItemByType(int type);
    static std::vector<ItemPtr> GetPbSerIdDic();          // items with a serial id that no creature wears
    static std::vector<ItemPtr> GetStudyMachine();        // complete ones, no fragments
    static std::vector<ItemPtr> GetEffortValueItemMsg();  // all items that pay for training, including those not owned
    static bool IsBackpackItem(int itemId);               // false for currencies that XwPlayer counts
    static RowPtr<Chest2> GetDynamicChestInfo(int chestId);  // a chest that the server has defined

    // ---- Forging equipment, by item id
    XW_ENUM(CompoundEquiType, E_GOLD_NOT_ENOUGH, E_MATERIAL_NOT_ENOUGH, E_ORE_NOT_ENOUGH, E_COMPOUND_SUCCEED,
            E_WHITE_EQUIPMENT, E_NULL);  // E_NULL: the recipe has no materials
    static RowPtr<XwLocalEquipmentForging> GetEquipmentForgingInfo(int itemId);
    static int GetForgingGold(const XwLocalEquipmentForging& recipe);  // including that for missing materials
    static int GetForgingequipmentId(int materialId);                  // the first item that is made from it; 0 if none
    // Whether the item can be forged now; E_WHITE_EQUIPMENT if it has no recipe. Missing materials are no obstacle if
    // they can be forged from what the player has. They are added to `forgeFirst`.
    static CompoundEquiType IsCompoundEquipment(int itemId, std::vector<int>* forgeFirst = nullptr);
    static bool CheckIfCanBeForged(int itemId) {
        return IsCompoundEquipment(itemId) == CompoundEquiType::E_COMPOUND_SUCCEED;
    }

    // The bonuses of a piece of equipment, one line per stat; and what the improvement to level `lv` adds to them.
    static std::string GetEquipmentProperty(const XwLocalEquipmentInfo& info, int improveLv);
    static std::string GetEquipmentImproveString(int lv, const XwLocalEquipmentInfo& info);
    struct ImproveCost {
        int gold = 0, ore = 0;
    };
    static int GetEquipmentMaxImproveLv();                                // 0 if equipment can't be improved
    static ImproveCost GetEquipmentImproveCostInfo(int quality, int lv);  // of the improvement to level `lv`

    // ---- Stones that creatures wear, by item id
    static RowPtr<XwLocalPetStoneInfo> GetLocalPetStoneInfo(int itemId);
    static std::vector<const XwLocalSuperPetStoneAbility*> GetSuperPetStoneAbilityList(int itemId, int strengthenLv);
    static std::vector<const XwLocalSuperPetStoneCondition*> GetSuperPetStoneConditionList(int itemId,
                                                                                           int strengthenLv);

    static RowPtr<XwLocalSuperPetStoneUpgrade> GetLocalSuperPetStoneUpgrade(int itemId, int strengthenLv);
    static int GetSuperStoneMaxUpgradeLv(int itemId);                    // 0 if unknown
    static RowPtr<XwLocalPetStoneSmeltCost> GetPetStoneSmeltCostList();  // or null

    // ---- Apply messages of the server
    static void UpdatePbItemList(const std::vector<ItemMsg>& items);
    static void AddCount(ItemMsg& stack, int count);  // stops at the largest number, as a reply can contain any
    static void UpdateDynamicChestList(const ChestListSC& chests);
    static void RemovePbItem(const ItemPtr& item);  // when it was used up in battle
    static void ClearPbItemList();                  // when returning to the login screen

    // Unused: never called, but part of the game's design.
    static bool IsZCrystalItem(int id) { return GetItemType(id) == XwItem::ItemType::E_ZCRYSTAL_ITEM; }
    static bool IsPStoneItem(int id) { return GetItemType(id) == XwItem::ItemType::E_P_STONE; }
    static bool IsSuperPStoneItem(int id) { return GetItemType(id) == XwItem::ItemType::E_SUPER_PSTONE; }
    static bool IsPlan(int id) { return GetItemType(id) == XwItem::ItemType::E_PLAN; }
    static RowPtr<XwLocalPetStoneAbility> GetLocalPetStoneAbility(int itemId);

private:
    struct DynamicChest;
    static DynamicChest* FindDynamicChest(int id);
    static RowPtr<XwLocalItemInfo> GetDynamicChestItem(int chestId);
    std::vector<ItemPtr> m_pbItemList;
    std::vector<std::shared_ptr<DynamicChest>> m_dynamicChestList;  // never shrinks, so that pointers stay valid
};
