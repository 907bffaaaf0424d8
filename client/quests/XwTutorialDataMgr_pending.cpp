#include "Pending.h"
#include "XwTutorialDataMgr.h"

// clang-format off
[[gnu::weak]] void XwTutorialDataMgr::UpdateFinishedList(const GuideInfoSC&) { PENDING(); }
