// What each VIP level allows, and what doing things more often costs.
#pragma once
#include "XwConfig.h"

namespace LocalDataProto {
struct XwlocalVipdataInfo;
}

class XwVipLocalDataMgr {
public:
    static const XwConfig<LocalDataProto::XwlocalVipdataInfo> m_data;
};
