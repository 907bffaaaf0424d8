#include "PetHomeLandDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void PetHomeLandDataMgr::SetHomelandBossInfo(const HomelandBossInfoSC&) { PENDING(); }
[[gnu::weak]] int PetHomeLandDataMgr::GetBigAreaSceneId(int) { return PENDING(); }
[[gnu::weak]] HomeLandPosState PetHomeLandDataMgr::GetPlayerPosState(int) { return PENDING(); }
