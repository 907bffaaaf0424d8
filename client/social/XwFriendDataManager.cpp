#include "XwFriendDataManager.h"

#include "XwCityMainUICtrl.h"
#include "XwFriendListWindow.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same == waiting.end()) waiting.push_back(friendMsg);
    else *same = friendMsg;
}

void XwFriendDataManager::RemoveWaitReceiveFriendList(int playerId) {
    std::erase_if(Instance->m_waitReceiveFriendList, [&](const FriendMsg& one) { return one.friendId == playerId; });
}

// The main screen lights its dot when it hears the list.
void XwFriendDataManager::AddFriendBtnRedPoint() {
    if (XwCityMainUICtrl::m_self && !Instance->m_waitReceiveFriendList.empty()) XwFriendListWindow::GetFriendsMsg();
}
