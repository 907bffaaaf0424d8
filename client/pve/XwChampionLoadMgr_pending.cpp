#include "Pending.h"
#include "XwChampionLoadMgr.h"

// clang-format off
[[gnu::weak]] void XwChampionLoadMgr::EnterScene() { PENDING(); }
