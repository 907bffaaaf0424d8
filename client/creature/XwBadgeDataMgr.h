// The table of badges.
#pragma once
#include "personality_badges_system_activation.h"

class XwBadgeDataMgr {
public:
    static const XwBadgeInfo* GetLocalBadgeInfo(int badgeId);
};
