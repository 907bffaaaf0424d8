#include "CodeInputWindow.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformRoomWindow.h"
#include "CombatPlatformWindow.h"
#include "KitWidgets.h"
#include "Pending.h"
#include "SafariWin.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"

// clang-format off
[[gnu::weak]] void CodeInputWindow::CreateCodeInputWindow(Callback<int, const std::string&>, int) { PENDING(); }
[[gnu::weak]] void CombatPlatformRoomWindow::Create(const PVPRing&, const std::string&, bool) { PENDING(); }
[[gnu::weak]] std::string CombatPlatformRoomWindow::GetCombatPlatformFormation() { return PENDING(); }
[[gnu::weak]] int CombatPlatformRoomWindow::GetCombatPlatformFormationPetCount() { return PENDING(); }
[[gnu::weak]] void CombatPlatformWindow::CreateCombatPlatformHallWin() { PENDING(); }
[[gnu::weak]] std::string CombatPlatformChat::GetServerName(int) { return PENDING(); }
[[gnu::weak]] void XwFriendFightWindow::CtrateRingWindow() { PENDING(); }
[[gnu::weak]] void XwInteractionDataMgr::SendSeeTargetInfoMessage(int, int, int) { PENDING(); }
[[gnu::weak]] void XwInteractionDataMgr::SendFriendFightMessage(int) { PENDING(); }
[[gnu::weak]] bool XwInteractionDataMgr::GetIsRequest() { return PENDING(); }
[[gnu::weak]] void XwInteractionDataMgr::SendBubblingEmoticon(const std::string&) { PENDING(); }
[[gnu::weak]] void XwJdlsWindow::CreatWindow() { PENDING(); }
[[gnu::weak]] void SafariWin::Create() { PENDING(); }
// clang-format on
