#include "Pending.h"
#include "XwPVPRoadMuseumDataMgr.h"

// clang-format off
[[gnu::weak]] int XwPVPRoadMuseumDataMgr::GetRoadMuseumScore() { return PENDING(); }
