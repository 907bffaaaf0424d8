#include "XwFriendDataManager.h"

#include "XwGlobalConst.h"
#include "XwPlayer.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    constexpr size_t MAX_WAITING = 1000;
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same != waiting.end()) *same = friendMsg;
    else if (waiting.size() < MAX_WAITING) waiting.push_back(friendMsg);
}

std::string XwFriendDataManager::GetDotKey() {
    return XwPlayer::Instance->GetSettingsKey(XwPerferKeys::SocalKeyRedPoint);
}
