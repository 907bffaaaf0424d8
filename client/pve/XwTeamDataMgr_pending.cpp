#include "XwTeamDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTeamDataMgr::SetDataNull() { PENDING(); }
