// Badges, and how far the player is with each.
#pragma once

class XwTaskBadgeDataMgr {
public:
    static void GetBadgeDataInfo(const BadgeInfoSyncS& badges);
    static bool GetPrepositionBadge(int badgeId);  // it is earned, or there is none with that id
    static bool HaveBadgeToShow();                 // one has just been earned
};
