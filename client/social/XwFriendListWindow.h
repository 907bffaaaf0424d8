// Friends, and who wants to be one.
#pragma once
#include "friends.h"

class XwFriendListWindow {
public:
    static void Create();
    static bool F_CheckHaveGive(const rec::List<FriendData>& friends, int gainCount);
    static bool F_CheckHaveApply(const rec::List<FriendMsg>& applicants);
};
