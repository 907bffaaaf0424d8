#include "Pending.h"
#include "XwInteractionDataMgr.h"
#include "XwTeamPvpUIWindow.h"

// clang-format off
[[gnu::weak]] void XwInteractionDataMgr::SendSeeTargetInfoMessage(int, int, int) { PENDING(); }
[[gnu::weak]] void XwInteractionDataMgr::SendFriendFightMessage(int) { PENDING(); }
[[gnu::weak]] bool XwInteractionDataMgr::GetIsRequest() { return PENDING(); }
[[gnu::weak]] void XwTeamPvpUIWindow::Create(const Team2PInfoSC&) { PENDING(); }
[[gnu::weak]] void XwTeamPvpUIWindow::TeamMateCreate(const Team2PJoinSC&) { PENDING(); }
[[gnu::weak]] bool XwTeamPvpUIWindow::IsOpen() { return PENDING(); }
