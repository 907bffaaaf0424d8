// Badges as the tables describe them. What the player has of them is in XwTaskBadgeDataMgr.
#pragma once
#include "personality_badges_system_activation.h"

class XwBadgeDataMgr {
public:
    static const XwBadgeInfo* GetLocalBadgeInfo(int badgeId);
    static int GetFinishBadgeCount();  // earned by the player
    // The next list of badges opens on this one; it asks for the id once.
    static void JumpCurrBadgeType(int badgeId) { m_getBadgeId = badgeId; }
    static int TakeBadgeId() { return std::exchange(m_getBadgeId, 0); }

private:
    static inline int m_getBadgeId = 0;
};
