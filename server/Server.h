// The small game server: login, game, chat, ring, home land and fights in one, for one machine. It speaks the real
// protocol over real sockets; Router.h says what it answers. ./play runs it as a program, tests inside their process:
//
//     Server server;                                          // on free ports
//     server.player.mails = {mail};
//     ...
//     server.NextReply(GetMailExtSC{.code = 1, .error = 2});  // in place of the handler's answer
//     server.Next(Server::CUT_OFF);                           // the next answer breaks off
//     CHECK(server.Last<GetMailExtCS>().msgId == 13);
//
// As FeatureData it also keeps what belongs to all players: server.Get<Guilds>().
#pragma once
#include "Player.h"

class Server : public FeatureData {
public:
    struct Options {
        int port = 0, fightPort = 0;  // 0 takes a free one
        std::string file;             // keeps the players between runs; none: in memory only
        int patience = 0;             // seconds that another server may take to let go of that file
        bool isOpen = false;          // to other machines, too: they come by https
        bool hasPlayer = true;        // somebody plays server.player
    };
    Server() : Server(Options()) {}
    explicit Server(const Options& options);  // throws when a port is taken or the file can't be had
    ~Server();
    bool Stop();                           // saves, and lets go of everybody; false as below
    void Start();                          // again, on the same ports, with the same players
    bool Save();                           // false when the players could not be saved; the log says why
    void KeepIn(const std::string& file);  // from now on, whatever it holds

    void WithLock(const std::function<void()>& what);  // between two requests: no handler runs meanwhile

    std::string Url(std::string_view path = "/") const;  // "http://127.0.0.1:9501/"
    int GetPort() const;
    int GetFightPort() const;

    // ---- for handlers; they run one at a time
    Player& GetPlayer(const std::string& account);                                  // a new one when there is none
    void GiveRole(Player& who, const std::string& name, const std::string& model);  // and what every player begins with
    Player* FindPlayer(int id);
    std::vector<Player*> GetPlayers();  // who have a figure; nobody else is saved
    // What the login server gives and the game server takes: good for one entry, and the latest alone.
    std::string MakeLoginCode(Player& who);
    Player* FindLoginCode(const std::string& code);  // whose it is; none when there is no such code
    void EndLoginCode(const Player& who);
    int64_t NewId();                                      // for creatures, pieces, mails: never given twice
    std::map<int, std::string> GetPackages(int version);  // the files of those that are newer
    void EndSession(const Player& who);                   // the next request is told that the session has expired
    // Admits a player to a fight of that name. The token travels with the match reply.
    std::string MakeFightToken(Player& who, const std::string& fight);

    // ---- for tests and the showcase
    Player& player = *new Player;  // whom they play; of the account "player", with a name and a look

    // A resource package, the bytes of a zip: clients with an older version load it before they enter.
    void Offer(int version, const std::string& archive);
    static constexpr int PACKAGE = -1;  // in place of a message id: REFUSED and VANISHED befall packages too

    // What befalls an answer.
    enum Fault {
        NONE,
        REFUSED,       // HTTP says that the server is out of order
        HANGING,       // it comes after Release
        CUT_OFF,       // the last record lacks its end
        VANISHED,      // the connection breaks in mid-reply
        WRONG_LENGTH,  // a record that is shorter than nothing
        ENDLESS,       // more than any client takes
        WRONG_KEY,     // scrambled for somebody else
    };
    // These hold for one request: the next one with this id or, without an id, the next that is no heartbeat or poll.
    void Next(Fault fault, int msgId = 0);
    template <rec::Record T>
    void NextReply(const T& record, int msgId = 0) {
        NextReply({msgId, 0, rec::Encode(record)});  // its handler isn't asked
    }
    void NextError(const std::string& text, int msgId = 0, int code = 0);
    void Release();
    int CountHanging();
    void BreakFights();  // all long connections end
    // Whether a long connection has been answered all that it asked, by the bytes that its client has sent and got.
    bool IsQuiet(int64_t sent, int64_t received);

    // An HTTP request and its answer, without the way between them (never inside WithLock: another request may wait for
    // that, and this one for it); and all that may be asked: the record of each id, none for a bare number.
    std::string HandleRequest(const std::string& request, const std::string& machine = "");
    std::map<int, const rec::Type*> GetRequests() const;

    // The latest request with this record; throws when there was none.
    template <rec::Record T>
    T Last() {
        return rec::Decode<T>(LastOf(T::TYPE));
    }
    int Count(int msgId);  // how many requests of this id have come

    // What the player would be told if he entered anew, by message; nothing changes by that.
    std::map<int, std::string> TellAnew();

private:
    friend class Session;
    struct Inner;
    void NextReply(const Frames::Record& reply);
    std::string LastOf(const rec::Type& type);
    std::unique_ptr<Inner> m_inner;
};
