// The config tables of badges. The player's badges are in XwTaskBadgeDataMgr.
#pragma once
#include "RowPtr.h"
#include "badge_tables.h"

class XwBadgeDataMgr {
public:
    static RowPtr<XwBadgeInfo> GetLocalBadgeInfo(int badgeId);
    static int GetFinishBadgeCount();  // earned by the player
    // Makes the next list of badges open at this one. The list calls TakeBadgeId(), which resets the id.
    static void JumpCurrBadgeType(int badgeId) { m_getBadgeId = badgeId; }
    static int TakeBadgeId() { return std::exchange(m_getBadgeId, 0); }
    static inline int m_getBadgeId = 0;
};
