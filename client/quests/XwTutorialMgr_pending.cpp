#include "XwTutorialMgr.h"

#include "Pending.h"
#include "XwWeakTutorialMgr.h"

// clang-format off
[[gnu::weak]] void XwTutorialMgr::CheckAndDoBattleEndTutorial() { PENDING(); }
[[gnu::weak]] void XwTutorialMgr::CheckAndDoBattleStartTutorial(int) { PENDING(); }
[[gnu::weak]] void XwWeakTutorialMgr::CheckAndDoBattleStartTutorial(int) { PENDING(); }
