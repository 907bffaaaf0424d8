// The table of titles, mounts, badges, arena ranks and of the levels that open systems; and the player's mounts.
#pragma once
#include "XwConfig.h"

class XwPersonalityDataMgr {
public:
    static const XwConfig<XwPersonalityInfo> m_data;

    static void UpdateMountServerData(const rec::List<Mount>& mounts);  // adds and updates
    static void AddMountRedPoint(const rec::List<int32_t>& mountIds);   // in place of the old ones
};
