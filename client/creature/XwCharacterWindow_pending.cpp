#include "Pending.h"
#include "XwCharacterWindow.h"

// clang-format off
[[gnu::weak]] void XwCharacterWindow::Create(int64_t) { PENDING(); }
