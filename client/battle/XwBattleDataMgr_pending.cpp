#include "XwBattleDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] int XwBattleDataMgr::GetCurrInstanceType() { return PENDING(); }
