#include "Pending.h"
#include "XwTaskBadgeDataMgr.h"

// clang-format off
[[gnu::weak]] void XwTaskBadgeDataMgr::GetBadgeDataInfo(const BadgeInfoSyncS&) { PENDING(); }
[[gnu::weak]] bool XwTaskBadgeDataMgr::GetPrepositionBadge(int) { return PENDING(); }
[[gnu::weak]] bool XwTaskBadgeDataMgr::HaveBadgeToShow() { return PENDING(); }
