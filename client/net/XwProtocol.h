// Converts records to the bytes of HTTP requests, and replies to records. Features receive replies through OnReply.h.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "rec.h"

// One record of a reply, as passed on by the events 1 and 0.
struct RspMsgCntx {
    int msgType = 0;   // ProtocolId
    uint8_t code = 0;  // 0 means success; otherwise the body is an ErrSC
    std::string cmd;   // the body, unscrambled

    template <rec::Record T>
    T Read() const {
        return rec::Decode<T>(cmd);
    }

    mutable bool errorShown = false;  // the player has been shown the refusal, or won't be
    std::string requestBody = {};     // the body of the request; empty for what the server has sent unasked
};

// Returns the request, or nothing if the reply is a refusal or came without a request.
template <rec::Message T>
std::optional<T> GetAccepted(const RspMsgCntx& reply) {
    if (reply.code || reply.requestBody.empty()) return {};
    return rec::Decode<T>(reply.requestBody);
}

// To encode and decode single records, use rec::Encode and rec::Decode.
class XwProtocol {
public:
    // Builds a request from session, message id and encoded body. The body is scrambled, except for some ids.
    static std::string PackMsg(int msgId, std::string_view session, std::string body);
    // Splits a reply into its records. If any of it is malformed, logs an error and returns nothing. A login reply
    // changes the session immediately, since the records after it depend on that. A refused login is shown to the
    // player.
    static std::optional<std::vector<RspMsgCntx>> ParseRspCmd(std::string_view data);

    static void SetEncryptKey(std::string_view sessionId);  // no-op if empty
    static void EncryptData(std::string& data);             // scrambles the data, or restores scrambled data
    static ErrSC GetErrorMsg(std::string_view cmd);
    // An ErrSC for a reply that can't be decoded. Servers don't use its code.
    static constexpr int UNREADABLE = -1000000;
    static std::string GetUnreadError();

private:
    static inline std::string m_staEncryptKey;  // empty until the first login to a game server; outlives the session
};
