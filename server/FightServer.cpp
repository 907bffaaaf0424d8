#include "FightServer.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "Log.h"
#include "Port.h"
#include "Scramble.h"

namespace {
constexpr size_t MAX_COMMAND = 1 << 14;
constexpr timeval IDLE_TIMEOUT{30, 0};     // clients send something every 3 seconds
constexpr int SEND_BUFFER_SIZE = 1 << 18;  // bytes
constexpr size_t MAX_CONNECTIONS = 256;    // many systems allow a process only 1024 open files
constexpr int MAX_OF_ONE_MACHINE = 64;     // connections; players behind the same router count as one machine
}  // namespace

void FightServer::Connection::Send(const Frames::Record& record) {
    Frames::Record scrambled = record;
    Scramble(scrambled.body, Frames::channelWord);
    std::string bytes;
    Frames::AddRecord(bytes, scrambled);
    std::lock_guard guard(m_lock);
    for (std::string_view rest = bytes; !rest.empty();) {
        // Never blocks, since other players wait for this. A client that doesn't read is disconnected.
        const ssize_t length = send(m_socket, rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
        if (length <= 0) return void(shutdown(m_socket, SHUT_RDWR));
        rest.remove_prefix(size_t(length));
        sent += length;
    }
}

void FightServer::Connection::Close() { shutdown(m_socket, SHUT_RDWR); }

FightServer::FightServer(int port, bool isOpen, std::function<void(Connection&, const Frames::Record&)> onCommand,
                         std::function<void(Connection&)> onClose)
    : m_onCommand(std::move(onCommand)), m_onClose(std::move(onClose)), m_socket(Listen(port, isOpen)) {
    m_listener = std::thread([this] {
        while (!m_isEnding) {
            sockaddr_in address{};
            socklen_t length = sizeof address;
            const int connection = accept4(m_socket, reinterpret_cast<sockaddr*>(&address), &length, SOCK_CLOEXEC);
            if (connection < 0) {  // the client has left already, or too many files are open
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
                continue;
            }
            const int noDelay = 1;
            setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
            setsockopt(connection, SOL_SOCKET, SO_SNDBUF, &SEND_BUFFER_SIZE, sizeof SEND_BUFFER_SIZE);
            setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &IDLE_TIMEOUT, sizeof IDLE_TIMEOUT);
            const std::string machine = inet_ntoa(address.sin_addr);
            std::lock_guard guard(m_lock);
            const auto count = std::ranges::count(m_connections, machine, &Connection::machine);
            const bool isGreedy = count >= MAX_OF_ONE_MACHINE;
            if (isGreedy || m_connections.size() >= MAX_CONNECTIONS) {
                // Disconnects the oldest client that hasn't logged in; of this machine, if it has too many. If it opens
                // new connections faster than the old ones end, these are refused: each one costs a thread.
                const auto silent = std::ranges::find_if(m_connections, [&](const Connection& client) {
                    return !client.m_hasLoggedIn && !client.m_isDropped && (!isGreedy || client.machine == machine);
                });
                if (silent == m_connections.end() || count >= 2 * MAX_OF_ONE_MACHINE) {
                    close(connection);
                    continue;
                }
                silent->m_isDropped = true;  // it stays in the list until its thread ends
                silent->Close();
            }
            Connection& client = m_connections.emplace_back(connection, machine);
            try {
                std::thread([this, &client] { Serve(client); }).detach();
            } catch (const std::system_error&) {  // too many threads
                close(connection);
                m_connections.pop_back();
            }
        }
    });
}

void FightServer::Serve(Connection& client) {
    Log::SetMachine(client.machine);
    try {
        std::string received;
        char piece[4096];
        // Suspending the machine can interrupt recv; the client is still there.
        for (ssize_t length; (length = TEMP_FAILURE_RETRY(recv(client.m_socket, piece, sizeof piece, 0))) > 0;) {
            received.append(piece, size_t(length));
            std::string_view rest = received;
            Frames::Record command;
            Frames::FrameStatus taken;
            while ((taken = Frames::TakeCommand(rest, command, MAX_COMMAND)) == Frames::WHOLE) {
                Scramble(command.body, Frames::channelWord);
                if (!client.m_isDropped) m_onCommand(client, command);
                if (client.player) client.m_hasLoggedIn = true;  // only after the login
            }
            if (taken == Frames::BAD_LENGTH || taken == Frames::TOO_LONG) break;
            received.erase(0, received.size() - rest.size());
            client.received += length;
        }
    } catch (const std::exception& error) {  // closes only this connection
        Log::Error(std::string("server, fights: ") + error.what());
    }
    m_onClose(client);
    std::lock_guard guard(m_lock);
    close(client.m_socket);
    m_connections.remove_if([&](const Connection& other) { return &other == &client; });
    m_ended.notify_all();  // inside the lock: the destructor may finish as soon as it is released
}

FightServer::~FightServer() {
    m_isEnding = true;
    shutdown(m_socket, SHUT_RDWR);
    m_listener.join();
    close(m_socket);
    Each([](Connection& client) { client.Close(); });
    std::unique_lock guard(m_lock);
    m_ended.wait(guard, [this] { return m_connections.empty(); });
}

void FightServer::Each(const std::function<void(Connection&)>& act) {
    std::lock_guard guard(m_lock);
    for (Connection& client : m_connections) act(client);
}
