#include "Pending.h"
#include "PetHomeLandDataMgr.h"

// clang-format off
[[gnu::weak]] void PetHomeLandDataMgr::SetHomelandBossInfo(const HomelandBossInfoSC&) { PENDING(); }
[[gnu::weak]] int PetHomeLandDataMgr::GetBigAreaSceneId(int) { return PENDING(); }
[[gnu::weak]] HomeLandPosState PetHomeLandDataMgr::GetPlayerPosState(int) { return PENDING(); }
[[gnu::weak]] int PetHomeLandDataMgr::GetBossTurnLimit() { return PENDING(); }
