#include "Pending.h"
#include "XwGetBadgeWindow.h"

// clang-format off
[[gnu::weak]] void XwGetBadgeWindow::ShowOpenBadge() { PENDING(); }
