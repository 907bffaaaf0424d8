// The HTTP side of the server. It can also send broken replies, for tests.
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
        size_t breakAt = std::string::npos;  // closes the connection after so many bytes of the body
        bool endless = false;                // sends data until the client disconnects
    };
    struct Post {
        std::string body;
        std::string machine;     // network address of the client; empty for this program itself
        std::string address;     // of this server as the client has called it: "http://127.0.0.1:9501"
        int64_t number = 0;      // of the request; a retry has the same
        std::set<int64_t> lost;  // requests whose replies the client hasn't received
        std::set<int64_t> open;  // earlier requests whose replies the client may still ask for
    };
    // Both functions run on threads of this server. `file` gets the path of a GET request; ranges of files are handled
    // here. Throws if the port is taken. With `tls` other machines can connect, too, but only by https.
    HttpServer(int port, const Tls* tls, std::function<Response(const Post& post)> answer,
               std::function<Response(const std::string& path)> file);
    ~HttpServer();

private:
    struct Inner;
    std::unique_ptr<Inner> m_inner;
};
