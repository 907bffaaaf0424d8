// The table of training: what stat points the points given to a stat are worth.
#pragma once
#include "XwConfig.h"

class XwEffortValueDataMgr {
public:
    static const XwConfig<XwLocalEffortValueInfo> m_data;
    // The phases of a stat (XwCharacterDataMgr::PBCardAblityType), in their order.
    static std::vector<const XwEffortValue*> GetEffortValueInfoByType(int type, bool isBeforeAwakenAgain = false);
};
