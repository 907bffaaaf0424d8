#include "Pending.h"
#include "XwCharacterWindow.h"

// clang-format off
[[gnu::weak]] void XwCharacterWindow::Create(int64_t) { PENDING(); }
[[gnu::weak]] void XwCharacterWindow::Create(const std::vector<CardPtr>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterWindow::GoNL() { PENDING(); }
