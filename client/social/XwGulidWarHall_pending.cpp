#include "XwGulidWarHall.h"
#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwGulidWarHall::CreatWindow() { PENDING(); }
