// The HTTP side of the server: posts come in, answers go out, also broken ones.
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
        size_t breakAt = std::string::npos;  // the connection ends after so many bytes of the body
        bool endless = false;                // goes on until the client has had enough
    };
    struct Post {
        std::string body;
        std::string machine;     // its network address; none for this program itself
        std::string address;     // by which somebody has come: "http://127.0.0.1:9501"
        int64_t number = 0;      // the same when he sends it once more
        std::set<int64_t> lost;  // requests whose answers never came
        std::set<int64_t> open;  // up to this one, those whose answers may still be asked for
    };
    // Both run on threads of this server. `file` gets the path of a file that somebody wants, who may also ask for its
    // rest alone. Throws when the port is taken. With `tls` it is open to other machines, which have to encrypt.
    HttpServer(int port, const Tls* tls, std::function<Response(const Post& post)> answer,
               std::function<Response(const std::string& path)> file);
    ~HttpServer();

private:
    struct Inner;
    std::unique_ptr<Inner> m_inner;
};
