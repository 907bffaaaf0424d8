#include "Pending.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMapWindow.h"
#include "XwDupMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwTreasureShop.h"

// clang-format off
[[gnu::weak]] bool XwDupMgr::IsIn() { return PENDING(); }
[[gnu::weak]] bool XwDupMgr::GetChangeFormationState() { return PENDING(); }
[[gnu::weak]] void XwDupMgr::RequestBattle(int) { PENDING(); }
[[gnu::weak]] void XwTreasureShop::CreatWindow(const rec::List<ShopItem>&) { PENDING(); }
[[gnu::weak]] void XwDupMapWindow::Create() { PENDING(); }
[[gnu::weak]] void XwPvePrePareWindow::Create() { PENDING(); }
[[gnu::weak]] void XwPhantomTowerWindow::Create() { PENDING(); }
[[gnu::weak]] void XwCreateTeamPanel::CreateWin() { PENDING(); }
