// Players who would like to be the player's friends and wait for his answer.
#pragma once
#include "XwSingleton.h"
#include "friends.h"

class XwFriendDataManager : public XwSingleton<XwFriendDataManager> {
public:
    static void AddMidWayReceiveFriend(const FriendMsg& friendMsg);  // one more who asks, or asks again
    static std::string GetDotKey();  // of the stored setting that lights the friends' dot, one for each player
    rec::List<FriendMsg> m_waitReceiveFriendList;
    bool m_hasStamina = false;  // a friend has sent some, and the player may take it today
};
