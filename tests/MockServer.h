// A mock server on a free local port. `talk` sends raw bytes, so its replies may be invalid. It runs on a thread of its
// own for each connection, which is closed when it returns.
#pragma once
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class MockServer {
public:
    class Connection {
    public:
        explicit Connection(int socket) : m_socket(socket) {}
        std::string Read();         // the next bytes; empty at the end of the connection
        std::string ReadRequest();  // one HTTP request with its body
        bool Write(std::string_view bytes);

    private:
        int m_socket;
    };
    explicit MockServer(std::function<void(Connection&)> talk);
    ~MockServer();
    int Port() const { return m_port; }
    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(m_port) + path; }

private:
    int m_socket, m_port;
    std::mutex m_lock;
    std::vector<int> m_open;
    std::vector<std::jthread> m_threads;
    std::jthread m_listener;
};
