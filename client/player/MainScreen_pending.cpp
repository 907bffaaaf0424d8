#include "Pending.h"
#include "MountWindow.h"
#include "XwFunCollectWin.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUserAccountUpgradeWindow.h"

// clang-format off
[[gnu::weak]] void XwUserAccountUpgradeWindow::Create() { PENDING(); }
[[gnu::weak]] void XwUIGetBadgeAnimationPanel::Create() { PENDING(); }
[[gnu::weak]] void MountWindow::CreateMountWindow() { PENDING(); }
[[gnu::weak]] void XwFunCollectWin::CreateWinByCharacter() { PENDING(); }
