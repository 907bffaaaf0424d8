#include "XwFirstRechargeWindow.h"

#include "Pending.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwFirstRechargeData.h"

// clang-format off
[[gnu::weak]] void XwFirstRechargeWindow::Create() { PENDING(); }
[[gnu::weak]] bool XwFirstRechargeData::IsShowFirstBtn() { return PENDING(); }
[[gnu::weak]] void XwCheckActivityPanelMgr::OpenNextActivityPanel() { PENDING(); }
