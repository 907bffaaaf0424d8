#include "TcpLcClient.h"

#include "Frames.h"
#include "Log.h"
#include "Scramble.h"

namespace {
constexpr size_t MAX_MSG_POOL_LEN = 2 << 20;  // maximum size of a message, in bytes
constexpr int64_t MAX_TRAFFIC = 8 << 20;      // for a whole fight, which has some kilobytes; limits the memory used
}  // namespace

void TcpLcClient::Connect(const std::string& host, int port) {
    Close();
    m_socket.Connect(host, port);
}

void TcpLcClient::Close() {
    m_socket.Close();
    m_received.clear();
    m_broken = false;
}

void TcpLcClient::Send(AnyRequest request) {
    Scramble(request.body, Frames::channelWord);
    std::string frame;
    Frames::AddCommand(frame, request.msgId, request.body);
    m_socket.Send(frame);
}

std::optional<MsgNode> TcpLcClient::Receive() {
    if (m_broken) return {};
    if (m_socket.GetTraffic().received > MAX_TRAFFIC) {
        Log::Error("persistent connection: closed after too much data");
        m_broken = true;
        return {};
    }
    m_received += m_socket.Receive();
    std::string_view rest = m_received;
    Frames::Record record;
    switch (Frames::TakeRecord(rest, record, MAX_MSG_POOL_LEN)) {
        case Frames::WHOLE:
            m_received.erase(0, m_received.size() - rest.size());
            Scramble(record.body, Frames::channelWord);
            return MsgNode{record.msgId, record.code, std::move(record.body)};
        case Frames::BAD_LENGTH:  // the rest can't be split into messages any more
            Log::Warning("persistent connection: message with an invalid length");
            m_received.clear();
            return {};
        case Frames::TOO_LONG:
            Log::Error("persistent connection: closed after a message that is too long");
            m_broken = true;
            return {};
        default: return {};
    }
}

bool TcpLcClient::IsLost() const { return m_broken || m_socket.GetState() == TcpSocket::State::Lost; }
