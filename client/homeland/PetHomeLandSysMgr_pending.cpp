#include "Pending.h"
#include "PetHomeLandSysMgr.h"

// clang-format off
[[gnu::weak]] void PetHomeLandSysMgr::ClearHomeLandData() { PENDING(); }
