// The persistent connections of live fights. They receive commands and send records at any time.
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
        Connection(int socket, std::string address) : machine(std::move(address)), m_socket(socket) {}
        void Send(const Frames::Record& record);  // any thread
        void Close();

        const std::string machine;  // network address of the client

        // Set once the client has logged in.
        Player* player = nullptr;
        std::string fight;

        std::atomic<int64_t> received = 0, sent = 0;  // bytes that were handled, bytes that were sent

    private:
        friend class FightServer;
        int m_socket;
        std::atomic<bool> m_hasLoggedIn = false;
        std::atomic<bool> m_isDropped = false;  // closed to make room for another; what it has sent is ignored
        std::mutex m_lock;
    };
    // `onCommand` and `onClose` run on the thread of the connection. isOpen: accepts connections from other machines,
    // too.
    FightServer(int port, bool isOpen, std::function<void(Connection&, const Frames::Record& command)> onCommand,
                std::function<void(Connection&)> onClose);
    ~FightServer();
    void Each(const std::function<void(Connection&)>& act);

private:
    void Serve(Connection& client);

    std::function<void(Connection&, const Frames::Record&)> m_onCommand;
    std::function<void(Connection&)> m_onClose;
    int m_socket;
    std::mutex m_lock;
    std::list<Connection> m_connections;  // each has a thread, which removes it at its end
    std::condition_variable m_ended;
    std::atomic<bool> m_isEnding = false;
    std::thread m_listener;
};
