#include "Pending.h"
#include "XwBackpackWindow.h"

// clang-format off
[[gnu::weak]] void XwBackpackWindow::Create() { PENDING(); }
