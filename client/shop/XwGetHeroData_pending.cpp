#include "XwGetHeroData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwGetHeroData::SetTime(int, int) { PENDING(); }
