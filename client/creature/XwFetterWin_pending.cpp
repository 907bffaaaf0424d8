#include "Pending.h"
#include "XwFetterWin.h"

// clang-format off
[[gnu::weak]] void XwFetterWin::CreateWin() { PENDING(); }
