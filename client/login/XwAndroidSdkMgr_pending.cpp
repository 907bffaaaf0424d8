#include "Pending.h"
#include "XwAndroidSdkMgr.h"

// clang-format off
[[gnu::weak]] void XwAndroidSdkMgr::SdkLogout() { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkSubmitExtendData() { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkRoleLevelUp() { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkOnPurchaseSucc(int) { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SubmitEvent(const std::string&, const std::string&) { PENDING(); }
