// The connection below TcpLcMgr: frames and scrambling over a LongSocket. One object serves one connection.
#pragma once
#include <optional>
#include <string>

#include "LongSocket.h"
#include "MsgNode.h"

class TcpLcClient {
public:
    void Connect(const std::string& host, int port);
    void Close();
    void Send(int msgType, std::string body);  // also while it is still connecting; dropped when too much is waiting
    std::optional<MsgNode> Receive();          // the next whole message, if there is one
    const LongSocket& GetSocket() const { return m_socket; }
    bool IsLost() const;  // refused, broken or nonsense; what came before can still be received

private:
    LongSocket m_socket;
    std::string m_received;  // not yet cut into messages
    bool m_broken = false;
};
