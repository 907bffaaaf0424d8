#include "XwFriendDataManager.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same == waiting.end()) waiting.push_back(friendMsg);
    else *same = friendMsg;
}
