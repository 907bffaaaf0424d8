// A small game server that runs on one machine: login, game, chat, fight rings, home land and live fights in one.
// It speaks the real protocol over real sockets. Router.h has the request handlers. ./play runs it as a program of its
// own, tests within their process:
//
//     Server server;                                          // on free ports
//     server.player.mails = {mail};
//     ...
//     server.NextReply(GetMailExtSC{.code = 1, .error = 2});  // instead of the handler's reply
//     server.Next(Server::CUT_OFF);                           // cuts off the next reply
//     CHECK(server.Last<GetMailExtCS>().msgId == 13);
//
// Being FeatureData, it also stores data that all players share: server.Get<Guilds>().
#pragma once
#include "Player.h"

class Server : public FeatureData {
public:
    struct Options {
        int port = 0, fightPort = 0;  // 0 takes a free one
        std::string file;             // save file; empty: nothing is saved
        int lockTimeout = 0;          // seconds to wait for another server to release that file
        bool isOpen = false;          // accepts other machines, too, which have to use https
        bool hasPlayer = true;        // server.player gets an avatar
    };
    Server() : Server(Options()) {}
    explicit Server(const Options& options);  // throws if a port is taken or the file can't be used
    ~Server();
    bool Stop();                                // disconnects all players, then saves; returns as Save
    void Start();                               // restarts it on the same ports with the same players
    bool Save();                                // false if that failed; the log has the reason
    void SetSaveFile(const std::string& file);  // saves to this file from now on, without reading it

    void WithLock(const std::function<void()>& what);  // runs it while no handler runs

    std::string Url(std::string_view path = "/") const;  // "http://127.0.0.1:9501/"
    int GetPort() const;
    int GetFightPort() const;

    // ---- for handlers, which run one at a time
    Player& GetPlayer(const std::string& account);  // created if there is none
    // Also gives a new player's items.
    void CreateAvatar(Player& who, const std::string& name, const std::string& model);
    Player* FindPlayer(int id);
    std::vector<Player*> GetPlayers();  // those with an avatar
    // The code that a client gets from the login server and shows to the game server. Valid until the client has
    // entered the game; a new one replaces it.
    std::string MakeLoginCode(Player& who);
    Player* FindLoginCode(const std::string& code);  // null for an invalid code
    void EndLoginCode(const Player& who);
    int64_t NewId();                                      // for creatures, items, mails...; unique
    std::map<int, std::string> GetPackages(int version);  // file names of newer resource packages, by version
    void EndSession(const Player& who);                   // the next request gets "session expired"
    // Makes a token that admits a player to the fight of that name. It is sent with the result of the matchmaking.
    std::string MakeFightToken(Player& who, const std::string& fight);

    // ---- for tests and the showcase
    Player& player = *new Player;  // the one that they play; its account is "player"

    // Offers a resource package, the bytes of a zip file. Clients with an older version download it before they log in.
    void OfferPackage(int version, const std::string& archive);
    static constexpr int PACKAGE = -1;  // for Next instead of a message id, with REFUSED or VANISHED

    // Faults of a reply.
    enum Fault {
        NONE,
        REFUSED,       // HTTP status 503
        HANGING,       // is sent after Release
        CUT_OFF,       // the last record is incomplete
        VANISHED,      // the connection is closed in the middle
        WRONG_LENGTH,  // a record length that is too small to be valid
        ENDLESS,       // never ends
        WRONG_KEY,     // scrambled with another session's key
    };
    // These apply to one request: the next one with this id or, if it is 0, the next that the client doesn't send by
    // itself all the time, such as heartbeats.
    void Next(Fault fault, int msgId = 0);
    template <rec::Record T>
    void NextReply(const T& record, int msgId = 0) {
        NextReply({msgId, 0, rec::Encode(record)});  // the handler isn't called
    }
    void NextError(const std::string& text, int msgId = 0, int code = 0);
    void Release();
    int CountHanging();
    void CloseFightConnections();  // closes all persistent connections
    // Whether the server has finished with everything that a client sent on its persistent connection. sent, received:
    // bytes as counted by that client.
    bool IsIdle(int64_t sent, int64_t received);

    // Handles an HTTP request without a connection and returns the reply. Calling this inside WithLock can deadlock.
    std::string HandleRequest(const std::string& request, const std::string& machine = "");
    std::map<int, const rec::Type*> GetRequests() const;  // all message ids with their record; null: has none

    // The last request with this record; throws if there was none.
    template <rec::Record T>
    T Last() {
        return rec::Decode<T>(LastOf(T::TYPE));
    }
    int Count(int msgId);  // number of requests with this id

    // The records that the player would get if they entered now, by message id. Changes nothing.
    std::map<int, std::string> GetEnterRecords();

private:
    friend class Session;
    struct Inner;
    void NextReply(const Frames::Record& reply);
    std::string LastOf(const rec::Type& type);
    std::unique_ptr<Inner> m_inner;
};
