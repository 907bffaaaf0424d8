#include "XwMarqueeWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwMarqueeWindow::Create(const std::string&, int) { PENDING(); }
