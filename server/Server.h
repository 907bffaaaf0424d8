// The small game server: login, game, chat, ring, home land and fights in one, for one machine. It speaks the real
// protocol over real sockets. ./play runs it as a program; tests run it inside their process:
//
//     Server server;                                          // on free ports
//     server.player.mails = {mail};
//     ...
//     server.NextReply(GetMailExtSC{.code = 1, .error = 2});  // in place of the row's answer
//     server.Next(Server::CUT_OFF);                           // the next answer breaks off
//     CHECK(server.Last<GetMailExtCS>().msgId == 13);
#pragma once
#include <memory>
#include <string>

#include "Player.h"

class Table;

class Server : public Parts {
public:
    struct Options {
        int port = 0, fightPort = 0;  // 0 takes a free one
        std::string file;             // keeps the players between runs; none: in memory only
    };
    Server();
    explicit Server(const Options& options);
    ~Server();
    void Start();  // again, on the same ports, after a Stop
    void Stop();
    void Save();

    std::string Url(std::string_view path = "/") const;  // "http://127.0.0.1:port/..."
    int GetFightPort() const;

    Player& GetPlayer(const std::string& account);  // a new one when there is none
    Player* FindPlayer(int id);
    std::vector<Player*> GetPlayers();
    // Admits a player to a fight of that name; the token goes with the match reply.
    std::string MakeFightToken(Player& player, const std::string& fight);

    // ---- for tests and the showcase
    Player& player;  // the one they play, of the account "player"; has a name already

    // What happens to the next answer. Heartbeats and chat polls are left alone.
    enum Fault {
        REFUSE,       // the connection is closed without an answer
        HANG,         // no answer until Release, or the end of the server
        CUT_OFF,      // ends in the middle of a record, as a whole reply
        VANISH,       // the connection breaks in mid-reply
        WRONG_LENGTH, // a record says another length than it has
        TOO_LARGE,    // a body beyond what the client takes
        WRONG_KEY,    // scrambled with another key
        UNKNOWN_ID,   // a message that nobody knows
    };
    void Next(Fault fault, int times = 1);
    void Release();
    template <rec::Record T>
    void NextReply(const T& record) { NextReply(0, rec::Encode(record)); }  // the row isn't asked
    void NextError(const std::string& text, int code = 1);

    template <rec::Record T>
    T Last() { return rec::Decode<T>(LastOf(T::TYPE)); }  // the latest request of this kind; throws when there was none
    int Count(int msgId);                                 // how many of this id have arrived

private:
    struct Inner;
    void NextReply(uint8_t code, std::string body);
    std::string LastOf(const rec::Type& type);

    friend class Session;
    std::unique_ptr<Inner> m_inner;
};
