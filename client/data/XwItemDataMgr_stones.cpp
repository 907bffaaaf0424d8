// Stones that creatures wear: five ordinary ones, and a waking stone that becomes active if the others match its
// conditions.
#include "XwItemDataMgr.h"
#include "creature_stone_tables.h"
#include "items_root.h"

namespace {

// Gives an empty set of tables if the config has no section for stones, so the lookups below find
// nothing instead of each testing for null. The empty set is static because a reference to it is
// returned.
const XwLocalPetStoneItemList& Tables() {
    static const XwLocalPetStoneItemList none;
    const auto& tables = XwItemDataMgr::m_data->m_petStoneItemList;
    return tables ? *tables : none;
}

}  // namespace

// Upgrades are stored by stone id, not by item id, so the stone is looked up first. Null means an
// unknown item or a level without a row.
RowPtr<XwLocalSuperPetStoneUpgrade> XwItemDataMgr::GetLocalSuperPetStoneUpgrade(int itemId, int strengthenLv) {
    const auto stone = FindRow(Tables().m_superPetStoneList, &XwLocalSuperPetStoneInfo::m_superPetStoneItem, itemId);
    if (!stone) return nullptr;
    return FindRow(Tables().m_superPetStoneUpgradeList, [=](const XwLocalSuperPetStoneUpgrade& row) {
        return row.m_petStoneId == stone->m_petStoneId && row.m_upgradeLv == strengthenLv;
    });
}
// Counts up from level 1 until a row is missing, so levels must have no gaps: with rows for 1, 2
// and 4 the result is 2.
int XwItemDataMgr::GetSuperStoneMaxUpgradeLv(int itemId) {
    int level = 0;
    while (GetLocalSuperPetStoneUpgrade(itemId, level + 1)) ++level;
    return level;
}
// Only the first row of the table is used.
RowPtr<XwLocalPetStoneSmeltCost> XwItemDataMgr::GetPetStoneSmeltCostList() {
    const auto& costs = Tables().m_petStoneSmeltCostList;
    return costs.empty() ? nullptr : &costs[0];
}

RowPtr<XwLocalPetStoneInfo> XwItemDataMgr::GetLocalPetStoneInfo(int itemId) {
    return FindRow(Tables().m_petStoneList, &XwLocalPetStoneInfo::m_petStoneItemId, itemId);
}
// Goes from the item to its stone, then to the ability that the stone names.
RowPtr<XwLocalPetStoneAbility> XwItemDataMgr::GetLocalPetStoneAbility(int itemId) {
    const auto stone = GetLocalPetStoneInfo(itemId);
    if (!stone) return nullptr;
    return FindRow(Tables().m_petStoneAbilityList, &XwLocalPetStoneAbility::m_petStoneAbilityId,
                   stone->m_petStoneAbilityId);
}

std::vector<const XwLocalSuperPetStoneAbility*> XwItemDataMgr::GetSuperPetStoneAbilityList(int itemId,
                                                                                           int strengthenLv) {
    const auto upgrade = GetLocalSuperPetStoneUpgrade(itemId, strengthenLv);
    if (!upgrade) return {};
    // Despite its name, m_petStoneId in the ability rows is matched with the ability id of the
    // upgrade, not with its stone id. Several rows can share it, hence a list.
    return FindRows(Tables().m_superPetStoneAbilityList, [=](const XwLocalSuperPetStoneAbility& row) {
        return row.m_petStoneId == upgrade->m_petStoneAbilityId;
    });
}
// Looks up one condition for each ability of that level. Abilities without a matching row are
// skipped, so positions needn't agree with those in GetSuperPetStoneAbilityList. A condition that
// two abilities share appears twice.
std::vector<const XwLocalSuperPetStoneCondition*> XwItemDataMgr::GetSuperPetStoneConditionList(int itemId,
                                                                                               int strengthenLv) {
    std::vector<const XwLocalSuperPetStoneCondition*> conditions;
    for (const auto* ability : GetSuperPetStoneAbilityList(itemId, strengthenLv))
        if (const auto row = FindRow(Tables().m_superPetStoneConditionList,
                                     &XwLocalSuperPetStoneCondition::m_suitCondition, ability->m_petCondittionSys))
            conditions.push_back(&*row);
    return conditions;
}
