// Sends telegrams (BaseGameEntity.h) at once, or after some seconds: real ones, or ticks for who takes part in a
// battle. A receiver that doesn't exist, or no longer, is no error.
#pragma once
#include "Telegram.h"

class EntityMessageManager {
public:
    static void SendMsg(int64_t sender, int64_t receiver, int msgId, std::any userData = {}, float delay = 0);
};
