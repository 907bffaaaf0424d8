// The battle under way.
#pragma once
#include "item_stacks_and_rewards.h"

class XwBattleDataMgr {
public:
    static int GetCurrInstanceType();  // XwInstanceType
    static inline rec::List<ItemMsg> m_battleRewardList;
    static inline bool m_battleIsWin = false;  // the last one
};
