// What each VIP level allows, and what doing things more often costs.
#pragma once
#include "XwConfig.h"

class XwVipLocalDataMgr {
public:
    static const XwConfig<XwlocalVipdataInfo> m_data;
};
