#include "XwGetTiredData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwGetTiredData::SetTiredRemainTime(int) { PENDING(); }
