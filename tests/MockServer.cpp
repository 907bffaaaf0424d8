#include "MockServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

std::string MockServer::Connection::Read() {
    char piece[4096];
    const ssize_t length = recv(m_socket, piece, sizeof piece, 0);
    return {piece, size_t(std::max<ssize_t>(length, 0))};
}

std::string MockServer::Connection::ReadRequest() {
    std::string request;
    size_t wanted = std::string::npos;
    while (request.size() < wanted) {
        const std::string more = Read();
        if (more.empty()) break;
        request += more;
        if (const size_t head = request.find("\r\n\r\n"); wanted == std::string::npos && head != std::string::npos) {
            const size_t length = request.find("Content-Length: ");
            wanted = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
        }
    }
    return request;
}

bool MockServer::Connection::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t length = send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (length <= 0) return false;
        bytes.remove_prefix(size_t(length));
    }
    return true;
}

MockServer::MockServer(std::function<void(Connection&)> talk) : m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(m_socket, 16) != 0)
        throw std::runtime_error("no free port");
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &length);
    m_port = ntohs(address.sin_port);
    m_listener = std::jthread([this, talk = std::move(talk)] {
        for (int connection; (connection = accept(m_socket, nullptr, nullptr)) >= 0;) {
            std::lock_guard guard(m_lock);
            m_open.push_back(connection);
            m_threads.emplace_back([this, connection, talk] {
                Connection client(connection);
                talk(client);
                std::lock_guard end(m_lock);
                std::erase(m_open, connection);
                close(connection);
            });
        }
    });
}

MockServer::~MockServer() {
    shutdown(m_socket, SHUT_RDWR);
    m_listener.join();
    close(m_socket);
    {
        std::lock_guard guard(m_lock);
        for (int connection : m_open) shutdown(connection, SHUT_RDWR);
    }
    m_threads.clear();
}
