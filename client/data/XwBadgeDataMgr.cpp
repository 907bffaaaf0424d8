#include "XwBadgeDataMgr.h"

#include "XwPersonalityDataMgr.h"
#include "XwSingleton.h"
#include "XwTaskBadgeDataMgr.h"
#include "personality_root.h"

static const Singletons::ResetAtLogin s_reset(XwBadgeDataMgr::m_getBadgeId);

RowPtr<XwBadgeInfo> XwBadgeDataMgr::GetLocalBadgeInfo(int badgeId) {
    return FindRow(XwPersonalityDataMgr::m_data->m_badgeInfoList, &XwBadgeInfo::m_badgeId, badgeId);
}

int XwBadgeDataMgr::GetFinishBadgeCount() {
    return int(std::ranges::count(XwTaskBadgeDataMgr::GetBadges(), true, &XwTaskBadgeItemInfo::m_unlock));
}
