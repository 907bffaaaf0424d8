#include "XwFriendDataManager.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg&) { PENDING(); }
[[gnu::weak]] void XwFriendDataManager::AddFriendBtnRedPoint() { PENDING(); }
