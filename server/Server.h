// A small game server that runs on one machine: login, game, chat, fight rings, home land and live fights in one.
// Router.h has the request handlers. ./play runs it as a program of its own; tests run a TestServer (in showcase/)
// within their process.
//
// Being FeatureData, it also stores data that all players share. The more players there are, the longer it takes to
// copy and compare, so Get is for reading only:
//     const int buyers = server.Get<Together>().buyers;
//     ++server.Edit<Together>().buyers;
#pragma once
#include "HttpServer.h"
#include "Player.h"

class Server : public FeatureData {
public:
    struct Options {
        int port = 0, fightPort = 0;  // 0 takes a free one
        std::string file;             // save file; empty: nothing is saved
        int lockTimeout = 0;          // seconds to wait for another server to release that file
        bool isOpen = false;          // accepts other machines, too, which have to use https
    };
    explicit Server(const Options& options);  // throws if a port is taken or the file can't be used
    virtual ~Server();
    void Start();  // accepts players, also after Stop
    bool Stop();   // disconnects all players, then saves; returns as Save
    // Each request saves what it has changed. This puts it on the disk, and saves what couldn't be saved before. To be
    // called every ten seconds. Returns false if it failed; the log has the reason.
    bool Save();

    void WithLock(const std::function<void()>& what);  // runs it while no handler runs

    std::string Url(std::string_view path = "/") const;  // "http://127.0.0.1:9501/"
    int GetPort() const;
    int GetFightPort() const;
    std::string GetKey() const;  // see ServerKey.h; empty unless the server accepts other machines

    // ---- for handlers, which run one at a time
    template <class T>
    const T& Get() const {
        return FeatureData::Get<T>();
    }
    template <class T>
    T& Edit() {
        return FeatureData::Get<T>();
    }
    Player& GetPlayer(const std::string& account);  // created if there is none
    // Also gives a new player's items.
    void CreateAvatar(Player& who, const std::string& name, const std::string& model);
    Player* FindPlayer(PlayerId id);
    // Those with an avatar. To change members that aren't lists, call Snapshot() first.
    std::vector<Player*> GetPlayers();
    // The code that a client gets from the login server and shows to the game server. Valid until the client has
    // entered the game; a new one replaces it.
    std::string MakeLoginCode(Player& who);
    Player* FindLoginCode(const std::string& code);  // null for an invalid code
    void EndLoginCode(const Player& who);
    int64_t NewId();                     // for creatures, items, mails...; unique
    void EndSession(const Player& who);  // the next request gets "session expired"
    // Makes a token that admits a player to the fight of that name. It is sent with the result of the matchmaking.
    std::string MakeFightToken(Player& who, const std::string& fight);

protected:
    // ---- for tests: TestServer is the only class that overrides or uses these
    // Handles an HTTP request, on any thread. TestServer sees all requests here, and can replace or damage the replies.
    virtual HttpServer::Response Handle(const HttpServer::Request& request);
    struct TestAccess;  // defined in TestServer.cpp, with access to the internals

private:
    void SaveMembers() override;
    void LoadMembers() override;
    friend class Session;
    struct Inner;
    std::unique_ptr<Inner> m_inner;
};
