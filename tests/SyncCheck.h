// What the game has heard of its player, compared with what the server would tell him if he entered anew: whatever only
// a new login mends is a fault, of a push that never came or of a store that didn't hear it.
#pragma once
#include <map>
#include <string>

class Driver;
struct RspMsgCntx;

class SyncCheck {
public:
    SyncCheck();
    ~SyncCheck();
    // Creatures, things, teams, tasks, level and purse. Each difference is a failure that tells who alone knows it.
    void Check(Driver& game, const std::string& after = "");
    void CheckNews(Driver& game);  // all else; only where the server's state is never written by the test

private:
    void Hear(const RspMsgCntx& reply);
    std::map<int, std::string> m_heard;  // last, by message
};
