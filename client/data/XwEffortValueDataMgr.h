// The table of training: what stat points the points given to a stat are worth, what they cost, and how far each phase
// of a stat goes.
#pragma once
#include "Named.h"
#include "XwConfig.h"

class XwEffortValueDataMgr {
public:
    static const XwConfig<XwLocalEffortValueInfo> m_data;
    static constexpr int ANY_STAT_ITEM = Named::MIXED_RICE;  // pays for every stat

    // The phases of a stat (XwCharacterDataMgr::PBCardAblityType), in their order.
    static std::vector<const XwEffortValue*> GetEffortValueInfoByType(int type, bool isBeforeAwakenAgain = false);
    static const XwEffortValue* GetEffortValueIdByPhase(int type,
                                                        int value);  // that such a value lies in; none: above all
    static int GetMaxEffortValueIdByPhase(int type);                 // the highest value of a stat
    static int GetEffortValueMaxPhase(int type, bool isBeforeAwakenAgain);  // how many there are
    static const XwEffortValue* GetEffortValueInfoById(int id);
    static int GetEffortValueTypeForCostItemId(int itemId);  // 0: of none, or of any
    static bool IsContainsCostItemId(int itemId);            // training is paid with it
};
