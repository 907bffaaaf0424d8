#include "Pending.h"
#include "XwActivityLoopChargingPanel.h"

// clang-format off
[[gnu::weak]] Ref<XwActivityLoopChargingPanel> XwActivityLoopChargingPanel::Create() { return PENDING(); }
