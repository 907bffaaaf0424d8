#include "Pending.h"
#include "XwFirstRechargeData.h"

// clang-format off
[[gnu::weak]] bool XwFirstRechargeData::IsShowFirstBtn() { return PENDING(); }
