#include "Pending.h"
#include "XwSdkMgr.h"

// clang-format off
[[gnu::weak]] void XwSdkMgr::SubmitEvent(const std::string&) { PENDING(); }
