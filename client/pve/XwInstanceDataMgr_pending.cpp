#include "Pending.h"
#include "XwInstanceDataMgr.h"

// clang-format off
[[gnu::weak]] void XwInstanceDataMgr::SetFinishedLevelStar(int, int) { PENDING(); }
