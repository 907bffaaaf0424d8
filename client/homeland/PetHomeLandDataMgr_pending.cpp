#include "PetHomeLandDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void PetHomeLandDataMgr::SetHomelandBossInfo(const HomelandBossInfoSC&) { PENDING(); }
