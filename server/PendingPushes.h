// Changes that other players caused. They are sent after the player's next request, which may change the same data:
//
//     other->Get<PendingPushes>().tell.insert(&SendFriends);
#pragma once
#include "Session.h"

struct PendingPushes {
    std::set<void (*)(Session&)> tell;
};
