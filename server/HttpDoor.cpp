#include "HttpDoor.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <poll.h>
#include <unistd.h>

#include <condition_variable>
#include <fstream>
#include <list>
#include <mutex>
#include <thread>

#include "Tls.h"

namespace {

// The longest request names each patch of a full shed.
constexpr size_t MAX_REQUEST = 1 << 18, MAX_HEAD = 1 << 16;
constexpr std::chrono::seconds PATIENCE{10};  // with a whole request, however it comes in
constexpr std::chrono::seconds KEPT{15};      // a connection for the next request: clients say something every 10 s
constexpr size_t MOST = 256;                  // connections; files of the process are 1024 on many machines
constexpr int WAITING = 512;

using Time = std::chrono::steady_clock;

// Whose process on this machine has opened the other end. Where the system doesn't tell, everybody is its owner.
uid_t GetAccount(int socket) {
    const auto name = [socket](auto end) {  // as the system's list has it
        sockaddr_in address{};
        socklen_t length = sizeof address;
        end(socket, reinterpret_cast<sockaddr*>(&address), &length);
        char text[14];
        std::snprintf(text, sizeof text, "%08X:%04X", address.sin_addr.s_addr, ntohs(address.sin_port));
        return std::string(text);
    };
    const std::string his = name(&getpeername), own = name(&getsockname);
    for (const char* list : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        std::ifstream lines(list);
        for (std::string line; std::getline(lines, line);) {
            if (line.find(his) == line.npos) continue;
            std::string number, from, to, state, queues, timer, tries;
            uid_t account = 0;
            std::istringstream(line) >> number >> from >> to >> state >> queues >> timer >> tries >> account;
            if (from.ends_with(his) && to.ends_with(own)) return account;
        }
    }
    return getuid();
}

// One connection, as the library reads and writes it.
class Line : public httplib::Stream {
public:
    explicit Line(int socket) : m_socket(socket) {}
    // False: who comes from another machine, or from another account of this one, has to encrypt. Else he would be
    // taken for the player here: quick play tells them apart by what any account of a machine can know.
    bool Open(const Tls* tls) {
        constexpr char HANDSHAKE = 0x16;
        char first = 0;
        if (!Wait() || recv(m_socket, &first, 1, MSG_PEEK) != 1) return false;
        if (!tls || first != HANDSHAKE) return IsFromHere();
        m_ssl = tls->Open(m_socket);
        return m_ssl && Step(&SSL_accept) == 1;
    }
    const SSL* GetSsl() const { return m_ssl.get(); }
    // Waits for another request; there is none behind one that was too long to be read.
    bool GoesOn() {
        m_end = Time::now() + KEPT;
        if (std::exchange(m_heard, 0) > MAX_REQUEST || !is_readable()) return false;
        m_end = Time::now() + PATIENCE;
        return true;
    }

    bool is_readable() const override { return m_at < m_length || (m_ssl && SSL_pending(m_ssl.get())) || Wait(); }
    bool is_writable() const override { return true; }
    ssize_t read(char* to, size_t size) override {
        if (m_at == m_length) {
            if (m_heard > MAX_REQUEST + MAX_HEAD || (!m_ssl && !Wait())) return -1;
            const ssize_t length =
                m_ssl ? Step(&SSL_read, m_piece, int(sizeof m_piece)) : recv(m_socket, m_piece, sizeof m_piece, 0);
            if (length <= 0) return length;
            m_at = 0, m_length = size_t(length), m_heard += m_length;
        }
        size = std::min(size, m_length - m_at);
        std::memcpy(to, m_piece + m_at, size);
        m_at += size;
        return ssize_t(size);
    }
    ssize_t write(const char* bytes, size_t size) override {  // each send has the library's patience, 5 s
        for (std::string_view rest(bytes, size); !rest.empty();) {
            const ssize_t sent = m_ssl ? Step(&SSL_write, rest.data(), int(std::min<size_t>(rest.size(), 1 << 20)))
                                       : send(m_socket, rest.data(), rest.size(), MSG_NOSIGNAL);
            if (sent <= 0) return -1;
            rest.remove_prefix(size_t(sent));
        }
        return ssize_t(size);
    }
    void get_remote_ip_and_port(std::string& address, int&) const override {
        const in_addr other = GetOther();
        char text[INET_ADDRSTRLEN] = "";
        address = inet_ntop(AF_INET, &other, text, sizeof text);
    }
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return m_socket; }
    // Newer versions of the library ask for these, too.
    bool wait_readable() const { return is_readable(); }
    bool wait_writable() const { return true; }
    time_t duration() const { return 0; }

private:
    bool Wait() const {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(m_end - Time::now()).count();
        pollfd line{m_socket, POLLIN, 0};
        return left > 0 && poll(&line, 1, int(left)) > 0;
    }
    bool WaitToWrite() const {
        constexpr int PATIENCE = 5000;
        pollfd line{m_socket, POLLOUT, 0};
        return poll(&line, 1, PATIENCE) > 0;
    }
    in_addr GetOther() const {  // 0.0.0.0 once he is gone
        sockaddr_in other{};
        socklen_t length = sizeof other;
        getpeername(m_socket, reinterpret_cast<sockaddr*>(&other), &length);
        return other.sin_addr;
    }
    bool IsFromHere() const {
        return ntohl(GetOther().s_addr) >> 24 == IN_LOOPBACKNET && GetAccount(m_socket) == getuid();
    }
    // The socket doesn't wait by itself then.
    template <class... Parameters, class... Arguments>
    int Step(int (*step)(SSL*, Parameters...), Arguments... arguments) {
        for (;;) {
            ERR_clear_error();
            const int result = step(m_ssl.get(), arguments...);
            if (result > 0) return result;
            const int why = SSL_get_error(m_ssl.get(), result);
            const bool goesOn = why == SSL_ERROR_WANT_READ ? Wait() : why == SSL_ERROR_WANT_WRITE && WaitToWrite();
            if (!goesOn) return -1;
        }
    }

    const int m_socket;
    std::unique_ptr<SSL, void (*)(SSL*)> m_ssl{nullptr, &SSL_free};
    Time::time_point m_end = Time::now() + PATIENCE;
    char m_piece[4096];
    size_t m_at = 0, m_length = 0, m_heard = 0;
};

// The library answers, but doesn't do the waiting: it has a few threads, and whoever says nothing, or a letter now and
// then, keeps one. Here each connection has its own.
class Http : public httplib::Server {
public:
    explicit Http(const Tls* tls) : m_tls(tls) {}
    ~Http() override {
        std::unique_lock guard(m_lock);
        m_isEnding = true;
        for (const int line : m_lines) shutdown(line, SHUT_RD);  // answers under way still go out
        m_left.wait(guard, [this] { return m_threads == 0; });
    }

private:
    bool process_and_close_socket(socket_t socket) override {  // on the thread that lets them in
        std::unique_lock guard(m_lock);
        // What others have asked before they left is still being done, and keeps a file open, which saving needs, too.
        m_left.wait(guard, [this] { return m_threads < 2 * int(MOST); });
        // An honest request takes some milliseconds, so it isn't on the oldest; who only keeps that one opens another.
        if (m_lines.size() == MOST) {
            shutdown(m_lines.front(), SHUT_RDWR);
            m_lines.pop_front();
        }
        m_lines.push_back(socket);
        ++m_threads;
        std::thread([this, socket] { Serve(socket); }).detach();
        return true;
    }
    void Serve(int socket) {
        {
            Line line(socket);
            if (line.Open(m_tls))
                while (Answer(line) && line.GoesOn() && BeginsAnew(socket)) continue;
        }
        std::lock_guard guard(m_lock);
        m_lines.remove(socket);
        shutdown(socket, SHUT_RDWR);
        close(socket);
        --m_threads;
        m_left.notify_all();  // inside the lock: the door may be gone right after it
    }

    // False when no other request can follow.
    bool Answer(Line& line) {
        bool isUnderstood = false, isLast = false;
        const bool isWhole = Process(line, isLast, [&](httplib::Request& request) {
            isUnderstood = true;
            request.ssl = line.GetSsl();
            // Clients ask for the rest of a file. Thousands of pieces, each the whole answer, would take all memory.
            if (request.ranges.size() > 1) request.ranges.clear();
        });
        return isWhole && isUnderstood && !isLast;
    }
    // Newer versions of the library want to be told who talks to whom.
    template <class Beginning>
    bool Process(Line& line, bool& isLast, const Beginning& begin) {
        if constexpr (requires { process_request(line, false, isLast, begin); }) {
            return process_request(line, false, isLast, begin);
        } else {
            std::string machine;
            int port = 0;
            line.get_remote_ip_and_port(machine, port);
            return process_request(line, machine, port, "", 0, false, isLast, begin);
        }
    }
    // A connection is as old as its latest request.
    bool BeginsAnew(int socket) {
        std::lock_guard guard(m_lock);
        if (m_isEnding || !m_lines.remove(socket)) return false;
        m_lines.push_back(socket);
        return true;
    }

    const Tls* const m_tls;
    std::mutex m_lock;
    std::list<int> m_lines;  // the oldest first
    int m_threads = 0;
    bool m_isEnding = false;
    std::condition_variable m_left;
};

struct AtOnce : httplib::TaskQueue {
    using Taken = decltype(std::declval<TaskQueue>().enqueue({}));  // newer versions of the library want to hear yes
    Taken enqueue(std::function<void()> task) override { return task(), Taken(true); }
    void shutdown() override {}
};

}  // namespace

struct HttpDoor::Inner {
    explicit Inner(const Tls* tls) : http(tls) {}
    Http http;
    int port = 0, listener = -1;
    std::thread thread;
};

static void Send(HttpDoor::Answer reply, httplib::Response& response) {
    if (reply.status != 200) response.status = reply.status;  // else the library tells a part from the whole
    constexpr const char* TYPE = "application/octet-stream";
    if (reply.endless) {
        response.set_chunked_content_provider(TYPE, [piece = std::string(1 << 20, 0)](size_t, httplib::DataSink& sink) {
            return sink.write(piece.data(), piece.size());
        });
    } else if (reply.breakAt < reply.body.size()) {
        const size_t length = reply.body.size();
        response.set_content_provider(length, TYPE, [reply](size_t at, size_t, httplib::DataSink& sink) {
            if (at == 0 && reply.breakAt > 0) return sink.write(reply.body.data(), reply.breakAt);
            return false;
        });
    } else response.set_content(std::move(reply.body), TYPE);
}

// By which address somebody has come. Its host is what he says himself; who says none has come by the usual address or,
// from another machine, by none that leads back.
static std::string GetAddress(const httplib::Request& request) {
    constexpr size_t LONGEST = 255;
    constexpr const char* LETTERS = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-:";
    const std::string host = request.get_header_value("Host");
    const bool isHost = !host.empty() && host.size() <= LONGEST && host.find_first_not_of(LETTERS) == host.npos;
    if (request.ssl) return "https://" + (isHost ? host : "");
    return isHost ? "http://" + host : "";
}

HttpDoor::HttpDoor(int port, const Tls* tls, std::function<Answer(const Post&)> answer,
                   std::function<Answer(const std::string&)> file)
    : m_inner(new Inner(tls)) {
    Http& http = m_inner->http;
    http.new_task_queue = [] { return new AtOnce; };
    http.set_tcp_nodelay(true);
    http.set_socket_options([this](int socket) {
        httplib::default_socket_options(socket);
        m_inner->listener = socket;
    });
    http.Post(".*", [answer = std::move(answer)](const httplib::Request& request, httplib::Response& response,
                                                 const httplib::ContentReader& read) {
        // Browsers say which page has sent them. None has anything to say here, also not to the server of its reader.
        if (request.has_header("Origin")) return void(response.status = 403);
        std::string posted;
        const bool whole = read([&](const char* data, size_t length) {
            if (posted.size() + length > MAX_REQUEST) return false;
            posted.append(data, length);
            return true;
        });
        if (!whole) return void(response.status = 413);
        const auto number = [&](const char* name, size_t at = 0) {
            return std::strtoll(request.get_param_value(name, at).c_str(), nullptr, 10);
        };
        const bool isNeighbour = request.ssl && request.remote_addr.starts_with("127.");  // see Line::Open
        Post post{.body = std::move(posted),
                  .machine = isNeighbour ? "another account" : request.remote_addr,
                  .address = GetAddress(request),
                  .number = number("n")};
        for (const auto& [name, numbers] : {std::pair("lost", &post.lost), {"open", &post.open}})
            for (size_t i = 0; i < request.get_param_value_count(name); ++i) numbers->insert(number(name, i));
        Send(answer(post), response);
    });
    http.Get(".*", [file = std::move(file)](const httplib::Request& request, httplib::Response& response) {
        Send(file(request.path), response);
    });
    const char* const from = tls ? "0.0.0.0" : "127.0.0.1";
    m_inner->port = port ? (http.bind_to_port(from, port) ? port : -1) : http.bind_to_any_port(from);
    if (m_inner->port <= 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
    // The library lets 5 connections wait. A client that enters the game opens more at once, and those that find no
    // room knock again only after a second.
    listen(m_inner->listener, WAITING);
    m_inner->thread = std::thread([this] { m_inner->http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
}

HttpDoor::~HttpDoor() {
    m_inner->http.stop();
    m_inner->thread.join();
}

int HttpDoor::GetPort() const { return m_inner->port; }
