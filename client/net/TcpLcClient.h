// The connection below TcpLcMgr: frames and scrambling over a TcpSocket. One object serves one connection.
#pragma once
#include <optional>
#include <string>

#include "MsgNode.h"
#include "TcpSocket.h"

class TcpLcClient {
public:
    void Connect(const std::string& host, int port);
    void Close();
    void Send(int msgType, std::string body);  // also while it is still connecting; dropped when too much is waiting
    std::optional<MsgNode> Receive();          // the next whole message, if there is one
    const TcpSocket& GetSocket() const { return m_socket; }
    bool IsLost() const;  // refused, broken or nonsense; what came before can still be received

private:
    TcpSocket m_socket;
    std::string m_received;  // not yet cut into messages
    bool m_broken = false;
};
