#include "XwTreasure.h"
#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwTreasure::CreatWindow() { PENDING(); }
