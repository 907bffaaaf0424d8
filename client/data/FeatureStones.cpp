#include "FeatureStones.h"

#include "ExchangeSort.h"
#include "SharedTables.h"
#include "Texts.h"
#include "XwItemDataMgr.h"
#include "ability_tables.h"
#include "item_tables.h"
#include "property_root.h"

RowPtr<XwVnAbilityData> FeatureStones::GetAbility(int abilityId) {
    return FindRow(SharedTables::Property->m_VnAbilityList, &XwVnAbilityData::m_vnAbilityId, abilityId);
}
RowPtr<XwVnAbilityData> FeatureStones::GetAbilityOfStone(int itemId) {
    return FindRow(SharedTables::Property->m_VnAbilityList, &XwVnAbilityData::m_vnAbilityStoneId, itemId);
}
std::string FeatureStones::GetName(int abilityId) {
    const auto ability = GetAbility(abilityId);
    return ability ? ability->m_vnAbilityName : "";
}
std::string FeatureStones::Describe(int itemId) {
    const auto ability = GetAbilityOfStone(itemId);
    return ability ? Text("STONE_TEACHES") + "\n" + ability->m_vnAbilityDescribe : "";
}
std::vector<ItemPtr> FeatureStones::GetOwned() {
    std::vector<ItemPtr> stones = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_CHARACTERISTIC_STONE);
    ExchangeSort(stones, [](const ItemPtr& stone) { return XwItemDataMgr::GetLocalItemInfo(stone->itemId)->m_qulity; });
    return stones;
}
int FeatureStones::GetUniversalId() {
    const auto pieces = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_CHARACTERISTIC_PIECE);
    return pieces.empty() ? 0 : pieces[0]->m_id;
}
