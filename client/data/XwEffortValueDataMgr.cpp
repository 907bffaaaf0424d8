#include "XwEffortValueDataMgr.h"

#include "effort_value_tables.h"

using Mgr = XwEffortValueDataMgr;

const XwConfig<XwLocalEffortValueInfo> Mgr::m_data("/Xml/RC2/effortValue.pb");

std::vector<const XwEffortValue*> Mgr::GetEffortValueInfoByType(int type, bool isBeforeAwakenAgain) {
    return FindRows(m_data->m_EffortValueInfo, [=](const XwEffortValue& phase) {
        return phase.m_BaseStatType == type && !(isBeforeAwakenAgain && phase.m_isAwakenAgain);
    });
}
RowPtr<XwEffortValue> Mgr::GetEffortValueIdByPhase(int type, int value) {
    for (const XwEffortValue* phase : GetEffortValueInfoByType(type))
        if (value <= phase->m_BaseStatMaxCount) return phase;
    return nullptr;
}
int Mgr::GetMaxEffortValueIdByPhase(int type) {
    int maxValue = 0;
    for (const XwEffortValue* phase : GetEffortValueInfoByType(type))
        maxValue = std::max(maxValue, phase->m_BaseStatMaxCount);
    return maxValue;
}
int Mgr::GetEffortValueMaxPhase(int type, bool isBeforeAwakenAgain) {
    return int(GetEffortValueInfoByType(type, isBeforeAwakenAgain).size());
}
RowPtr<XwEffortValue> Mgr::GetEffortValueInfoById(int id) {
    return FindRow(m_data->m_EffortValueInfo, &XwEffortValue::m_BaseStatId, id);
}
int Mgr::GetEffortValueTypeForCostItemId(int itemId) {
    const auto phase = FindRow(m_data->m_EffortValueInfo, &XwEffortValue::m_BaseStatCostItem, itemId);
    return phase ? phase->m_BaseStatType : 0;
}
bool Mgr::IsContainsCostItemId(int itemId) {
    return itemId == ANY_STAT_ITEM || GetEffortValueTypeForCostItemId(itemId) > 0;
}
