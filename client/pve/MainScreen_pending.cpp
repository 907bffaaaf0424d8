#include "Pending.h"
#include "SafariWin.h"
#include "XwFourkingsMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwTreasureShop.h"

// clang-format off
[[gnu::weak]] void XwTreasureShop::CreatWindow(const rec::List<ShopItem>&) { PENDING(); }
[[gnu::weak]] void XwPhantomTowerWindow::Create() { PENDING(); }
[[gnu::weak]] void SafariWin::Create() { PENDING(); }
[[gnu::weak]] void XwFourkingsMgr::UpdateCountLabel() { PENDING(); }
