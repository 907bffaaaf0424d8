// The table of titles, mounts, badges, arena ranks and of the levels that open systems; and the player's mounts.
#pragma once
#include "XwConfig.h"

namespace LocalDataProto {
struct XwPersonalityInfo;
}

class XwPersonalityDataMgr {
public:
    static const XwConfig<LocalDataProto::XwPersonalityInfo> m_data;
};
