// Reserves a port for the server, so that no other program gets it while the server is stopped.
#pragma once

class Port {
public:
    Port(int number, bool isOpen);  // isOpen: see Server::Options; 0 takes a free port; throws if it is taken
    ~Port();
    Port(const Port&) = delete;
    int GetNumber() const { return m_number; }

private:
    const int m_socket;
    int m_number = 0;
};
