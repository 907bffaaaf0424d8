#include "Pending.h"
#include "XwRewardTaskWindow.h"

// clang-format off
[[gnu::weak]] void XwRewardTaskWindow::Create() { PENDING(); }
