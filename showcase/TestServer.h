// The game server with equipment for tests and the showcase: a player of its own, prepared and damaged replies, and a
// record of the requests. It speaks the real protocol over real sockets, within the process of the test.
//
//     TestServer server;                                      // on free ports
//     server.player.mails = {mail};
//     ...
//     server.NextReply(GetMailExtSC{.code = 1, .error = 2});  // instead of the handler's reply
//     server.Next(TestServer::CUT_OFF);                       // cuts off the next reply
//     CHECK(server.Last<GetMailExtCS>().msgId == 13);
#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>

#include "Server.h"

struct Guild;

class TestServer : public Server {
public:
    explicit TestServer(const Options& options = {});
    ~TestServer() override;
    bool Stop();  // see Server; also ends the waiting of hanging replies

    using FeatureData::Get;  // tests may also change data that all players share

    Player& player;  // the one that tests play; has an avatar, and the account "player"

    // Faults of a reply.
    enum Fault {
        REFUSED,       // HTTP status 503
        HANGING,       // is sent after Release
        CUT_OFF,       // the last record is incomplete
        VANISHED,      // the connection is closed in the middle
        WRONG_LENGTH,  // a record length that is too small to be valid
        ENDLESS,       // longer than any client reads
        WRONG_KEY,     // scrambled with another session's key
    };
    // These apply to one request: the next one with this id or, if it is 0, the next that the client doesn't send by
    // itself all the time, such as heartbeats.
    void Next(Fault fault, int msgId = 0);
    template <rec::Record T>
    void NextReply(const T& record, int msgId = 0) {
        NextReply({msgId, 0, rec::Encode(record)});  // the server doesn't receive the request
    }
    void NextError(const std::string& text, int msgId = 0, int code = 0);
    void Release();
    int CountHanging();
    std::function<void(Frames::Record& record)> edit;  // changes each record that is sent by HTTP; for any thread
    void Withhold(int msgId);  // sends no such records by HTTP until `edit` is changed, as other servers may do
    // Servers may send the changes that a request causes before or after the reply. If true, this one does the opposite
    // of what its handlers do.
    std::atomic<bool> movesReplies = false;
    std::atomic<bool> dropsNumbers = false;  // requests have no numbers, like those of other clients

    // The last request with this record; throws if there was none.
    template <rec::Record T>
    T Last() {
        return rec::Decode<T>(LastOf(T::TYPE));
    }
    int Count(int msgId);                                 // number of requests with this id
    std::map<int, const rec::Type*> GetRequests() const;  // all message ids with their record, without those of tests

    // Handles a request without a connection and returns the reply. Calling this inside WithLock can deadlock.
    std::string HandleRequest(const std::string& request, const std::string& machine = "");
    // The records that the player would get if they entered now, by message id. Changes nothing.
    std::map<int, std::string> GetEnterRecords();

    // Offers a resource package, the bytes of a zip file. Clients with an older version download it before they log in.
    void OfferPackage(int version, const std::string& archive);
    static constexpr int PACKAGE = -1;  // for Next instead of a message id, with REFUSED or VANISHED

    void CloseFightConnections();  // closes all persistent connections
    // Whether the server has finished with everything that a client sent on its persistent connection. sent, received:
    // bytes as counted by that client.
    bool IsIdle(int64_t sent, int64_t received);

    void SetSaveFile(const std::string& file);  // saves to this file from now on, without reading it

private:
    struct Plan {
        int msgId;
        std::optional<Fault> fault;
        Frames::Record reply;  // if there is no fault
    };
    HttpServer::Response Handle(const HttpServer::Request& http) override;
    HttpServer::Response SendPackage(const std::string& path);
    void AddPackages(std::string_view request, std::string& reply);
    void Damage(HttpServer::Response& reply, Fault fault, int msgId);
    void Hang();
    bool IsAskingAgain(const HttpServer::Request& http);
    std::optional<Plan> TakePlan(int msgId, bool isAskingAgain = false);
    void NextReply(const Frames::Record& reply);
    std::string LastOf(const rec::Type& type);

    std::mutex m_lock;  // guards all members below
    std::deque<Plan> m_plans;
    std::map<const rec::Type*, std::string> m_last;
    std::map<int, int> m_counts;
    std::set<int64_t> m_numbers;            // of all requests; a retry has the same
    std::map<int, std::string> m_packages;  // by version
    std::condition_variable m_released;
    int m_releases = 0, m_hung = 0, m_freed = 0;  // counted since the start
    bool m_isStopping = false;
};

std::vector<Guild>& GetGuilds(TestServer& server);  // may be changed, too
