// A message from one entity to another; both are given by their ids.
#pragma once
#include <any>
#include <cstdint>

struct Telegram {
    int64_t mSender = 0, mReceiver = 0;
    int mMsgId = 0;
    std::any mUserData;
};
