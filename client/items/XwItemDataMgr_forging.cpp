// What equipment is forged from.
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "items.h"

using Recipe = XwLocalEquipmentForging;

namespace {

bool HasMoney(const Recipe& recipe) { return XwPlayer::Instance->m_gold >= recipe.m_forgingNeedGold; }
bool HasOre(const Recipe& recipe) { return XwPlayer::Instance->m_cityOre >= recipe.m_forgingNeedOrc; }
bool HasMaterial(const Recipe::MaterialItem& material) {
    return XwItemDataMgr::GetBackpackItemAmount(material.m_id) >= material.m_amount;
}
bool HasEverything(const Recipe& recipe) {
    return HasMoney(recipe) && HasOre(recipe) && std::ranges::all_of(recipe.m_matItemList, HasMaterial);
}

}  // namespace

const Recipe* XwItemDataMgr::GetEquipmentForgingInfo(int itemId) {
    return FindRow(m_data->m_forgingList, &Recipe::m_equipmentId, itemId);
}

int XwItemDataMgr::GetForgingequipmentId(int materialId) {
    for (const Recipe& recipe : m_data->m_forgingList)
        if (FindRow(recipe.m_matItemList, &Recipe::MaterialItem::m_id, materialId)) return recipe.m_equipmentId;
    return 0;
}

XwItemDataMgr::CompoundEquiType XwItemDataMgr::IsCompoundEquipment(int itemId, std::vector<int>* forgeFirst) {
    using enum CompoundEquiType;
    const Recipe* recipe = GetEquipmentForgingInfo(itemId);
    if (!recipe) return E_WHITE_EQUIPMENT;
    if (recipe->m_matItemList.empty()) return E_NULL;
    if (!HasMoney(*recipe)) return E_GOLD_NOT_ENOUGH;
    for (const auto& material : recipe->m_matItemList) {
        if (HasMaterial(material)) continue;
        const Recipe* own = GetEquipmentForgingInfo(material.m_id);
        if (!own || !HasEverything(*own)) return E_MATERIAL_NOT_ENOUGH;
        if (forgeFirst) forgeFirst->push_back(material.m_id);
    }
    return HasOre(*recipe) ? E_COMPOUND_SUCCEED : E_ORE_NOT_ENOUGH;
}
