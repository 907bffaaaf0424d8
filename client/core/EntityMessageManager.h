// Sends messages to entities (BaseGameEntity.h), immediately or after `delay` seconds: of battle time for receivers in
// a battle, otherwise of real time. Messages to receivers that don't exist are dropped.
#pragma once
#include "Telegram.h"

class EntityMessageManager {
public:
    static void SendMsg(int64_t sender, int64_t receiver, int msgId, std::any userData = {}, float delay = 0);
};
