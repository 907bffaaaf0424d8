#include "xwSendTaskMain.h"

#include "Pending.h"

XW_COMPONENT(xwSendTaskMain)

// clang-format off
[[gnu::weak]] void xwSendTaskMain::CreatWindow() { PENDING(); }
