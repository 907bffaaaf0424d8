#include "Pending.h"
#include "XwFourkingsMgr.h"
#include "XwTreasureShop.h"

// clang-format off
[[gnu::weak]] void XwTreasureShop::CreatWindow(const rec::List<ShopItem>&) { PENDING(); }
[[gnu::weak]] void XwFourkingsMgr::UpdateCountLabel() { PENDING(); }
