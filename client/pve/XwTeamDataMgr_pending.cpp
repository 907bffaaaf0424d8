#include "XwTeamDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTeamDataMgr::SetDataNull() { PENDING(); }
[[gnu::weak]] bool XwTeamDataMgr::IsInTeam() { return PENDING(); }
