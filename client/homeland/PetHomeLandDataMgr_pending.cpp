#include "PetHomeLandDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] int PetHomeLandDataMgr::GetBigAreaSceneId(int) { return PENDING(); }
[[gnu::weak]] HomeLandPosState PetHomeLandDataMgr::GetPlayerPosState(int) { return PENDING(); }
[[gnu::weak]] int PetHomeLandDataMgr::GetRealSceneIdByAreaId(int, int) { return PENDING(); }
[[gnu::weak]] int PetHomeLandDataMgr::GetHouseOwnerId(int, int) { return PENDING(); }
[[gnu::weak]] bool PetHomeLandDataMgr::CurrentHouseIsMine() { return PENDING(); }
[[gnu::weak]] bool PetHomeLandDataMgr::GetHouseOwnerMainPlayerIn() { return PENDING(); }
