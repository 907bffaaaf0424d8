// The items: their tables, and what the player owns of them.
//
//     const XwLocalItemInfo* row = XwItemDataMgr::GetLocalItemInfo(itemId);          // none: there is no such item
//     if (XwItemDataMgr::GetBackpackItemAmount(itemId) >= price) ...                 // money too
//     for (const ItemPtr& stack : XwItemDataMgr::GetItemByType(XwItem::ItemType::E_FRUIT)) ...
//
// The server alone changes what the player owns: send a request, and hear CST_BACKPACK_ITEMS_UPDATE. A stack that is
// used up leaves the bag; who still holds it sees a count of 0.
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

    // ---- Tables; none when there is no such row
    static const XwLocalItemInfo* GetLocalItemInfo(int id);  // chests that the server has made up as well
    static const rec::List<XwLocalItemInfo>& GetLocalItemList();
    static std::vector<const XwLocalItemInfo*> GetLocalItemByType(int type);  // XwItem::ItemType
    static int GetItemType(int id);                                           // 0: there is no such item
    static std::string GetItemName(int id);                                   // empty for unknown items
    static const XwLocalItemDrop* GetDropInfo(int dropId);
    static int GetCharacterPetId(int id);           // the creature that an item stands for, or -1
    static int GetLocalItemIdByCardId(int cardId);  // the other way round
    static std::vector<const XwlocalZCrystalEffInfo*> GetlocalFeatherEffInfoList(
        const XwLocalItemZCrystalEffect& effect);  // in the order of the table

    // ---- Quality, XwItem::Quality
    // Names in its colour, for light grounds; of unknown items empty.
    static std::string GetItemNameByQuality(const std::string& name, int quality);
    static std::string GetItemNameByQuality(int itemId);
    static void GetItemNameByQuality(const Ref<KitLabel>& label, int quality);  // gives it an outline in that colour
    static Color GetItemQualityColor(int quality);                              // clear for others than 1 to 6

    // ---- Kinds of item; false for unknown ones
    static bool IsCurrency(int id) { return GetItemType(id) == XwItem::ItemType::E_CURRENCY; }
    static bool IsSpriteBall(int id) { return GetItemType(id) == XwItem::ItemType::E_PETBALL; }
    static bool IsStudyBoxItem(int id) { return GetItemType(id) == XwItem::ItemType::E_STUDY_MACHINE; }
    static bool IsCard(int id) { return GetItemType(id) == XwItem::ItemType::E_CARD; }
    static bool IsZCrystalItem(int id) { return GetItemType(id) == XwItem::ItemType::E_ZCRYSTAL_ITEM; }
    static bool IsPStoneItem(int id) { return GetItemType(id) == XwItem::ItemType::E_P_STONE; }
    static bool IsSuperPStoneItem(int id) { return GetItemType(id) == XwItem::ItemType::E_SUPER_PSTONE; }
    static bool IsEquipment(int id) { return GetItemType(id) == XwItem::ItemType::E_EQUIPMENT; }
    static bool IsPlan(int id) { return GetItemType(id) == XwItem::ItemType::E_PLAN; }
    static bool IsExpendItem(int id);              // food, fruit, chests, buns
    static bool IsMaterialType(int id);            // for training and tasks
    static bool IsOtherItem(int id);               // no bell, book, crystal and none of the two above
    static bool CheckIfCanUse(int type);           // a chest or a consumable
    static bool IsRecoverAssignSkillItem(int id);  // gives back uses of one move, which the player chooses

    // ---- What the player owns
    static const std::vector<ItemPtr>& GetPbItemList();  // new ones come last
    static ItemPtr GetPbItemInfo(int itemId);            // the first stack of that item, or none
    static ItemPtr GetPbItemInfo(int64_t serId);         // the piece with that serial id, or none
    static int GetBackpackItemAmount(int itemId);        // in all; money comes from XwPlayer
    static bool IsBackpackItemExist(int itemId) { return GetBackpackItemAmount(itemId) > 0; }
    static bool IsBackPackHaveItem();  // anything but currencies
    static std::vector<ItemPtr> GetItemByType(int type);
    static std::vector<ItemPtr> GetPbSerIdDic();            // pieces with a serial id that nobody wears
    static std::vector<ItemPtr> GetStudyMachine();          // whole ones
    static std::vector<ItemPtr> GetEffortValueItemMsg();    // every currency for training, owned or not
    static bool IsBackpackItem(int itemId);                 // false for what XwPlayer counts
    static const Chest2* GetDynamicChestInfo(int chestId);  // a chest as the server described it

    // ---- Equipment: what it is forged from, by item id
    XW_ENUM(CompoundEquiType, E_GOLD_NOT_ENOUGH, E_MATERIAL_NOT_ENOUGH, E_ORE_NOT_ENOUGH, E_COMPOUND_SUCCEED,
            E_WHITE_EQUIPMENT, E_NULL);  // the last: a recipe of nothing
    static const XwLocalEquipmentForging* GetEquipmentForgingInfo(int itemId);
    static int GetForgingGold(const XwLocalEquipmentForging& recipe);  // with that of the materials to be made first
    static int GetForgingequipmentId(int materialId);                  // the first thing that is made from it, or 0
    // Whether it can be forged now; E_WHITE_EQUIPMENT: it has no recipe. A material that is short counts when it can
    // be forged itself from what is there: forge those first.
    static CompoundEquiType IsCompoundEquipment(int itemId, std::vector<int>* forgeFirst = nullptr);
    static bool CheckIfCanBeForged(int itemId) {
        return IsCompoundEquipment(itemId) == CompoundEquiType::E_COMPOUND_SUCCEED;
    }

    // What a piece of equipment gives, a line a stat; and what the step to this level adds.
    static std::string GetEquipmentProperty(const XwLocalEquipmentInfo& info, int improveLv);
    static std::string GetEquipmentImproveString(int lv, const XwLocalEquipmentInfo& info);
    struct ImproveCost {
        int gold = 0, ore = 0;
    };
    static int GetEquipmentMaxImproveLv();                                // 0: none gets better
    static ImproveCost GetEquipmentImproveCostInfo(int quality, int lv);  // of the step to this level

    // ---- The stones that creatures wear, by item id
    static const XwLocalPetStoneInfo* GetLocalPetStoneInfo(int itemId);
    static const XwLocalPetStoneAbility* GetLocalPetStoneAbility(int itemId);
    static std::vector<const XwLocalSuperPetStoneAbility*> GetSuperPetStoneAbilityList(int itemId, int strengthenLv);
    static std::vector<const XwLocalSuperPetStoneCondition*> GetSuperPetStoneConditionList(int itemId,
                                                                                           int strengthenLv);

    static const XwLocalSuperPetStoneUpgrade* GetLocalSuperPetStoneUpgrade(int itemId, int strengthenLv);
    static int GetSuperStoneMaxUpgradeLv(int itemId);                   // 0: no such stone
    static const XwLocalPetStoneSmeltCost* GetPetStoneSmeltCostList();  // or none

    // ---- As replies tell it
    static void UpdatePbItemList(const std::vector<ItemMsg>& items);
    static void UpdateDynamicChestList(const ChestListSC& chests);
    static void RemovePbItem(const ItemPtr& item);  // used up in battle
    static void ClearPbItemList();                  // on the way back to the login

private:
    struct DynamicChest;
    static DynamicChest* FindDynamicChest(int id);
    static const XwLocalItemInfo* GetDynamicChestItem(int chestId);
    std::vector<ItemPtr> m_pbItemList;
    std::vector<std::shared_ptr<DynamicChest>> m_dynamicChestList;  // never shrinks
};
