#include "Pending.h"
#include "UnionHallWindow.h"
#include "UnionWindow.h"

// clang-format off
[[gnu::weak]] void UnionWindow::OpenUnionWindow() { PENDING(); }
[[gnu::weak]] void UnionHallWindow::CreateUpPet() { PENDING(); }
[[gnu::weak]] void UnionHallWindow::CreateJS() { PENDING(); }
