#include "CodeInputWindow.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformRoomWindow.h"
#include "CombatPlatformWindow.h"
#include "KitWidgets.h"
#include "Pending.h"
#include "PlayerInfoPanel.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwPreakScorePanel.h"
#include "XwTeamPvpUIWindow.h"
#include "XwUIEnterWinPVE.h"
#include "XwUITeamPvpWindow.h"

// clang-format off
[[gnu::weak]] void XwPeakPvpWindow::CreatWindow() { PENDING(); }
[[gnu::weak]] void XwPreakScorePanel::CreatWindow(const std::vector<CardPtr>&, const std::vector<CardPtr>&, int, int, int) { PENDING(); }
[[gnu::weak]] void XwTeamPvpUIWindow::Create(const Team2PInfoSC&) { PENDING(); }
[[gnu::weak]] void XwTeamPvpUIWindow::TeamMateCreate(const Team2PJoinSC&) { PENDING(); }
[[gnu::weak]] bool XwTeamPvpUIWindow::IsOpen() { return PENDING(); }
[[gnu::weak]] void XwUITeamPvpWindow::OpenWindowReq() { PENDING(); }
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
// clang-format on
XW_COMPONENT(XwUIEnterWinPVE)
