#include "XwEffortValueDataMgr.h"

#include "effort_values.h"

const XwConfig<XwLocalEffortValueInfo> XwEffortValueDataMgr::m_data("/Xml/RC2/effortValue.pb");

std::vector<const XwEffortValue*> XwEffortValueDataMgr::GetEffortValueInfoByType(int type, bool isBeforeAwakenAgain) {
    return FindRows(m_data->m_EffortValueInfo, [=](const XwEffortValue& phase) {
        return phase.m_BaseStatType == type && !(isBeforeAwakenAgain && phase.m_isAwakenAgain);
    });
}
