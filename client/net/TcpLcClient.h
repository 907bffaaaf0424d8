// The connection that TcpLcMgr uses: sends and receives scrambled messages over a TcpSocket. One object handles one
// connection at a time.
#pragma once
#include <optional>
#include <string>

#include "AnyRequest.h"
#include "MsgNode.h"
#include "TcpSocket.h"

class TcpLcClient {
public:
    void Connect(const std::string& host, int port);
    void Close();
    void Send(AnyRequest request);     // works while connecting; dropped if too much is waiting
    std::optional<MsgNode> Receive();  // the next complete message, if there is one
    const TcpSocket& GetSocket() const { return m_socket; }
    // Whether the connection was refused or closed, or received invalid data. Messages from before a loss can still be
    // received.
    bool IsLost() const;

private:
    TcpSocket m_socket;
    std::string m_received;  // not yet split into messages
    bool m_broken = false;
};
