#include "HttpDoor.h"

#include <httplib.h>

#include <thread>

namespace {
constexpr size_t MAX_REQUEST = 4 << 20;
constexpr int THREADS = 24;  // more than a client has requests under way
constexpr int WAITING = 128;
}  // namespace

struct HttpDoor::Inner {
    httplib::Server http;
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

HttpDoor::HttpDoor(int port, std::function<Answer(const std::string&)> answer,
                   std::function<Answer(const std::string&)> file)
    : m_inner(new Inner) {
    httplib::Server& http = m_inner->http;
    http.new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    http.set_tcp_nodelay(true);
    http.set_keep_alive_max_count(1);  // a kept connection would hold up the end of the server
    http.set_socket_options([this](int socket) {
        httplib::default_socket_options(socket);
        m_inner->listener = socket;
    });
    http.Post(".*", [answer = std::move(answer)](const httplib::Request&, httplib::Response& response,
                                                 const httplib::ContentReader& read) {
        std::string posted;
        const bool whole = read([&](const char* data, size_t length) {
            if (posted.size() + length > MAX_REQUEST) return false;
            posted.append(data, length);
            return true;
        });
        if (!whole) return void(response.status = 413);
        Send(answer(posted), response);
    });
    http.Get(".*", [file = std::move(file)](const httplib::Request& request, httplib::Response& response) {
        Send(file(request.path), response);
    });
    m_inner->port = port ? (http.bind_to_port("127.0.0.1", port) ? port : -1) : http.bind_to_any_port("127.0.0.1");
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
