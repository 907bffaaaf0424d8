#include "XwFriendDataManager.h"

#include "XwGlobalConst.h"
#include "XwPlayer.h"
#include "XwUserAccount.h"

void XwFriendDataManager::AddMidWayReceiveFriend(const FriendMsg& friendMsg) {
    auto& waiting = Instance->m_waitReceiveFriendList;
    const auto same = std::ranges::find(waiting, friendMsg.friendId, &FriendMsg::friendId);
    if (same == waiting.end()) waiting.push_back(friendMsg);
    else *same = friendMsg;
}

// All players on a friend's server share one key. That server chooses the player ids, so it could fill the settings
// with keys otherwise.
std::string XwFriendDataManager::GetDotKey() {
    const std::string& there = XwUserAccount::friendsServer;
    return XwPerferKeys::SocalKeyRedPoint + (there.empty() ? std::to_string(XwPlayer::Instance->GetId()) : there);
}
