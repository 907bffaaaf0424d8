#include "Pending.h"
#include "XwRechargeShopDataMgr.h"

// clang-format off
[[gnu::weak]] void XwRechargeShopDataMgr::SetRechargeData(const protocol::RebatingRotaryTableSC&) { PENDING(); }
