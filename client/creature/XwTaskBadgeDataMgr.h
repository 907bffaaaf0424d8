// Badges, and how far the player is with each.
#pragma once

class XwTaskBadgeDataMgr {
public:
    static void GetBadgeDataInfo(const BadgeInfoSyncS& badges);
};
