#include "XwCharacterRecoverData.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwCharacterRecoverData::SetUseReciverTimes(const CardDataSC&) { PENDING(); }
