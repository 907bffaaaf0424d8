#include "Pending.h"
#include "WorldMapWindow.h"
#include "XwCityMainUICtrl.h"

XW_COMPONENT(XwCityMainUICtrl)

// clang-format off
[[gnu::weak]] void XwCityMainUICtrl::SetMailboxRed() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::SetMountRedPoint() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ShowTeamInviteFlag() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::CountDownMysticalShopTime() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::ClearPetCenterBall() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfExpUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfNLUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::OpenAblityUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoAwakeUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoEvolutionUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoTupoUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoBreakUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfXgczUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoElfTujianUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoRoleSelectUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoRolePotencyUI() { PENDING(); }
[[gnu::weak]] void XwCityMainUICtrl::GoRoleEquipUI() { PENDING(); }
[[gnu::weak]] void WorldMapWindow::Create(int) { PENDING(); }
