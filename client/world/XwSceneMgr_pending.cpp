#include "Pending.h"
#include "XwSceneMgr.h"

// clang-format off
[[gnu::weak]] void XwSceneMgr::ClearAllObjects() { PENDING(); }
