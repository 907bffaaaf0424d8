// Compares the client's data of its player with what the server would send at a new login. A difference that only a new
// login would correct is a bug: a push is missing, or a store ignored it.
#pragma once
#include <map>
#include <string>

#include "rec.h"

class Driver;
struct RspMsgCntx;

class SyncCheck {
public:
    SyncCheck();
    ~SyncCheck();
    // Compares creatures, items, currencies, teams, tasks, and the player's level, name and guild. Each difference is a
    // test failure that says which side has the value. `after` is the step to name in it.
    void Check(Driver& game, const std::string& after = "");
    // Compares the rest; only for tests that never change the server's data directly.
    void CheckOtherMessages(Driver& game);

    // The latest record of this type that the server has sent, as a reply or by itself.
    template <rec::Message T>
    T GetLatest() const {
        const auto found = m_replies.find(T::MESSAGE);
        return found == m_replies.end() ? T() : rec::Decode<T>(found->second);
    }

private:
    void StoreReply(const RspMsgCntx& reply);
    std::map<int, std::string> m_replies;  // latest reply, by message id
};
