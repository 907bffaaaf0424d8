// Forging and improving equipment.
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "equipment_tables.h"
#include "items_root.h"

using Recipe = XwLocalEquipmentForging;

namespace {

// `times` is the number of pieces to forge in a row; the need grows with it.
bool HasOre(const Recipe& recipe, int times = 1) {
    return XwPlayer::Instance->m_cityOre >= recipe.m_forgingNeedOrc * times;
}
// Surplus counts as 0, never as a negative amount. With 3 needed per piece, 2 pieces and 4 in the
// bag, 2 are missing.
int CountMissing(const Recipe::MaterialItem& material, int times = 1) {
    return std::max(0, material.m_amount * times - XwItemDataMgr::GetBackpackItemAmount(material.m_id));
}

}  // namespace

RowPtr<Recipe> XwItemDataMgr::GetEquipmentForgingInfo(int itemId) {
    return FindRow(m_data->m_forgingList, &Recipe::m_equipmentId, itemId);
}

// Adds the fee of each missing piece that has a recipe itself. A fee of 500 and two missing pieces
// at 100 each give 700. It goes one level deep: parts of the missing pieces add nothing.
int XwItemDataMgr::GetForgingGold(const Recipe& recipe) {
    int gold = recipe.m_forgingNeedGold;
    for (const auto& material : recipe.m_matItemList)
        if (const auto own = GetEquipmentForgingInfo(material.m_id))
            gold += own->m_forgingNeedGold * CountMissing(material);
    return gold;
}

// If several recipes use the material, the order of the table decides.
int XwItemDataMgr::GetForgingequipmentId(int materialId) {
    for (const Recipe& recipe : m_data->m_forgingList)
        if (FindRow(recipe.m_matItemList, &Recipe::MaterialItem::m_id, materialId)) return recipe.m_equipmentId;
    return 0;
}

XwItemDataMgr::CompoundEquiType XwItemDataMgr::IsCompoundEquipment(int itemId, std::vector<int>* forgeFirst) {
    using enum CompoundEquiType;
    const auto recipe = GetEquipmentForgingInfo(itemId);
    if (!recipe) return E_WHITE_EQUIPMENT;
    // Without this, a recipe with no materials would pass the loop below unchecked.
    if (recipe->m_matItemList.empty()) return E_NULL;
    // An early exit with the recipe's own fee only. The fees for missing materials are checked
    // after the loop, once it's clear that they can be forged.
    if (XwPlayer::Instance->m_gold < recipe->m_forgingNeedGold) return E_GOLD_NOT_ENOUGH;
    for (const auto& material : recipe->m_matItemList) {
        const int missing = CountMissing(material);
        if (!missing) continue;
        const auto own = GetEquipmentForgingInfo(material.m_id);
        // The parts of a missing material must already be in the bag, in the amount for all
        // missing pieces; they aren't forged in turn.
        const auto lacks = [=](const Recipe::MaterialItem& part) { return CountMissing(part, missing) > 0; };
        // A material without a recipe can't be made up for. Too little ore for a missing material
        // is also reported as missing material, not as missing ore.
        if (!own || !HasOre(*own, missing) || std::ranges::any_of(own->m_matItemList, lacks))
            return E_MATERIAL_NOT_ENOUGH;
        // Each entry of the recipe is added once, however many pieces are missing. Entries stay in
        // the list if a later check fails, so use it only after E_COMPOUND_SUCCEED.
        if (forgeFirst) forgeFirst->push_back(material.m_id);
    }
    if (XwPlayer::Instance->m_gold < GetForgingGold(*recipe)) return E_GOLD_NOT_ENOUGH;
    return HasOre(*recipe) ? E_COMPOUND_SUCCEED : E_ORE_NOT_ENOUGH;
}

// ---- Improving

static RowPtr<XwBlackSmithImproveInfo> GetSmith() {
    // Both functions below take their limits from the row for level 1 and must cope with null.
    return FindRow(XwItemDataMgr::m_data->m_blackSmithImproveInfoList, &XwBlackSmithImproveInfo::m_buidingLv, 1);
}

int XwItemDataMgr::GetEquipmentMaxImproveLv() {
    const auto smith = GetSmith();
    return smith ? smith->m_maxImproveLv : 0;
}
// Goes from the smith to the list of steps for the quality, then to the step. Both numbers count
// from 1: quality 3 and level 5 read the entries with index 2 and 4. Anything outside the tables
// costs 0 gold and 0 ore, so a zero cost doesn't prove that the step exists.
XwItemDataMgr::ImproveCost XwItemDataMgr::GetEquipmentImproveCostInfo(int quality, int lv) {
    const auto smith = GetSmith();
    if (!smith || quality < 1 || quality > int(smith->m_condIdList.size())) return {};
    const auto steps = FindRow(m_data->m_equipmentImproveCondList, &XwEquipmentImproveCond::m_improveCondId,
                               smith->m_condIdList[size_t(quality - 1)]);
    if (!steps || lv < 1 || lv > int(steps->m_lvInfoList.size())) return {};
    const auto& step = steps->m_lvInfoList[size_t(lv - 1)];
    return {step.m_goldCost, step.m_oreCost};
}
