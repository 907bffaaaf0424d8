#include "Pending.h"
#include "XwBattleHudText.h"
#include "XwBattleUICtrl.h"
#include "XwUICharacterBattleSlot.h"

// clang-format off
XW_COMPONENT(XwBattleHudText)
XW_COMPONENT(XwBattleUICtrl)
XW_COMPONENT(XwUICharacterBattleSlot)
[[gnu::weak]] void XwBattleHudText::ShowCurText(const std::string&, float, int) { PENDING(); }
[[gnu::weak]] void XwBattleUICtrl::InterruptNetworkProc() { PENDING(); }
