#include "Pending.h"
#include "XwUserAccountUpgradeWindow.h"

// clang-format off
[[gnu::weak]] void XwUserAccountUpgradeWindow::Create() { PENDING(); }
