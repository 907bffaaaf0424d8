// The player's friends, and friend requests that the player hasn't answered yet.
#pragma once
#include <set>

#include "XwSingleton.h"
#include "friends.h"

class XwFriendDataManager : public XwSingleton<XwFriendDataManager> {
public:
    // Adds a request, or replaces an earlier one by the same player. No-op if too many are waiting.
    static void AddMidWayReceiveFriend(const FriendMsg& friendMsg);
    std::set<PlayerId> m_friends;
    rec::List<FriendMsg> m_waitReceiveFriendList;
    bool m_hasStamina = false;  // a friend has sent some that the player can still collect today
};
