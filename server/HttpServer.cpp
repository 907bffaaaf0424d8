#include "HttpServer.h"

#include <arpa/inet.h>
#include <linux/inet_diag.h>
#include <linux/netlink.h>
#include <linux/sock_diag.h>
#include <netinet/tcp.h>
#include <openssl/err.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <unistd.h>

#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <condition_variable>
#include <csignal>
#include <fstream>
#include <list>
#include <mutex>
#include <optional>
#include <sstream>
#include <thread>

#include "Log.h"
#include "Port.h"
#include "Tls.h"

namespace {

namespace http = boost::beast::http;

// The longest request unpicks all patches of a player at once, thousands with a full shed.
constexpr size_t MAX_REQUEST = 1 << 18, MAX_HEADER = 1 << 14;
constexpr std::chrono::seconds REQUEST_TIMEOUT{10};     // timeout for a complete request
constexpr std::chrono::seconds KEEP_ALIVE_TIMEOUT{15};  // keep-alive timeout; clients send a request every 10 s
constexpr size_t MAX_CONNECTIONS = 256;              // connections; many systems allow a process only 1024 open files
constexpr std::chrono::seconds SHUTDOWN_TIMEOUT{2};  // time to finish replies at the end
// Bytes of replies that are sent to a machine at the same time: enough for 30 players who own everything and enter the
// game together.
constexpr size_t MAX_UNREAD = 1 << 24;

using Time = std::chrono::steady_clock;

constexpr uid_t CLIENT_GONE = uid_t(-1);  // the client has left already; the system would report root

// The account of the process on this machine that has opened the other end. nullopt if the system doesn't support the
// question; see GetPeerAccount.
std::optional<uid_t> QueryPeerAccount(int socket) {
    struct {
        nlmsghdr head;
        inet_diag_req_v2 body;
    } question{{.nlmsg_len = sizeof question, .nlmsg_type = SOCK_DIAG_BY_FAMILY, .nlmsg_flags = NLM_F_REQUEST}, {}};
    struct {
        nlmsghdr head;
        inet_diag_msg body;
    } answer{};
    sockaddr_in peer{}, own{};
    socklen_t length = sizeof peer;
    getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &length);
    getsockname(socket, reinterpret_cast<sockaddr*>(&own), &length);
    question.body.sdiag_family = AF_INET;
    question.body.sdiag_protocol = IPPROTO_TCP;
    question.body.id = {.idiag_sport = peer.sin_port,
                        .idiag_dport = own.sin_port,
                        .idiag_src = {peer.sin_addr.s_addr},
                        .idiag_dst = {own.sin_addr.s_addr},
                        .idiag_if = 0,
                        .idiag_cookie = {INET_DIAG_NOCOOKIE, INET_DIAG_NOCOOKIE}};
    const int system = ::socket(AF_NETLINK, SOCK_RAW | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    const bool isTold = send(system, &question, sizeof question, 0) == sizeof question &&
                        recv(system, &answer, sizeof answer, 0) == sizeof answer &&
                        answer.head.nlmsg_type == SOCK_DIAG_BY_FAMILY;
    if (system >= 0) close(system);
    if (!isTold) return {};
    return answer.body.idiag_state == TCP_ESTABLISHED ? answer.body.idiag_uid : CLIENT_GONE;
}

// The same, with the list of all connections as a fallback, which is slow if it is long. Without a list all clients
// count as this program's account.
uid_t GetPeerAccount(int socket) {
    if (const auto told = QueryPeerAccount(socket)) return *told;
    constexpr const char* ESTABLISHED = "01";
    const auto name = [socket](auto end) {  // as written in the list
        sockaddr_in address{};
        socklen_t length = sizeof address;
        end(socket, reinterpret_cast<sockaddr*>(&address), &length);
        char text[14];
        std::snprintf(text, sizeof text, "%08X:%04X", address.sin_addr.s_addr, ntohs(address.sin_port));
        return std::string(text);
    };
    const std::string peer = name(&getpeername), own = name(&getsockname);
    for (const char* list : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        std::ifstream connections(list);
        for (std::string connection; std::getline(connections, connection);) {
            if (connection.find(peer) == connection.npos) continue;
            std::string number, from, to, state, queues, timer, tries;
            uid_t account = 0;
            std::istringstream(connection) >> number >> from >> to >> state >> queues >> timer >> tries >> account;
            if (from.ends_with(peer) && to.ends_with(own)) return state == ESTABLISHED ? account : CLIENT_GONE;
        }
    }
    return getuid();
}

in_addr GetPeerAddress(int socket) {  // 0.0.0.0 if the client has left
    sockaddr_in other{};
    socklen_t length = sizeof other;
    getpeername(socket, reinterpret_cast<sockaddr*>(&other), &length);
    return other.sin_addr;
}

// One connection. It waits with poll, never in calls of the socket.
class Connection {
public:
    explicit Connection(int socket) : m_socket(socket) {}
    // Returns false if the client has to be refused: from other machines, and from other accounts of this one, only
    // https is allowed. Otherwise another account could pass for the player of this machine, since quick play
    // identifies players by data that all accounts can read.
    bool Open(const Tls* tls) {
        constexpr char HANDSHAKE = 0x16;
        char first = 0;
        if (!Wait() || recv(m_socket, &first, 1, MSG_PEEK) != 1) return false;
        if (!tls || first != HANDSHAKE)  // the second IsFromHere fails if the client has left meanwhile
            return IsFromHere() && GetPeerAccount(m_socket) == getuid() && IsFromHere();
        m_ssl = tls->Open(m_socket);
        return m_ssl && Step(&SSL_accept) == 1;
    }
    bool IsEncrypted() const { return m_ssl != nullptr; }
    std::string GetMachine() const {
        if (m_ssl && IsFromHere()) return "another account";  // the server's own account doesn't need https, see Open
        const in_addr other = GetPeerAddress(m_socket);
        char text[INET_ADDRSTRLEN] = "";
        return inet_ntop(AF_INET, &other, text, sizeof text);
    }

    void SetTimeout(std::chrono::seconds patience) { m_end = Time::now() + patience; }
    bool HasMore() const { return (m_ssl && SSL_pending(m_ssl.get())) || Wait(); }
    size_t Read(void* to, size_t size) {  // 0: disconnected or timed out
        const ssize_t length = m_ssl    ? Step(&SSL_read, to, int(size))
                               : Wait() ? recv(m_socket, to, size, MSG_DONTWAIT)
                                        : 0;
        return size_t(std::max<ssize_t>(0, length));
    }
    bool Write(std::string_view bytes) {
        while (!bytes.empty()) {
            if (!m_ssl && !WaitToWrite()) return false;
            const ssize_t sent = m_ssl ? Step(&SSL_write, bytes.data(), int(std::min<size_t>(bytes.size(), 1 << 20)))
                                       : send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
            if (sent <= 0) return false;
            bytes.remove_prefix(size_t(sent));
        }
        return true;
    }

private:
    bool Wait() const {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(m_end - Time::now()).count();
        pollfd connection{m_socket, POLLIN, 0};
        return left > 0 && poll(&connection, 1, int(left)) > 0;
    }
    bool WaitToWrite() const {
        constexpr int WRITE_TIMEOUT = 5000;
        pollfd connection{m_socket, POLLOUT, 0};
        return poll(&connection, 1, WRITE_TIMEOUT) > 0;
    }
    bool IsFromHere() const { return ntohl(GetPeerAddress(m_socket).s_addr) >> 24 == IN_LOOPBACKNET; }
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
    Time::time_point m_end = Time::now() + REQUEST_TIMEOUT;
};

using Parsed = http::request<http::string_body>;

// Reads a request. nullopt if it is incomplete or invalid; the connection can't be used any more then.
std::optional<Parsed> Read(Connection& connection, boost::beast::flat_buffer& heard, http::status& refusal) {
    constexpr size_t PIECE = 1 << 14;
    size_t total = 0;  // the library limits each line of the header, not the number of lines
    http::request_parser<http::string_body> parser;
    parser.header_limit(MAX_HEADER);
    parser.body_limit(MAX_REQUEST);
    for (boost::system::error_code why; !parser.is_done();) {
        if (!heard.size() || why == http::error::need_more) {
            const size_t length = connection.Read(heard.prepare(PIECE).data(), PIECE);
            if (!length || total > MAX_HEADER + (parser.is_header_done() ? MAX_REQUEST : 0)) return {};
            total += length;
            heard.commit(length);
        }
        heard.consume(parser.put(heard.data(), why));
        // Chunked requests are refused: clients don't send any, and some of them crash the library.
        if (parser.is_header_done() && parser.chunked()) {
            refusal = http::status::length_required;
            return std::nullopt;
        }
        if (!why || why == http::error::need_more) continue;
        refusal = why == http::error::body_limit ? http::status::payload_too_large : http::status::bad_request;
        return {};
    }
    return parser.release();
}

// Sends the reply. Returns false if the connection has to be closed.
bool Send(Connection& connection, HttpServer::Response reply, const Parsed& request) {
    std::ostringstream head;
    if (!reply.isRaw) {
        http::response<http::empty_body> fields(http::int_to_status(unsigned(reply.status)), 11);
        fields.set(http::field::content_type, "application/octet-stream");
        fields.keep_alive(request.keep_alive());
        fields.content_length(reply.body.size());
        head << fields.base();
    }
    reply.body.insert(0, head.str());  // a second string would hold a copy until the client has read everything
    return connection.Write(reply.body) && !reply.isRaw && request.keep_alive();
}

// The address by which the client has called this server, from the Host header. Without a valid header it is empty or,
// for https, has no host.
std::string GetAddress(const Parsed& request, bool isEncrypted) {
    constexpr size_t MAX_HOST_LENGTH = 255;
    constexpr const char* LETTERS = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-:";
    const std::string host(request[http::field::host]);
    const bool isHost = !host.empty() && host.size() <= MAX_HOST_LENGTH && host.find_first_not_of(LETTERS) == host.npos;
    if (isEncrypted) return "https://" + (isHost ? host : "");
    return isHost ? "http://" + host : "";
}

// Parses "/?n=12&lost=10&open=11".
void ReadNumbers(const std::string& target, HttpServer::Request& request) {
    std::istringstream parts(target.substr(std::min(target.find('?'), target.size() - 1) + 1));
    for (std::string part; std::getline(parts, part, '&');) {
        const size_t end = part.find('=');
        if (end == part.npos) continue;
        const int64_t number = std::strtoll(part.c_str() + end + 1, nullptr, 10);
        part.resize(end);
        if (part == "n") request.number = number;
        if (part == "lost") request.lost.insert(number);
        if (part == "open") request.open.insert(number);
    }
}

}  // namespace

// The library only parses the protocol. Each connection has a thread, so that silent or slow clients don't block
// others.
struct HttpServer::Inner {
    void AcceptConnections() {
        for (;;) {
            const int socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
            std::unique_lock guard(lock);
            // Requests of clients that have left are still being handled. Each keeps a file open, and saving needs
            // files, too.
            connectionEnded.wait(guard, [this] { return isEnding || threads < 2 * int(MAX_CONNECTIONS); });
            if (isEnding) return void(socket < 0 || close(socket));
            if (socket < 0) {  // too many open files
                connectionEnded.wait_for(guard, std::chrono::milliseconds(10));
                continue;
            }
            // Closes the oldest connection, or the oldest of the machine with the most if that has more than a player
            // needs. Normal requests take milliseconds, so they are hardly ever on the oldest one. Clients that lose an
            // idle connection open another.
            if (connections.size() == MAX_CONNECTIONS) {
                constexpr int ENOUGH_FOR_A_PLAYER = 32;
                std::map<in_addr_t, int> machines;
                for (const int connection : connections) ++machines[GetPeerAddress(connection).s_addr];
                const auto share = [&](int connection) {
                    return std::max(ENOUGH_FOR_A_PLAYER, machines[GetPeerAddress(connection).s_addr]);
                };
                const auto oldest = std::ranges::max_element(connections, {}, share);
                shutdown(*oldest, SHUT_RDWR);
                connections.erase(oldest);
            }
            try {
                std::thread([this, socket] { Serve(socket); }).detach();
            } catch (const std::system_error&) {  // too many threads
                close(socket);
                continue;
            }
            connections.push_back(socket);
            ++threads;
        }
    }
    void Serve(int socket) {
        const int atOnce = 1;
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
        try {
            Connection connection(socket);
            boost::beast::flat_buffer heard;
            if (connection.Open(tls))
                while (ServeOne(connection, heard) && MarkAsLatest(socket)) {
                    connection.SetTimeout(KEEP_ALIVE_TIMEOUT);
                    if (!heard.size() && !connection.HasMore()) break;
                    connection.SetTimeout(REQUEST_TIMEOUT);
                }
        } catch (const std::exception& error) {  // closes only this connection
            Log::Error(std::string("server, http: ") + error.what());
        }
        std::lock_guard guard(lock);
        connections.remove(socket);
        shutdown(socket, SHUT_RDWR);
        close(socket);
        --threads;
        connectionEnded.notify_all();  // inside the lock: the destructor may finish as soon as it is released
    }
    bool ServeOne(Connection& connection, boost::beast::flat_buffer& heard) {
        http::status refusal = http::status::ok;
        auto parsed = Read(connection, heard, refusal);
        if (!parsed) {
            Parsed last;
            last.keep_alive(false);
            return refusal != http::status::ok && Send(connection, {.status = int(refusal)}, last);
        }
        const std::string target(parsed->target());
        if (parsed->method() == http::verb::get)
            return Send(connection, answer({.path = target.substr(0, target.find('?'))}), *parsed);
        if (parsed->method() != http::verb::post) return Send(connection, {.status = 404}, *parsed);
        // Requests with an Origin header come from a page in a browser. No page may call the server, not even one on
        // this machine.
        if (parsed->count(http::field::origin)) return Send(connection, {.status = 403}, *parsed);
        Request request{.body = std::move(parsed->body()),
                        .machine = connection.GetMachine(),
                        .address = GetAddress(*parsed, connection.IsEncrypted())};
        Log::SetMachine(request.machine);
        ReadNumbers(target, request);
        Response reply = answer(request);
        const UnreadBytes unread(*this, request.machine, reply.body.size());
        return unread.fit && Send(connection, std::move(reply), *parsed);  // clients ask for lost replies again
    }
    // Counts the bytes of a reply while it is sent. Otherwise a machine that asks for replies on many connections and
    // reads none of them could fill the memory.
    class UnreadBytes {
    public:
        UnreadBytes(Inner& inner, const std::string& machine, size_t size)
            : m_inner(inner), m_machine(machine), m_size(size) {
            std::lock_guard guard(m_inner.lock);
            fit = (m_inner.unread[m_machine] += m_size) <= MAX_UNREAD;
        }
        ~UnreadBytes() {
            std::lock_guard guard(m_inner.lock);
            if (!(m_inner.unread[m_machine] -= m_size)) m_inner.unread.erase(m_machine);
        }
        bool fit = false;

    private:
        Inner& m_inner;
        const std::string m_machine;
        const size_t m_size;
    };
    // Moves the connection to the end of the list, which is sorted by the last request. Returns false if it was closed.
    bool MarkAsLatest(int socket) {
        std::lock_guard guard(lock);
        if (isEnding || !connections.remove(socket)) return false;
        connections.push_back(socket);
        return true;
    }

    const Tls* const tls;
    const std::function<Response(const Request&)> answer;
    const int listener;
    std::mutex lock;
    std::list<int> connections;            // sockets; the oldest first, see MarkAsLatest
    std::map<std::string, size_t> unread;  // bytes that are being sent, by machine
    int threads = 0;
    bool isEnding = false;
    std::condition_variable connectionEnded;
    std::thread thread = {};
};

HttpServer::HttpServer(int port, const Tls* tls, std::function<Response(const Request&)> answer)
    : m_inner(new Inner{tls, std::move(answer), Listen(port, tls)}) {
    std::signal(SIGPIPE, SIG_IGN);  // OpenSSL may write to closed connections
    m_inner->thread = std::thread([this] { m_inner->AcceptConnections(); });
}

HttpServer::~HttpServer() {
    std::unique_lock guard(m_inner->lock);
    m_inner->isEnding = true;
    shutdown(m_inner->listener, SHUT_RDWR);
    const auto areGone = [this] { return m_inner->threads == 0; };
    for (const int connection : m_inner->connections) shutdown(connection, SHUT_RD);
    m_inner->connectionEnded.wait_for(guard, SHUTDOWN_TIMEOUT, areGone);
    for (const int connection : m_inner->connections) shutdown(connection, SHUT_RDWR);  // don't delay saving any longer
    m_inner->connectionEnded.wait(guard, areGone);
    guard.unlock();
    m_inner->thread.join();
    close(m_inner->listener);
}
