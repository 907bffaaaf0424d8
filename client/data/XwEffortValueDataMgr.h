// The config table of training: what training points add to a stat, what they cost, and the phases of each stat.
#pragma once
#include "XwConfig.h"
#include "named_currencies.h"

class XwEffortValueDataMgr {
public:
    static const XwConfig<XwLocalEffortValueInfo> m_data;
    static constexpr int ANY_STAT_ITEM = Named::MIXED_RICE;  // accepted for every stat

    // The phases of a stat (XwCharacterDataMgr::PBCardAblityType) in their order.
    static std::vector<const XwEffortValue*> GetEffortValueInfoByType(int type, bool isBeforeAwakenAgain = false);
    // The phase that contains `value`; null if it is above all.
    static RowPtr<XwEffortValue> GetEffortValueIdByPhase(int type, int value);
    static int GetMaxEffortValueIdByPhase(int type);                        // the highest value of a stat
    static int GetEffortValueMaxPhase(int type, bool isBeforeAwakenAgain);  // number of phases
    static RowPtr<XwEffortValue> GetEffortValueInfoById(int id);
    static int GetEffortValueTypeForCostItemId(int itemId);  // 0 if for no stat or for any
    static bool IsContainsCostItemId(int itemId);            // whether it pays for training
};
