#include "Port.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

Port::Port(int number, bool isOpen) : m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const int shared = 1;  // so that the server can listen on the port
    setsockopt(m_socket, SOL_SOCKET, SO_REUSEADDR, &shared, sizeof shared);
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(uint16_t(number)),
                        .sin_addr = {htonl(isOpen ? INADDR_ANY : INADDR_LOOPBACK)},
                        .sin_zero = {}};
    socklen_t length = sizeof address;
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), length) != 0) {
        close(m_socket);
        throw std::runtime_error("port " + std::to_string(number) + " is already in use");
    }
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
    m_number = ntohs(address.sin_port);
}
Port::~Port() { close(m_socket); }
