// What each VIP level allows, and what doing things more often costs.
#pragma once
#include "XwConfig.h"

class XwVipLocalDataMgr {
public:
    static const XwConfig<XwlocalVipdataInfo> m_data;
    static const XwLocalVipPrivilegeData* GetVipPrivilegeInfo(int vipLv);
    static int GetMaxVipLv();                  // how many levels there are; the first is 0
    static int GetVnRecoveryTimes(int vipLv);  // free recoveries of creatures a day
    static int GetVnRecoveryPrice(int times);  // of the n-th one after those; -1: there is no such
};
