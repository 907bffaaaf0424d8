// The frames around records on their way between client and servers. Numbers are big-endian, bodies are scrambled.
//     HTTP request      1 byte n, n bytes session id, 4 bytes message id, body
//     HTTP reply        any number of records: 4 bytes length of the rest, 1 byte result code, 4 bytes message id, body
//     long connection   up: 4 bytes length of the rest, 4 bytes message id, body; down: records as above
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Frames {

// The session id of a client that has none yet. Nothing is scrambled then.
inline constexpr std::string_view NO_SESSION = "100000000";
inline constexpr size_t MAX_SESSION = 255;  // letters of a session id: its length is one byte
// Client and servers share a word. ChannelWord of the platform configuration names another, and so does bellserver's
// last argument.
inline std::string channelWord = "acorns";
// HTTP bodies are scrambled with a key made from it and the session id, unless their message id travels plain; those of
// the long connection with the word itself.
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
void AddCommand(std::string& bytes, int msgId, std::string_view body);  // up the long connection

// Takes the first record or command off `bytes`; `most` is the longest body to accept.
enum Taken { WHOLE, NO_HEADER, NO_BODY, BAD_LENGTH, TOO_LONG };
Taken TakeRecord(std::string_view& bytes, Record& record, size_t most);
Taken TakeCommand(std::string_view& bytes, Record& command, size_t most);

}  // namespace Frames
