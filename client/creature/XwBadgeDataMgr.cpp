#include "XwBadgeDataMgr.h"

#include "XwPersonalityDataMgr.h"

const XwBadgeInfo* XwBadgeDataMgr::GetLocalBadgeInfo(int badgeId) {
    return FindRow(XwPersonalityDataMgr::m_data->m_badgeInfoList, &XwBadgeInfo::m_badgeId, badgeId);
}
