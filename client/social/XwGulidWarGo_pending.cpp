#include "XwGulidWarGo.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwGulidWarGo::CreatWindow(const Ref<Object>&, int) { PENDING(); }
[[gnu::weak]] void XwGulidWarHall::CreatWindow() { PENDING(); }
[[gnu::weak]] void XwGulidWarGxAll::CreatWindow(const Ref<Object>&) { PENDING(); }
