#include "Pending.h"
#include "XwAppManager.h"
#include "XwParabolaMove.h"

XW_COMPONENT(XwAppManager)
XW_COMPONENT(XwParabolaMove)

// clang-format off
[[gnu::weak]] void XwAppManager::GobackToLoginWindow() { PENDING(); }
[[gnu::weak]] void XwAppManager::GobackToLoginWindowAndLogoutSDK() { PENDING(); }
[[gnu::weak]] void XwAppManager::CancelHeartBeat() { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetLoginWindowSceneName() { return PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Ref<KitCamera>&) { PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Refs<KitCamera>&) { PENDING(); }
[[gnu::weak]] void XwAppManager::SetCameraViewportRect(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetPrefabReviewAffix() { return PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetUISpriteNameAffix() { return PENDING(); }
[[gnu::weak]] void XwAppManager::SetBallTexForReview(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] std::string XwAppManager::GetDataPath() { return PENDING(); }
[[gnu::weak]] int XwAppManager::GetPlayGameTime() { return PENDING(); }
[[gnu::weak]] void XwAppManager::ReleaseUnusedMem() { PENDING(); }
[[gnu::weak]] void XwParabolaMove::Create(const Ref<Object>&, Vec3, Vec3, float, float) { PENDING(); }
