// Players who would like to be the player's friends and wait for his answer.
#pragma once
#include "XwSingleton.h"
#include "friends.h"

class XwFriendDataManager : public XwSingleton<XwFriendDataManager> {
public:
    static void AddMidWayReceiveFriend(const FriendMsg& friendMsg);  // one more who asks, or asks again
    static void RemoveWaitReceiveFriendList(int playerId);           // he has his answer
    static void AddFriendBtnRedPoint();                              // on the main screen, if it has none yet
    rec::List<FriendMsg> m_waitReceiveFriendList;
};
