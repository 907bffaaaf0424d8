#include "PetCenterBuffMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void PetCenterBuffMgr::SetPetCenterInfo(const VorlCenterInfoSC&) { PENDING(); }
