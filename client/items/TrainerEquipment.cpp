#include "TrainerEquipment.h"

#include "SharedTables.h"
#include "Texts.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "elf_center_root.h"
#include "item_tables.h"
#include "player_equipment_tables.h"

namespace {

constexpr int UNKNOWN_MAX = 100;

RowPtr<XwEquipmentSysData> Find(int itemId) {
    return FindRow(SharedTables::ElfCenter->m_XwEquipmentSysData, &XwEquipmentSysData::m_equipmentId, itemId);
}
RowPtr<XwEquipmentStrengData> GetStep(int level) {
    return FindRow(SharedTables::ElfCenter->m_EquipmentStrengDatalist, &XwEquipmentStrengData::m_equipmentStrengthenLv,
                   level);
}

}  // namespace

int TrainerEquipment::GetBody(int itemId) {
    const auto row = Find(itemId);
    return row ? row->m_equipmentPosition : 1;
}
std::string TrainerEquipment::GetDescription(int itemId) {
    const auto row = Find(itemId);
    return row ? row->m_equipmentDescribe : "";
}
std::string TrainerEquipment::GetEffect(int itemId, int lv) {
    const auto row = Find(itemId);
    return Text("EQUIPMENT_STYLE_" + std::to_string(row ? row->m_equipmentType : 1)) + "+" +
           std::to_string(GetValue(itemId, lv));
}

// m_upAttribute is a list like "20;3|60;5": 3 per level up to level 20, then 5 per level up to level 60.
int TrainerEquipment::GetValue(int itemId, int lv) {
    const auto row = Find(itemId);
    if (!row) return 1;
    int value = row->m_baseEquipmentAttribute, from = 0;
    for (const std::string& part : SplitText(row->m_upAttribute, "|")) {
        const auto pair = ReadNumbers(part);
        if (pair.size() < 2) continue;
        value += pair[1] * (std::min(lv, pair[0]) - from);
        if (lv < pair[0]) break;
        from = pair[0];
    }
    return value;
}

int TrainerEquipment::GetMaxLv() {
    const auto& rows = SharedTables::ElfCenter->m_XwEquipmentSysData;
    return rows.empty() ? UNKNOWN_MAX : rows[0].m_equipmentMax;
}
bool TrainerEquipment::IsBreakthrough(int lv) {
    const auto step = GetStep(lv);
    return step && step->m_equipmentTop == 1;
}
static int GetTier(int lv) {  // number of breakthroughs below that level
    return int(std::ranges::count_if(SharedTables::ElfCenter->m_EquipmentStrengDatalist, [=](const auto& step) {
        return step.m_equipmentTop == 1 && step.m_equipmentStrengthenLv < lv;
    }));
}
std::string TrainerEquipment::GetFrame(int lv) {
    const char* colours[] = {"white", "green", "blue", "purple", "orange", "red"};
    return std::string("eq_quality_frame_") + colours[std::min(size_t(GetTier(lv)), std::size(colours) - 1)];
}
std::string TrainerEquipment::GetName(int itemId, int lv) {
    return XwItemDataMgr::GetItemNameByQuality(Format("{0} +{1}", XwItemDataMgr::GetItemName(itemId), lv),
                                               GetTier(lv) + 1);
}

CostList TrainerEquipment::GetCosts(int lv) {
    const auto step = GetStep(lv + 1);
    return step ? ReadCosts(step->m_strengthenNeed, step->m_strengthenNeedNum) : CostList();
}
bool TrainerEquipment::CanLevel(int lv) {
    return lv < GetMaxLv() && lv < XwPlayer::Instance->m_lv && GetStep(lv + 1) && CanPay(GetCosts(lv));
}

std::vector<int> TrainerEquipment::GetOwned() {
    constexpr int MAX_PIECES = 100'000;  // a wrong amount from the server would use up all memory
    auto stacks = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_PLAYER_EQUIPMENT);
    std::ranges::stable_sort(stacks, {}, [](const ItemPtr& stack) {
        return XwItemDataMgr::GetLocalItemInfo(stack->itemId)->m_equipmentStar;
    });
    std::vector<int> pieces;
    for (const ItemPtr& stack : stacks)
        pieces.insert(pieces.end(), size_t(std::clamp(stack->itemCount, 0, MAX_PIECES - int(pieces.size()))),
                      stack->itemId);
    return pieces;
}
