#include "Pending.h"
#include "XwChampionLoadMgr.h"

// clang-format off
[[gnu::weak]] void XwChampionLoadMgr::EnterScene() { PENDING(); }
[[gnu::weak]] bool XwChampionLoadMgr::IsHavePetIn() { return PENDING(); }
[[gnu::weak]] bool XwChampionLoadMgr::IsAllPetIsDeath() { return PENDING(); }
