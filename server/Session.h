// One request under way: who asks, and what the server answers. Records leave in the order in which they are given.
#pragma once
#include "FightServer.h"
#include "Player.h"

class Server;

class Session {
public:
    Player& player;  // who asks; an empty one before the login
    Server& server;

    // The answer, under the id of the request.
    template <rec::Record T>
    void Reply(const T& record) {
        Put({m_msgId, 0, rec::Encode(record)});
    }
    void Reply() { Put({m_msgId, 0, {}}); }  // "done"
    // Refused: the player reads the text. All that the handler has done before is undone, and only this is sent.
    void Error(const std::string& text, int code = 0);
    void Commit();  // what was done and said so far stays, whatever comes after

    std::string Url(const std::string& path) const { return m_address + path; }  // this server, as the client knows it

    const std::string& GetMachine() const { return m_machine; }  // the network address that the request comes from

    // What comes along with it, under an id of its own.
    template <rec::Record T>
    void Push(int msgId, const T& record) {
        Put({msgId, 0, rec::Encode(record)});
    }
    template <rec::Message T>
    void Push(const T& record) {
        Push(T::MESSAGE, record);
    }
    void Push(int msgId) { Put({msgId, 0, {}}); }

    // Changes what the player owns and tells the client; counts may be negative. Who has no room for a present goes
    // without; who has paid is refused instead. `showType` is a ShowType: 1 where the answer shows what has come.
    void Give(const rec::List<ItemMsg>& items, int showType = 0);
    // Takes a price and gives goods for it, so many times. All of it, or nothing and false: the player reads why.
    // Whatever a request multiplies goes this way.
    bool Trade(const rec::List<ItemMsg>& price, const rec::List<ItemMsg>& goods, int count, int showType = 0);
    bool Pay(const rec::List<ItemMsg>& price, int count = 1) { return Trade(price, {}, count); }
    bool Pay(int itemId, int count) { return Pay({{.itemId = itemId, .itemCount = count}}); }

    // From here on this client is that player, in a new session.
    void LogIn(Player& who, int userState);

    void Enter();  // all that the features tell a player on entering, see Router::OnEnter

    // Fights: seats the player who holds the token; tells everybody in the fight, the sender too.
    bool EnterFight(const std::string& token);
    // Its name; of messages over the long connection.
    const std::string& GetFight() const { return m_connection->fight; }
    template <rec::Record T>
    void Broadcast(int msgId, const T& record) {
        Broadcast({msgId, 0, rec::Encode(record)});
    }

private:
    friend class Server;
    friend class Scheduler;
    Session(Server& from, Player& who, int msgId);
    void Run(const std::function<void()>& handler, bool isAsked = true);  // all of it, or nothing
    void Put(Frames::Record record);
    void Broadcast(const Frames::Record& record);
    void Send();

    int m_msgId;
    struct Said {
        Frames::Record record;
        bool toAll = false;  // in the fight
    };
    std::vector<Said> m_said;
    std::optional<Frames::Record> m_refusal;
    bool m_hasPaid = false;      // for something that he hasn't been given so far
    std::string m_key, m_reply;  // of HTTP
    std::string m_address;       // by which the client has come
    std::string m_machine;
    FightServer::Connection* m_connection = nullptr;  // of a fight
};
