#include "Pending.h"
#include "XwRewardTaskWindow.h"
#include "XwTaskController.h"

// clang-format off
[[gnu::weak]] void XwTaskController::Open(int) { PENDING(); }
[[gnu::weak]] void XwRewardTaskWindow::Create() { PENDING(); }
