// A TCP connection that stays open. Bytes in, bytes out; framing is its user's. No call ever waits for the network.
#pragma once
#include <memory>
#include <string>
#include <string_view>

class TcpSocket {
public:
    enum class State { Idle, Connecting, Connected, Lost };  // Lost: refused, broken or closed by the other side

    TcpSocket();
    ~TcpSocket();                                     // closes
    void Connect(const std::string& host, int port);  // closes a connection that was there
    void Close();  // bytes still under way are dropped, and nothing is reported any more

    // Sends in order; also while the connection is still being made. False when it is not open or too much waits.
    bool Send(std::string_view bytes);
    // All that has arrived since the last call. Bytes that came before the connection was lost are still handed out.
    std::string Receive();
    State GetState() const;

    // Of this connection: where it leads, and how many bytes were given to Send and have arrived.
    struct Traffic {
        int port = 0;
        int64_t sent = 0, received = 0;
    };
    Traffic GetTraffic() const;

private:
    struct Link;
    std::shared_ptr<Link> m_link;
};
