#include "XwFriendDataManager.h"

#include "HasRoom.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same != waiting.end()) *same = friendMsg;
    else if (HasRoom(waiting)) waiting.push_back(friendMsg);
}
