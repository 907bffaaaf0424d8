// The ports that the server opens. Both functions throw if that fails, for example because another program uses the
// port. Port 0 takes a free one. `isOpen`: see Server::Options.
#pragma once

int Listen(int port, bool isOpen);  // returns the socket

// Reserves a port for the server, so that no other program gets it while the server is stopped.
class Port {
public:
    Port(int number, bool isOpen);
    ~Port();
    Port(const Port&) = delete;
    int GetNumber() const { return m_number; }

private:
    const int m_socket;
    int m_number = 0;
};
