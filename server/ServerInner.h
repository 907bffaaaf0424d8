// Internals of the server, for its own sources and TestServer.
#pragma once
#include <list>
#include <mutex>

#include "Clock.h"
#include "Database.h"
#include "FightServer.h"
#include "HttpServer.h"
#include "Port.h"
#include "Router.h"
#include "Server.h"
#include "Tls.h"

// The server's lock. The clock stands still for the thread that holds it, so that no request sees two days at midnight.
class ServerLock {
public:
    void lock() {
        m_mutex.lock();
        Clock::Pause();
    }
    void unlock() {
        Clock::Resume();
        m_mutex.unlock();
    }

private:
    std::recursive_mutex m_mutex;
};

struct Server::Inner {
    explicit Inner(Server& server) : self(server) {}
    HttpServer::Response HandleRequest(const HttpServer::Request& http);
    void HandleCommand(FightServer::Connection& connection, const Frames::Record& command);
    void LeaveFight(FightServer::Connection& connection);
    void Save(bool isForeign = false);  // isForeign: see Database
    void TrySave();

    Server& self;
    Options options;
    std::list<Port> ports;
    std::optional<Database> database;
    const Router& router = Router::The();
    std::mutex next;  // held by the request that waits for `lock`
    ServerLock lock;  // guards all members below and the players; held while handlers run
    std::map<std::string, std::unique_ptr<Player>> players;  // by account
    std::map<std::string, Player*> sessions;
    std::map<const Player*, std::string> codes;  // login codes: a secret, then the account
    struct Seat {
        Player* player;
        std::string fight;
    };
    std::map<std::string, Seat> seats;  // by token
    int64_t lastId = 100000;
    int64_t lastRequest = Clock::UnixMs();  // time of the last request from any client
    bool ended = false;

    std::optional<Tls> tls;            // if isOpen
    std::unique_ptr<HttpServer> http;  // last members, since their threads use all others
    std::unique_ptr<FightServer> fights;

private:
    bool HasAvatar(const std::string& owner) const;
    Session OpenSession(const HttpServer::Request& http, const Frames::Request& request, Player& nobody);
    void NoteRequest(Player& sender);
    bool HasGreedyMachine(const Player& player) const;
    void RunDueJobs(Session& session);
    void SendAgain(Session& session, const std::set<int>& messages);
    void Dispatch(Session& session, const std::map<int, Router::Handler>& handlers, int msgId, std::string_view body);
    void SendNews(Session& session);
};
