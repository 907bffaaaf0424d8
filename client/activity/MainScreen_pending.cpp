#include "Pending.h"
#include "XwDepTreasureWin.h"
#include "XwInviteRewardWin.h"
#include "XwMysticgGift.h"
#include "XwMythicalAnimalsWindow.h"
#include "XwQuarterlyPass.h"
#include "XwRechargeShopRun.h"
#include "XwSevenTargetWin.h"

// clang-format off
[[gnu::weak]] void XwMythicalAnimalsWindow::CreateWindow(const CrInfoSC&) { PENDING(); }
[[gnu::weak]] void XwRechargeShopRun::Create() { PENDING(); }
[[gnu::weak]] void XwMysticgGift::Create() { PENDING(); }
[[gnu::weak]] void XwSevenTargetWin::CreateWindow() { PENDING(); }
[[gnu::weak]] void XwDepTreasureWin::CreatWindow() { PENDING(); }
[[gnu::weak]] void XwQuarterlyPass::CreatWindow() { PENDING(); }
[[gnu::weak]] void XwInviteRewardWin::CreatWindow() { PENDING(); }
