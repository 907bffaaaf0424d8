// The byte layer between records and the HTTP channel. Features see its replies through OnReply.h.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "rec.h"

// One record of a reply, as the events 1 and 0 of the bus carry it.
struct RspMsgCntx {
    int msgType = 0;   // ProtocolId
    uint8_t code = 0;  // 0 is success; with any other the body is an ErrSC
    std::string cmd;   // the body, unscrambled

    template <rec::Record T>
    T Read() const {
        return rec::Decode<T>(cmd);
    }

    mutable bool errorShown = false;  // the player has read why it is refused, or never will
    std::string asked = {};  // the body of the request that this answers; none when the answer has come by another one
};

// Records themselves are encoded and decoded by rec::Encode and rec::Decode.
class XwProtocol {
public:
    // The frame of a request: session, message id and the encoded body, scrambled unless the id travels plain.
    static std::string PackMsg(int msgId, std::string_view session, std::string body);
    // Cuts a reply into its records. None, with a line in the log, when any of it is malformed. A login reply changes
    // the channel's session at once, for the records behind it too; a refused login is told to the player.
    static std::optional<std::vector<RspMsgCntx>> ParseRspCmd(std::string_view data);

    static void SetEncryptKey(std::string_view sessionId);  // an empty one leaves the key
    static void EncryptData(std::string& data);             // scrambles, and a second time undoes it
    static ErrSC GetErrorMsg(std::string_view cmd);
    // An ErrSC in place of an answer that nobody can read. No server sends its code.
    static constexpr int UNREADABLE = -1000000;
    static std::string GetUnreadError();

private:
    static inline std::string m_staEncryptKey;  // empty until the first login to a game server
};
