#include "XwFriendDataManager.h"

#include "XwGlobalConst.h"
#include "XwPlayer.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same == waiting.end()) waiting.push_back(friendMsg);
    else *same = friendMsg;
}

std::string XwFriendDataManager::GetDotKey() {
    return XwPlayer::Instance->GetSettingsKey(XwPerferKeys::SocalKeyRedPoint);
}
