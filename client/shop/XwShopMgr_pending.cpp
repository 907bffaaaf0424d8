#include "Pending.h"
#include "XwBuyGoldWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwRiskerShopWindow.h"
#include "XwShopMgr.h"

// clang-format off
[[gnu::weak]] void XwShopMgr::GoldGet() { PENDING(); }
[[gnu::weak]] void XwShopMgr::DiamondGet() { PENDING(); }
[[gnu::weak]] void XwBuyGoldWindow::Create() { PENDING(); }
[[gnu::weak]] void XwBuyGoldWindow::_Create() { PENDING(); }
[[gnu::weak]] void XwRiskerShopWindow::CreateGxShopShop() { PENDING(); }
[[gnu::weak]] void XwRiskerShopWindow::CreateLmShop() { PENDING(); }
[[gnu::weak]] void XwRiskerShopWindow::CreateArenaShop() { PENDING(); }
[[gnu::weak]] void XwMysticalShopPanel::Create() { PENDING(); }
[[gnu::weak]] void XwBuyGoldWindow::ShowQueryWindow(Callback<>) { PENDING(); }
[[gnu::weak]] void XwBuyGoldWindow::ShowQueryWindow(int, int, int, Callback<>, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwRiskerShopWindow::Create() { PENDING(); }
