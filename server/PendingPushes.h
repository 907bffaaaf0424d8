// What others have changed for a player is told after the answer to his next request, which may change it, too:
//
//     other->Get<PendingPushes>().tell.insert(&TellFriends);
#pragma once
#include "Session.h"

struct PendingPushes {
    std::set<void (*)(Session&)> tell;
    static constexpr const char* NAME = "later";
    template <class V>
    void Each(V&) {}
};
