// One request under way: who asks, and what the server answers. Records leave in the order in which they are given.
#pragma once
#include <string>

#include "Player.h"

class Server;

class Session {
public:
    Player& player;  // who asks; an empty one before the login
    Server& server;

    // Under the id of the request.
    template <rec::Record T>
    void Reply(const T& record) { Put(m_msgId, 0, rec::Encode(record)); }
    void Reply() { Put(m_msgId, 0, {}); }                 // "done"
    void Error(const std::string& text, int code = 1);    // refused; the player reads the text

    // Besides the answer, under an id of its own.
    template <rec::Record T>
    void Push(int msgId, const T& record) { Put(msgId, 0, rec::Encode(record)); }
    void Push(int msgId) { Put(msgId, 0, {}); }

    // Changes what the player owns and tells the client; amounts may be negative.
    void Give(const rec::List<ItemMsg>& items, int showType = 0);
    // Takes a price, or answers with an error and false when the player hasn't got it.
    bool Pay(int itemId, int count);

    // From here on this client is that player, under a new session.
    void LogIn(Player& who, int userState = 0);

    // Real-time fights: to everybody in the same fight, the sender too.
    template <rec::Record T>
    void Tell(int msgId, const T& record) { TellAll(msgId, rec::Encode(record)); }

private:
    friend class Server;
    Session(Server& from, Player& who, int msgId);
    void Put(int msgId, uint8_t code, std::string body);
    void TellAll(int msgId, const std::string& body);

    int m_msgId;
};
