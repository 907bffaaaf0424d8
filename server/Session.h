// The context of one request: the player who has sent it, and the reply. Records are sent in the order of the calls,
// but items and creatures that the request has changed always follow the reply.
#pragma once
#include "FightServer.h"
#include "Player.h"
#include "ShowType.h"

class Server;

class Session {
public:
    Player& player;  // the sender of the request; an empty one before the login
    Server& server;

    // The reply, with the message id of the request.
    template <rec::Record T>
    void Reply(const T& record) {
        PutReply(rec::Encode(record));
    }
    void Reply() { PutReply({}); }  // confirms a request that needs no data
    // Refuses the request: the player sees the text. All changes and records of the handler are dropped, also later
    // ones. Only the first call in a request counts.
    void Error(const std::string& text, int code = 0);
    void Commit();  // keeps all changes and records so far, even if the request is refused later

    // On this server, with the address by which the client has called it.
    std::string Url(const std::string& path) const { return m_address + path; }

    const std::string& GetMachine() const { return m_machine; }  // network address of the client

    int64_t GetNumber() const { return m_number; }  // of this request; 0 if the client doesn't number them
    // Whether the client had received the reply to an earlier request when it sent this one.
    bool HasReceived(int64_t number) const { return !m_unanswered.contains(number); }

    // For requests that succeed only once, such as the end of a fight. If a reply is lost, clients that don't number
    // their requests send the same bytes again. They then get the kept reply instead of a refusal. Must be called each
    // time that such a request succeeds, or the older reply would replace the new one.
    void KeepReply() { m_keepsReply = true; }

    // Additional records, each with a message id of its own.
    template <rec::Record T>
    void Push(int msgId, const T& record) {
        Put({msgId, 0, rec::Encode(record)});
    }
    template <rec::Message T>
    void Push(const T& record) {
        Push(T::MESSAGE, record);
    }
    void Push(int msgId) { Put({msgId, 0, {}}); }

    // Changes the player's items and notifies the client; counts may be negative. Items beyond the player's limit are
    // lost, except that the request is refused if the player has paid in it.
    void Give(const rec::List<ItemMsg>& items, ShowType showType = SHOW_NOW);
    // Takes a price and gives goods for it, `count` times. If the player can't pay all or has no room, refuses the
    // request and returns false. Use it whenever a count comes from the client: it checks the range.
    bool Trade(const rec::List<ItemMsg>& price, const rec::List<ItemMsg>& goods, int count,
               ShowType showType = SHOW_NOW);
    bool Pay(const rec::List<ItemMsg>& price, int count = 1) { return Trade(price, {}, count); }
    bool Pay(int itemId, int count) { return Pay({{.itemId = itemId, .itemCount = count}}); }

    // Logs the client in as that player, in a new session.
    void LogIn(Player& who, int userState);

    void Enter();  // sends all data of the player, see Router::OnEnter

    // Live fights. EnterFight admits the client that has the token; each connection is for one fight. Broadcast sends
    // to everybody in the fight, also to the sender. CloseFight disconnects a player from the sender's fight.
    bool EnterFight(const std::string& token);
    void CloseFight(const Player& who);
    // The name of the fight; only for messages of the persistent connection.
    const std::string& GetFight() const { return m_connection->fight; }
    template <rec::Message T>
    void Broadcast(const T& record) {
        Broadcast(Frames::Record{T::MESSAGE, 0, rec::Encode(record)});
    }

private:
    friend class Server;
    friend class Scheduler;
    Session(Server& from, Player& who, int msgId);
    // Runs a handler. Undoes all its changes and returns false if it refuses the request or throws; sendsError: sends
    // the refusal then.
    bool Run(const std::function<void()>& handler, bool sendsError = true);
    void Put(Frames::Record record);
    void PutReply(const std::string& body);
    void Broadcast(const Frames::Record& record);
    void Send();

    int m_msgId;
    struct Outgoing {
        Frames::Record record;
        bool toAll = false;  // everybody in the fight
    };
    std::vector<Outgoing> m_outgoing;
    std::optional<Frames::Record> m_refusal;
    bool m_keepsReply = false;
    bool m_hasPaid = false;      // the request has taken a price, so its goods mustn't get lost
    std::string m_key, m_reply;  // for HTTP
    std::string m_address;       // of this server, as the client has called it
    std::string m_machine;
    int64_t m_number = 0;
    std::set<int64_t> m_unanswered;                   // numbers of requests
    FightServer::Connection* m_connection = nullptr;  // of a live fight; else null
};
