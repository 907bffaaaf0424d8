// A port of this machine that stays the server's while that is stopped, too: nobody else is given it meanwhile.
#pragma once

class Port {
public:
    Port(int number, bool isOpen);  // as the server that listens there; 0 takes a free one; throws when it is taken
    ~Port();
    Port(const Port&) = delete;
    int GetNumber() const { return m_number; }

private:
    const int m_socket;
    int m_number = 0;
};
