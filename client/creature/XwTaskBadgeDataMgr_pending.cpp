#include "XwTaskBadgeDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTaskBadgeDataMgr::GetBadgeDataInfo(const BadgeInfoSyncS&) { PENDING(); }
[[gnu::weak]] bool XwTaskBadgeDataMgr::GetPrepositionBadge(int) { return PENDING(); }
