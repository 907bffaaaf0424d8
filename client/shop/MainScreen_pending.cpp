#include "Pending.h"
#include "StageActivityWin.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwEveryPackageWindow.h"
#include "XwFirstRechargeData.h"
#include "XwFirstRechargeWindow.h"
#include "XwFlickerThemeWindow.h"
#include "XwGroupBuyWindow.h"
#include "XwMiracleStoreWindow.h"
#include "XwUIVIPActivityPopup.h"
#include "XwWeal.h"

// clang-format off
[[gnu::weak]] void XwWeal::CreatWindow() { PENDING(); }
[[gnu::weak]] void XwFirstRechargeWindow::Create() { PENDING(); }
[[gnu::weak]] void XwFirstRechargeWindow::Close() { PENDING(); }
[[gnu::weak]] bool XwFirstRechargeWindow::IsOpen() { return PENDING(); }
[[gnu::weak]] void XwUIVIPActivityPopup::F_Create() { PENDING(); }
[[gnu::weak]] void XwFlickerThemeWindow::Create() { PENDING(); }
[[gnu::weak]] void XwGroupBuyWindow::Create() { PENDING(); }
[[gnu::weak]] void StageActivityWin::CreateWindow() { PENDING(); }
[[gnu::weak]] void XwMiracleStoreWindow::MiracleStoreCreat() { PENDING(); }
[[gnu::weak]] void XwEveryPackageWindow::CreateWindow(const DdGiftPackSC&) { PENDING(); }
[[gnu::weak]] bool XwEveryPackageWindow::IsOpen() { return PENDING(); }
[[gnu::weak]] void XwCheckActivityPanelMgr::OpenNextActivityPanel() { PENDING(); }
[[gnu::weak]] bool XwFirstRechargeData::IsShowFirstBtn() { return PENDING(); }
