// The long connections of real-time fights: commands come in, records go out at once.
#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

#include "Frames.h"

class Player;

class FightServer {
public:
    class Connection {
    public:
        explicit Connection(int socket) : m_socket(socket) {}
        void Send(const Frames::Record& record);  // any thread
        void Close();

        // Set by the login.
        Player* player = nullptr;
        std::string fight;

    private:
        friend class FightServer;
        int m_socket;
        std::atomic<bool> m_hasSpoken = false;
        std::atomic<int64_t> m_heard = 0, m_said = 0;  // bytes that are done with
        std::mutex m_lock;
    };
    // `heard` runs on the client's own thread. An open server is there for other machines, too.
    FightServer(int port, bool isOpen, std::function<void(Connection&, const Frames::Record& command)> heard,
                std::function<void(Connection&)> left);
    ~FightServer();
    void Each(const std::function<void(Connection&)>& act);
    bool IsQuiet(int64_t heard, int64_t said);  // on a connection that has brought and taken so many bytes

private:
    void Serve(Connection& client);

    std::function<void(Connection&, const Frames::Record&)> m_heard;
    std::function<void(Connection&)> m_left;
    int m_socket;
    std::mutex m_lock;
    std::list<Connection> m_connections;  // each with a thread that ends with it
    std::condition_variable m_ended;
    std::atomic<bool> m_isEnding = false;
    std::thread m_listener;
};
