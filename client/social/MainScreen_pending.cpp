#include "Pending.h"
#include "PlayerInfoPanel.h"
#include "XwChatPanel.h"
#include "XwCityLastChat.h"
#include "XwEmoticonPanel.h"
#include "XwFriendListWindow.h"

// clang-format off
[[gnu::weak]] void PlayerInfoPanel::CreatePetInfoWin(const ChallengeTarget&) { PENDING(); }
[[gnu::weak]] void XwFriendListWindow::Create() { PENDING(); }
[[gnu::weak]] bool XwFriendListWindow::F_CheckHaveGive(const rec::List<FriendData>&, int) { return PENDING(); }
[[gnu::weak]] bool XwFriendListWindow::F_CheckHaveApply(const rec::List<FriendMsg>&) { return PENDING(); }
[[gnu::weak]] void XwEmoticonPanel::Show() { PENDING(); }
[[gnu::weak]] void XwCityLastChat::Create() { PENDING(); }
[[gnu::weak]] void XwCityLastChat::SetShown(bool) { PENDING(); }
[[gnu::weak]] void XwChatPanel::Create() { PENDING(); }
[[gnu::weak]] void XwChatPanel::PrivateBTnListen() { PENDING(); }
