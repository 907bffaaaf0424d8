#include "XwTutorialDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTutorialDataMgr::UpdateFinishedList(const GuideInfoSC&) { PENDING(); }
