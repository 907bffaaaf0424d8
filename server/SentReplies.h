// The last replies to a player, in case they get lost. Each request tells which earlier replies the client hasn't
// received, and which it may still ask for, however long the player takes to retry.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "HttpServer.h"

class SentReplies {
public:
    struct Reply {
        std::string bytes;           // empty if it was dropped
        std::map<int, size_t> sent;  // message ids in this reply, with a hash of their records
        std::set<int> sentLater;     // message ids whose records differ in a later reply, which may arrive first
    };
    // For clients that don't number their requests: the last reply that may have to be sent again, see
    // Session::KeepReply, and the bytes of its request.
    struct {
        std::string request, reply;
    } kept;

    // Must be called first for each request, with the key by which the session's replies are scrambled. Returns false
    // if the request has been handled already.
    bool Begin(const HttpServer::Request& request, const std::string& key);
    std::vector<Reply> TakeLost(const HttpServer::Request& request);  // those to be sent again, oldest first
    // Message ids whose present state has to be sent, since an older record may have arrived last.
    std::set<int> TakeOutdated() { return std::exchange(m_outdated, {}); }
    void Add(int64_t request, const std::string& bytes);
    size_t GetSize() const;  // bytes of all replies
    // Returns false if the client has to log in again: it has lost too much, or asked for a reply that was dropped, or
    // its machine has lost too much with other accounts.
    bool LimitSize(bool hasGreedyMachine);
    // Frees the memory of the replies, for players who have been offline for long.
    void Drop();

private:
    std::map<int64_t, Reply> m_replies;  // by number of the request
    std::set<int> m_outdated;
    std::set<int64_t> m_done;  // handled requests, also old ones: a network can repeat a request much later
    std::string m_key;
    bool m_hasLostTooMuch = false;  // or asked for a reply that was dropped
};
