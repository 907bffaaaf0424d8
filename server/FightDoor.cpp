#include "FightDoor.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "Scramble.h"

namespace {
constexpr size_t MAX_COMMAND = 1 << 14;
constexpr timeval SILENCE{30, 0};  // clients say something every 3 seconds
constexpr int UNREAD = 1 << 18;    // bytes that may be under way to a client
constexpr size_t MOST = 256;       // lines; files of the process are 1024 on many machines
constexpr int WAITING = 512;       // visitors who come at once
}  // namespace

void FightDoor::Line::Send(const Frames::Record& record) {
    Frames::Record scrambled = record;
    Scramble(scrambled.body, Frames::channelWord);
    std::string bytes;
    Frames::AddRecord(bytes, scrambled);
    std::lock_guard guard(m_lock);
    for (std::string_view rest = bytes; !rest.empty();) {
        // Everybody waits for this: whoever doesn't read has to come again.
        const ssize_t sent = send(m_socket, rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
        if (sent <= 0) return void(shutdown(m_socket, SHUT_RDWR));
        rest.remove_prefix(size_t(sent));
        m_said += sent;
    }
}

void FightDoor::Line::Close() { shutdown(m_socket, SHUT_RDWR); }

FightDoor::FightDoor(int port, bool isOpen, std::function<void(Line&, const Frames::Record&)> heard,
                     std::function<void(Line&)> left)
    : m_heard(std::move(heard)), m_left(std::move(left)), m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const int on = 1;
    setsockopt(m_socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(isOpen ? INADDR_ANY : INADDR_LOOPBACK);
    address.sin_port = htons(uint16_t(port));
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0 || listen(m_socket, WAITING) != 0) {
        close(m_socket);
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    }
    m_listener = std::thread([this] {
        while (!m_isEnding) {
            const int connection = accept4(m_socket, nullptr, nullptr, SOCK_CLOEXEC);
            if (connection < 0) {  // its visitor has left already, or the process has no file to spare for now
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
                continue;
            }
            const int noDelay = 1;
            setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
            setsockopt(connection, SOL_SOCKET, SO_SNDBUF, &UNREAD, sizeof UNREAD);
            setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &SILENCE, sizeof SILENCE);
            std::lock_guard guard(m_lock);
            if (m_lines.size() >= MOST) {  // whoever came first and hasn't said who he is makes room
                const auto silent = std::ranges::find_if(m_lines, [](const Line& line) { return !line.m_hasSpoken; });
                if (silent == m_lines.end()) {
                    close(connection);
                    continue;
                }
                silent->m_hasSpoken = true;  // its thread still has to end
                silent->Close();
            }
            Line& line = m_lines.emplace_back(connection);
            try {
                std::thread([this, &line] { Serve(line); }).detach();
            } catch (const std::system_error&) {  // no more threads, until somebody leaves
                close(connection);
                m_lines.pop_back();
            }
        }
    });
}

void FightDoor::Serve(Line& line) {
    std::string received;
    char piece[4096];
    // Whoever has slept is interrupted in this, and hasn't left.
    for (ssize_t length; (length = TEMP_FAILURE_RETRY(recv(line.m_socket, piece, sizeof piece, 0))) > 0;) {
        received.append(piece, size_t(length));
        std::string_view rest = received;
        Frames::Record command;
        Frames::Taken taken;
        while ((taken = Frames::TakeCommand(rest, command, MAX_COMMAND)) == Frames::WHOLE) {
            Scramble(command.body, Frames::channelWord);
            m_heard(line, command);
            if (line.player) line.m_hasSpoken = true;  // strangers make room, whatever they say
        }
        if (taken == Frames::BAD_LENGTH || taken == Frames::TOO_LONG) break;
        received.erase(0, received.size() - rest.size());
        line.m_heard += length;
    }
    m_left(line);
    std::lock_guard guard(m_lock);
    close(line.m_socket);
    m_lines.remove_if([&](const Line& other) { return &other == &line; });
    m_ended.notify_all();  // inside the lock: the door may be gone right after it
}

FightDoor::~FightDoor() {
    m_isEnding = true;
    shutdown(m_socket, SHUT_RDWR);
    m_listener.join();
    close(m_socket);
    Each([](Line& line) { line.Close(); });
    std::unique_lock guard(m_lock);
    m_ended.wait(guard, [this] { return m_lines.empty(); });
}

void FightDoor::Each(const std::function<void(Line&)>& act) {
    std::lock_guard guard(m_lock);
    for (Line& line : m_lines) act(line);
}

bool FightDoor::IsQuiet(int64_t heard, int64_t said) {
    std::lock_guard guard(m_lock);
    return std::ranges::any_of(m_lines, [&](const Line& line) { return line.m_heard == heard && line.m_said == said; });
}
