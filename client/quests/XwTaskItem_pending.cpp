#include "XwTaskItem.h"

#include "Pending.h"

XW_COMPONENT(XwTaskItem)

// clang-format off
[[gnu::weak]] bool XwTaskItem::ResetView() { return PENDING(); }
[[gnu::weak]] void XwTaskBtn::setBtnActive(const Ref<Object>&, int) { PENDING(); }
