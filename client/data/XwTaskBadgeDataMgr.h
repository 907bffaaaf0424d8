// The player's badges: the progress of each, and the one that the player wears. The server does the counting.
//
//     if (XwTaskBadgeDataMgr::GetPrepositionBadge(1)) ...           // the Ferry badge is earned
//     const auto* worn = XwTaskBadgeDataMgr::GetWornBadge();        // null if none is worn
//     Messenger::AddListener(XwMacro::Update_BadgeItem_Btn, this, &XwTaskBadgePanel::OnBadges);
#pragma once
#include <vector>

#include "RowPtr.h"
#include "XwSingleton.h"
#include "badge_tables.h"
#include "badges.h"

struct XwTaskBadgeItemInfo {
    RowPtr<XwBadgeInfo> m_BadgeInfo;                   // the badge's row
    RowPtr<XwBadgeAdditionInfo> m_BadgePerpetualInfo;  // permanent bonus; this and the next ones may be null
    RowPtr<XwBadgeAdditionInfo> m_BadgeWearAddInfo;    // bonus while it is worn
    RowPtr<XwBadgeConditionInfo> m_BadgeConditionInfo;
    int m_progress = 0, m_needCount = 1;
    bool m_unlock = false;
};

class XwTaskBadgeDataMgr : public XwSingleton<XwTaskBadgeDataMgr> {
public:
    static void GetBadgeDataInfo(const BadgeInfoSyncS& badges);  // applies a message of the server
    static bool GetPrepositionBadge(int badgeId);                // true if earned, or if there is no such badge

    static const std::vector<XwTaskBadgeItemInfo>& GetBadges() { return Instance->m_badges; }  // in the server's order
    static const XwTaskBadgeItemInfo* GetWornBadge() { return Find(Instance->m_wornId); }
    static const XwTaskBadgeItemInfo* GetBadgeToShow() { return Find(Instance->m_toShowId); }  // just earned
    static bool HaveBadgeToShow() { return GetBadgeToShow(); }
    static void BadgeIsShown() { Instance->m_toShowId = 0; }

private:
    static const XwTaskBadgeItemInfo* Find(int badgeId);

    std::vector<XwTaskBadgeItemInfo> m_badges;
    int m_wornId = 0, m_toShowId = 0;
};
