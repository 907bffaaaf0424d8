/*
 * Packs requests, records and commands into byte frames and takes them apart again. Bodies pass
 * through as they are given; MakeKey and IsPlain tell the caller how and whether to scramble them.
 * TakeRecord and TakeCommand share Take, which removes one frame from the front of a buffer and
 * can be called again for the next. Unless it returns WHOLE, the buffer and the record stay
 * unchanged.
 */
#include "Frames.h"

#include "ProtocolId.h"
#include "Scramble.h"

namespace Frames {
namespace {

// Client and server need the same list, or one would scramble a body that the other takes as
// plain.
constexpr int PLAIN[] = {
    ProtocolId::E_LOGIN_GAME_SERVER_1001,
    ProtocolId::E_RELOGIN_1004,
    ProtocolId::E_GET_ALL_CHAT_DATA_MSG_5010,
    ProtocolId::E_GET_GAME_SERVER_LIST_10001,
    ProtocolId::E_LOGIN_LOGIN_SERVER_10002,
    ProtocolId::E_REGISTER_ACCOUNT_10007,
    ProtocolId::E_QUICK_REGISTER_10010,
    ProtocolId::E_BIND_ACCOUNT_10111,
    ProtocolId::E_CHECK_GAME_VERSION_16001,
    ProtocolId::E_CHECK_EXTERNAL_VERSION_16002,
    ProtocolId::E_DEVICE_ACTIVE_21000,
    ProtocolId::E_LOGIN_COMBATPLATFORM_SERVER_3000000,
    ProtocolId::E_HOMELAND_LOGIN_HOMELAND_SERVER_4000000,
};

void AddNumber(std::string& bytes, int32_t number) {
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(uint32_t(number) >> shift);
}
int32_t ReadNumber(std::string_view bytes) {
    uint32_t number = 0;
    // Without the cast, a byte from 0x80 up could be negative and overwrite the higher bytes.
    for (int i = 0; i < 4; ++i) number = number << 8 | uint8_t(bytes[i]);
    return int32_t(number);
}

// Reads 4 bytes length, `extra` bytes and the body. The length includes the extra bytes.
FrameStatus Take(std::string_view& bytes, Record& record, size_t most, size_t extra) {
    if (bytes.size() < 4 + extra) return NO_HEADER;
    const int32_t length = ReadNumber(bytes);
    // Also catches negative lengths, before the conversion to size_t would make them huge.
    if (length < int32_t(extra)) return BAD_LENGTH;
    const size_t body = size_t(length) - extra;
    // Tested before the body has arrived, so that the caller doesn't wait for a frame that it will
    // refuse.
    if (body > most) return TOO_LONG;
    if (bytes.size() < 4 + extra + body) return NO_BODY;
    // Five extra bytes mean a record with a result code, four a command, whose code is set to 0.
    record.code = extra == 5 ? uint8_t(bytes[4]) : 0;
    // The id is the last four of the extra bytes, so it starts at 4 + extra - 4.
    record.msgId = ReadNumber(bytes.substr(extra));
    record.body = bytes.substr(4 + extra, body);
    bytes.remove_prefix(4 + extra + body);
    return WHOLE;
}

}  // namespace

// Reads channelWord at the time of the call, so keys made before a change no longer match.
std::string MakeKey(std::string_view sessionId) {
    std::string key(sessionId);
    std::erase_if(key, [](char c) { return (c & 0xC0) == 0x80; });  // each character beyond ASCII becomes one "?"
    for (char& letter : key)
        if (letter & 0x80) letter = '?';
    Scramble(key, channelWord);
    return key;
}

bool IsPlain(int msgId) { return std::ranges::find(PLAIN, msgId) != std::end(PLAIN); }

std::string PackRequest(const Request& request) {
    if (request.session.size() > MAX_SESSION) throw std::length_error("the session id is too long for a frame");
    std::string bytes;
    bytes.reserve(5 + request.session.size() + request.body.size());
    bytes += char(request.session.size());
    bytes += request.session;
    AddNumber(bytes, request.msgId);
    return bytes += request.body;
}

bool ReadRequest(std::string_view bytes, Request& request) {
    // 5 is the length byte plus the message id; the body may be empty. The cast keeps session
    // lengths above 127 positive.
    if (bytes.empty() || bytes.size() < 5 + size_t(uint8_t(bytes[0]))) return false;
    const size_t length = uint8_t(bytes[0]);
    request.session = bytes.substr(1, length);
    request.msgId = ReadNumber(bytes.substr(1 + length));
    request.body = bytes.substr(5 + length);
    return true;
}

void AddRecord(std::string& bytes, const Record& record) {
    // The length covers code and id but not itself: a body of 10 bytes gives 15 here, and 14 in
    // AddCommand.
    AddNumber(bytes, int32_t(record.body.size()) + 5);
    bytes += char(record.code);
    AddNumber(bytes, record.msgId);
    bytes += record.body;
}

void AddCommand(std::string& bytes, int msgId, std::string_view body) {
    AddNumber(bytes, int32_t(body.size()) + 4);
    AddNumber(bytes, msgId);
    bytes += body;
}

FrameStatus TakeRecord(std::string_view& bytes, Record& record, size_t most) { return Take(bytes, record, most, 5); }
FrameStatus TakeCommand(std::string_view& bytes, Record& command, size_t most) { return Take(bytes, command, most, 4); }

}  // namespace Frames
