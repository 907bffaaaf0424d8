#include "Port.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <system_error>

static void Require(int result, int socket, int port) {
    if (result == 0) return;
    const std::error_code reason(errno, std::generic_category());
    close(socket);
    throw std::system_error(reason, "port " + std::to_string(port));
}

static int Bind(int port, bool isOpen) {
    const int opened = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Allows a server to listen on a reserved port, and on one whose last connections are still closing.
    const int on = 1;
    setsockopt(opened, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(port)),
                              .sin_addr = {htonl(isOpen ? INADDR_ANY : INADDR_LOOPBACK)},
                              .sin_zero = {}};
    Require(bind(opened, reinterpret_cast<const sockaddr*>(&address), sizeof address), opened, port);
    return opened;
}

int Listen(int port, bool isOpen) {
    constexpr int BACKLOG = 512;  // clients open several connections at once when entering, and retry after a second
    const int listener = Bind(port, isOpen);
    Require(listen(listener, BACKLOG), listener, port);
    return listener;
}

Port::Port(int number, bool isOpen) : m_socket(Bind(number, isOpen)) {
    sockaddr_in address{};
    socklen_t length = sizeof address;
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
    m_number = ntohs(address.sin_port);
}
Port::~Port() { close(m_socket); }
