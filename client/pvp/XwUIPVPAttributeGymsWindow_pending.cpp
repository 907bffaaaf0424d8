#include "Pending.h"
#include "XwUIPVPAttributeGymsWindow.h"

// clang-format off
[[gnu::weak]] void XwUIPVPAttributeGymsWindow::Create() { PENDING(); }
