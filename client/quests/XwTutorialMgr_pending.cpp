#include "Pending.h"
#include "XwTutorialMgr.h"

// clang-format off
[[gnu::weak]] void XwTutorialMgr::CheckAndDoBattleEndTutorial() { PENDING(); }
