// The table of titles, mounts, badges, arena ranks and of the levels that open systems; and the player's mounts.
#pragma once
#include "XwConfig.h"

class XwPersonalityDataMgr {
public:
    static const XwConfig<XwPersonalityInfo> m_data;
};
