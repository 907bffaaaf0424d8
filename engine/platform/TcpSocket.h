// A permanent TCP connection. It transfers plain bytes; the caller splits them into messages. No function blocks.
#pragma once
#include <memory>
#include <string>
#include <string_view>

class TcpSocket {
public:
    enum class State { Idle, Connecting, Connected, Lost };  // Lost: refused, broken or closed by the other side

    TcpSocket();
    ~TcpSocket();                                     // closes the connection
    void Connect(const std::string& host, int port);  // closes an existing connection first
    void Close();                                     // drops all bytes that weren't sent or received yet

    // Adds bytes to the queue; also allowed while connecting. Returns false if the connection isn't open or the queue
    // is full.
    bool Send(std::string_view bytes);
    // Returns all bytes that have arrived since the last call, even if the connection was lost after that.
    std::string Receive();
    State GetState() const;

    // For the current connection: its port, the bytes that were passed to Send, and the bytes that have arrived.
    struct Traffic {
        int port = 0;
        int64_t sent = 0, received = 0;
    };
    Traffic GetTraffic() const;

private:
    struct Link;
    std::shared_ptr<Link> m_link;
};
