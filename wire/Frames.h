// How records are packed when they are sent between client and servers. Numbers are big-endian, bodies are scrambled.
//
//     HTTP request      1 byte n, n bytes session id, 4 bytes message id, body
//     HTTP reply        any number of records: 4 bytes length of the rest, 1 byte result code, 4 bytes message id, body
//
// On the persistent connection, the client sends commands, which are records without a result code. The server sends
// records as in an HTTP reply.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Frames {

// The session id of a client that has none yet. Its messages aren't scrambled.
inline constexpr std::string_view NO_SESSION = "100000000";
inline constexpr size_t MAX_SESSION = 255;  // of a session id, whose length is sent as one byte
// The key for scrambling that client and servers share. ChannelWord in the platform configuration and the last argument
// of bellserver can change it.
inline std::string channelWord = "acorns";
// Makes the key for HTTP bodies from channelWord and the session id. Messages with IsPlain aren't scrambled. On the
// persistent connection, channelWord itself is the key.
std::string MakeKey(std::string_view sessionId);
bool IsPlain(int msgId);

struct Request {
    std::string session;
    int msgId = 0;
    std::string body;
};
std::string PackRequest(const Request& request);
bool ReadRequest(std::string_view bytes, Request& request);

struct Record {
    int msgId = 0;
    uint8_t code = 0;
    std::string body;
};
void AddRecord(std::string& bytes, const Record& record);
void AddCommand(std::string& bytes, int msgId, std::string_view body);  // for the persistent connection

// Removes the first record or command from `bytes`. `most` is the maximum length of its body.
enum FrameStatus { WHOLE, NO_HEADER, NO_BODY, BAD_LENGTH, TOO_LONG };
FrameStatus TakeRecord(std::string_view& bytes, Record& record, size_t most);
FrameStatus TakeCommand(std::string_view& bytes, Record& command, size_t most);

}  // namespace Frames
