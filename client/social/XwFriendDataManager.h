// Friends, and those who would like to be.
#pragma once
#include "friends.h"

class XwFriendDataManager {
public:
    static void AddMidWayReceiveFriend(const FriendMsg& friendMsg);  // one more who asks
    static void AddFriendBtnRedPoint();
    static inline rec::List<FriendMsg> m_waitReceiveFriendList;  // who asks
};
