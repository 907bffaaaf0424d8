// The player's badges: how far he is with each, which one he wears. The server counts and tells.
//
//     if (XwTaskBadgeDataMgr::GetPrepositionBadge(1)) ...           // the Ferry button is earned
//     const auto* worn = XwTaskBadgeDataMgr::GetWornBadge();        // none: he wears none
//     Messenger::AddListener(XwMacro::Update_BadgeItem_Btn, this, &XwTaskBadgePanel::Show);
#pragma once
#include <vector>

#include "RowPtr.h"
#include "XwSingleton.h"
#include "collection_titles_skins_badges.h"
#include "personality_badges_system_activation.h"

struct XwTaskBadgeItemInfo {
    RowPtr<XwBadgeInfo> m_BadgeInfo;                   // its row
    RowPtr<XwBadgeAdditionInfo> m_BadgePerpetualInfo;  // what it gives for ever; these may be none
    RowPtr<XwBadgeAdditionInfo> m_BadgeWearAddInfo;    // while it is worn
    RowPtr<XwBadgeConditionInfo> m_BadgeConditionInfo;
    int m_progress = 0, m_needCount = 1;
    bool m_unlock = false;
};

class XwTaskBadgeDataMgr : public XwSingleton<XwTaskBadgeDataMgr> {
public:
    static void GetBadgeDataInfo(const BadgeInfoSyncS& badges);  // as the server told it
    static bool GetPrepositionBadge(int badgeId);                // it is earned, or there is none with that id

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
