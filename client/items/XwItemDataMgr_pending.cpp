#include "Pending.h"
#include "XwItemDataMgr.h"

// clang-format off
[[gnu::weak]] bool XwItemDataMgr::CheckIfCanBeForged(int) { return PENDING(); }
