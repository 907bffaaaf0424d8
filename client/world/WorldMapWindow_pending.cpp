#include "Pending.h"
#include "WorldMapWindow.h"

// clang-format off
[[gnu::weak]] void WorldMapWindow::Create(int) { PENDING(); }
[[gnu::weak]] void WorldMapWindow::Close() { PENDING(); }
