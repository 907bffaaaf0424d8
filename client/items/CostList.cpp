#include "CostList.h"

#include "KitWidgets.h"
#include "XwItemDataMgr.h"
#include "XwUIBreakMatSlot.h"
#include "XwUtils.h"
#include "drop_tables.h"
#include "items.h"

std::vector<int> ReadNumbers(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& word : SplitText(text, "; ")) numbers.push_back(XwUtils::ParseInt(word));
    return numbers;
}

CostList ReadCosts(const std::string& items, const std::string& amounts) {
    const auto ids = ReadNumbers(items), counts = ReadNumbers(amounts);
    CostList costs;
    for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i) costs.emplace_back(ids[i], counts[i]);
    return costs;
}

bool CanPay(const CostList& costs) {
    return std::ranges::all_of(
        costs, [](const auto& cost) { return XwItemDataMgr::GetBackpackItemAmount(cost.first) >= cost.second; });
}

void ShowCosts(const Ref<KitGrid>& grid, const CostList& costs) {
    grid->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const auto& cost) {
        slot.Create(cost.first, cost.second);
    });
}

std::string FormatRequirement(const std::string& need, bool isMet) { return isMet ? need : "[c04838]" + need + "[-]"; }

void AddDrop(std::vector<ItemMsg>& sum, int dropId, int times) {
    const auto drop = XwItemDataMgr::GetDropInfo(dropId);
    if (!drop) return;
    for (const auto& info : drop->m_dropInfoList) {
        auto same = std::ranges::find(sum, info.m_itemId, &ItemMsg::itemId);
        if (same == sum.end()) same = sum.insert(same, {.itemId = info.m_itemId});
        same->itemCount += info.m_amount * times;
    }
}
