// The HTTP side of the server.
#pragma once
#include <functional>
#include <memory>
#include <set>
#include <string>

class Tls;

class HttpServer {
public:
    struct Response {
        int status = 200;
        std::string body;
        bool isRaw = false;  // the body has an HTTP header of its own; the connection is closed after it
    };
    struct Request {
        std::string path;  // of a GET request; empty for a POST request, which has a body
        std::string body;
        std::string machine;     // network address of the client; empty for this program itself
        std::string address;     // of this server as the client has called it: "http://127.0.0.1:9501"
        int64_t number = 0;      // of the request; a retry has the same
        std::set<int64_t> lost;  // requests whose replies the client hasn't received
        std::set<int64_t> open;  // earlier requests whose replies the client may still ask for
    };
    // `answer` runs on threads of this server. Throws if the port is taken. With `tls` other machines can connect, too,
    // but only by https.
    HttpServer(int port, const Tls* tls, std::function<Response(const Request&)> answer);
    ~HttpServer();

private:
    struct Inner;
    std::unique_ptr<Inner> m_inner;
};
