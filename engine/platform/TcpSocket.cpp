#include "TcpSocket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <mutex>
#include <thread>

#include "Platform.h"

namespace {

constexpr size_t MAX_WAITING = 4 << 20;  // maximum number of queued bytes in each direction

struct Descriptor {
    int number = -1;
    explicit Descriptor(int number) : number(number) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0) close(number);
    }
};

}  // namespace

// Shared by the game and the connection's thread. The thread may outlive the TcpSocket while it waits for a DNS lookup.
struct TcpSocket::Link {
    std::mutex lock;
    State state = State::Connecting;
    std::string toSend, received;
    Traffic traffic;
    bool closed = false;
    const Descriptor bell{eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)};  // wakes the thread

    void Wake() const { eventfd_write(bell.number, 1); }

    // Waits until the connection is ready for `events`, or until Wake is called. Returns nullopt if the game has closed
    // the connection.
    std::optional<short> Wait(int connection, short events) {
        pollfd waits[] = {{connection, events, 0}, {bell.number, POLLIN, 0}};
        while (poll(waits, 2, -1) < 0 && errno == EINTR) {}
        eventfd_t count;
        if (waits[1].revents) eventfd_read(bell.number, &count);
        std::lock_guard guard(lock);
        if (closed) return {};
        return waits[0].revents;
    }

    bool Connect(const Descriptor& connection, const addrinfo& address) {
        if (connect(connection.number, address.ai_addr, address.ai_addrlen) == 0) return true;
        if (errno != EINPROGRESS) return false;
        while (true) {
            const auto ready = Wait(connection.number, POLLOUT);
            if (!ready) return false;
            if (*ready == 0) continue;
            int error = 0;
            socklen_t length = sizeof error;
            return getsockopt(connection.number, SOL_SOCKET, SO_ERROR, &error, &length) == 0 && error == 0;
        }
    }

    // Returns the number of received bytes, which may be 0, or nullopt if the connection has ended.
    std::optional<size_t> ReadBytes(const Descriptor& connection, std::vector<char>& piece) {
        const ssize_t length = recv(connection.number, piece.data(), piece.size(), 0);
        if (length == 0 || (length < 0 && errno != EAGAIN && errno != EINTR)) return {};
        if (length < 0) return 0;
        std::lock_guard guard(lock);
        received.append(piece.data(), size_t(length));
        traffic.received += length;
        Platform::Wake();
        return size_t(length);
    }

    // Sends and receives until the connection is lost or closed.
    void Serve(const Descriptor& connection) {
        std::vector<char> piece(16 << 10);
        while (true) {
            short events = 0;
            {
                std::lock_guard guard(lock);
                if (!toSend.empty()) events |= POLLOUT;
                if (received.size() < MAX_WAITING) events |= POLLIN;
            }
            const auto ready = Wait(connection.number, events);
            if (!ready) return;
            if (*ready & (POLLIN | POLLHUP | POLLERR) && !ReadBytes(connection, piece)) return;
            if (*ready & POLLOUT) {
                std::unique_lock guard(lock);
                const ssize_t length = send(connection.number, toSend.data(), toSend.size(), MSG_NOSIGNAL);
                if (length > 0) toSend.erase(0, size_t(length));
                if (length >= 0 || errno == EAGAIN || errno == EINTR) continue;
                guard.unlock();  // the other side has closed the connection, but its last bytes may still be here
                while (ReadBytes(connection, piece).value_or(0) > 0) {}
                return;
            }
        }
    }

    void Run(const std::string& host, int port) {
        addrinfo wanted{}, *addresses = nullptr;
        wanted.ai_socktype = SOCK_STREAM;
        getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &addresses);
        const std::unique_ptr<addrinfo, void (*)(addrinfo*)> owner(addresses, [](addrinfo* a) {
            if (a) freeaddrinfo(a);
        });
        for (const addrinfo* address = addresses; address; address = address->ai_next) {
            const Descriptor connection(socket(address->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
            if (connection.number < 0 || !Connect(connection, *address)) continue;
            const int on = 1;  // send the short messages of fights without delay
            setsockopt(connection.number, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
            SetState(State::Connected);
            Serve(connection);
            break;
        }
        SetState(State::Lost);
    }
    void SetState(State now) {
        std::lock_guard guard(lock);
        state = now;
        Platform::Wake();
    }
};

TcpSocket::TcpSocket() = default;
TcpSocket::~TcpSocket() { Close(); }

void TcpSocket::Connect(const std::string& host, int port) {
    Close();
    m_link = std::make_shared<Link>();
    m_link->traffic.port = port;
    std::thread([link = m_link, host, port] { link->Run(host, port); }).detach();
}

void TcpSocket::Close() {
    if (!m_link) return;
    {
        std::lock_guard guard(m_link->lock);
        m_link->closed = true;
    }
    m_link->Wake();
    m_link.reset();
}

bool TcpSocket::Send(std::string_view bytes) {
    if (!m_link) return false;
    {
        std::lock_guard guard(m_link->lock);
        if (m_link->state == State::Lost || m_link->toSend.size() + bytes.size() > MAX_WAITING) return false;
        m_link->toSend += bytes;
        m_link->traffic.sent += int64_t(bytes.size());
    }
    m_link->Wake();
    return true;
}

std::string TcpSocket::Receive() {
    if (!m_link) return {};
    std::string bytes;
    {
        std::lock_guard guard(m_link->lock);
        bytes.swap(m_link->received);
    }
    if (bytes.size() >= MAX_WAITING) m_link->Wake();  // the thread had stopped reading
    return bytes;
}

TcpSocket::State TcpSocket::GetState() const {
    if (!m_link) return State::Idle;
    std::lock_guard guard(m_link->lock);
    return m_link->state;
}

TcpSocket::Traffic TcpSocket::GetTraffic() const {
    if (!m_link) return {};
    std::lock_guard guard(m_link->lock);
    return m_link->traffic;
}
