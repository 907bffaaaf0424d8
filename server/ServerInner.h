// What only the server's own sources see of it.
#pragma once
#include <condition_variable>
#include <deque>
#include <list>
#include <mutex>

#include "FightServer.h"
#include "HttpServer.h"
#include "Port.h"
#include "Router.h"
#include "SaveFile.h"
#include "Server.h"
#include "Tls.h"

struct Server::Inner {
    explicit Inner(Server& server) : self(server) {}
    HttpServer::Response HandleRequest(const HttpServer::Post& post);
    HttpServer::Response ServeFile(const std::string& path);
    void HandleCommand(FightServer::Connection& connection, const Frames::Record& command);
    void LeaveFight(FightServer::Connection& connection);
    std::string Save();
    void Load(std::string_view bytes);

    Server& self;
    Options options;
    std::list<Port> ports;
    std::optional<SaveFile> file;
    const Router& router = Router::The();
    std::mutex next;            // of the request that gets the lock next
    std::recursive_mutex lock;  // of all that follows, and of the players; handlers run inside it
    std::map<std::string, std::unique_ptr<Player>> players;  // by account
    std::map<std::string, Player*> sessions;
    std::map<const Player*, std::string> codes;  // for the login; the account stands behind the secret
    struct Seat {
        Player* player;
        std::string fight;
    };
    std::map<std::string, Seat> seats;  // by token
    int64_t lastId = 100000;

    std::map<int, std::string> packages;  // resource packages by version

    struct Plan {
        int msgId;
        Fault fault;
        Frames::Record reply;  // without a fault
    };
    std::deque<Plan> plans;
    std::unordered_map<const rec::Type*, std::string> last;
    std::unordered_map<int, int> counts;
    std::condition_variable_any released;
    int releases = 0, hung = 0, freed = 0;  // ever
    bool ended = false;

    std::optional<Tls> tls;            // an open server
    std::unique_ptr<HttpServer> http;  // last: their threads use all the rest
    std::unique_ptr<FightServer> fights;

private:
    std::optional<Plan> TakePlan(int msgId);
    void TellAnew(Session& session, const std::set<int>& messages);
    void Dispatch(Session& session, const std::map<int, Router::Handler>& handlers, int msgId, std::string_view body,
                  const Frames::Record* planned = nullptr);
};
