#include "XwPersonalityDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwPersonalityDataMgr::UpdateMountServerData(const rec::List<Mount>&) { PENDING(); }
[[gnu::weak]] void XwPersonalityDataMgr::AddMountRedPoint(const rec::List<int32_t>&) { PENDING(); }
