// A message of the persistent connection for live fights, as passed on by the events 288 and 289.
#pragma once
#include <cstdint>
#include <string>

#include "rec.h"

struct MsgNode {
    int msgType = 0;      // ProtocolId; E_TCL_LC_ERROR_444444 means that the connection is lost
    uint8_t retCode = 0;  // 0 means success; otherwise the body is an ErrSC
    std::string msg;      // the body, unscrambled

    // Maximum length of each list. Fights have at most 4 players with 9 creatures each, but other servers may also send
    // the players on a map.
    static constexpr size_t MAX_ROWS = 1000;
    template <rec::Record T>
    T Read() const {
        return rec::Decode<T>(msg, MAX_ROWS);
    }

    mutable bool errorShown = false;  // as in RspMsgCntx
};
