// Handles requests: locking, retries, handlers, replies.
#include <atomic>
#include <ranges>

#include "Clock.h"
#include "Log.h"
#include "ProtocolId.h"
#include "RunUnlocked.h"
#include "Scramble.h"
#include "SentReplies.h"
#include "ServerInner.h"
#include "Session.h"
#include "Tasks.h"

namespace {

std::string Title(int msgId) { return "message " + std::to_string(msgId) + " " + EnumName(ProtocolId(msgId)); }

// A mutex for each machine. Requests from one machine wait for each other, so that a machine that floods the server
// delays others by one request at most.
std::shared_ptr<std::mutex> GetMutexOf(const std::string& place) {
    static std::mutex lock;
    static std::map<std::string, std::weak_ptr<std::mutex>> mutexes;
    std::lock_guard guard(lock);
    std::erase_if(mutexes, [](const auto& one) { return one.second.expired(); });
    auto mutex = mutexes[place].lock();
    if (!mutex) mutexes[place] = mutex = std::make_shared<std::mutex>();
    return mutex;
}

// Counts the HTTP requests from all machines that wait or are being handled. Live fights have threads of their own.
struct CountedRequest {
    CountedRequest() { ++s_count; }
    ~CountedRequest() { --s_count; }
    static inline std::atomic<int> s_count = 0;
};

// The server's lock as requests take it: first that of the machine, then `next`, then the server's.
class RequestLock {
public:
    RequestLock(const std::string& machine, std::mutex& next, ServerLock& server)
        : m_isOwn(machine.empty() || machine == "127.0.0.1"),
          m_next(next),
          m_server(server),
          m_own(GetMutexOf(machine)) {}
    // Each waiting request blocks a thread. A machine may block at most as many as it leaves to all others, but always
    // enough for a player.
    bool IsCrowded() const {
        constexpr int MAX_WAITING = 200, ENOUGH_FOR_A_PLAYER = 16;
        return m_own.use_count() > std::max(ENOUGH_FOR_A_PLAYER, MAX_WAITING - CountedRequest::s_count);
    }
    void lock() {
        m_own->lock();
        const std::lock_guard guard(m_next);  // at most one request waits for the server's lock, so none is overtaken
        m_server.lock();
        m_told = Player::pushCount;
        m_written = Database::written;
    }
    void unlock() {
        // These keep a machine from flooding players with pushes, and the disk with saved data.
        constexpr std::chrono::microseconds PAUSE_AFTER_PUSH{5000};
        constexpr size_t BYTES_PER_MICROSECOND = 20;
        m_server.unlock();
        std::chrono::microseconds pause((Database::written - m_written) / BYTES_PER_MICROSECOND);
        if (Player::pushCount != m_told) pause = std::max(pause, PAUSE_AFTER_PUSH);
        if (!m_isOwn) std::this_thread::sleep_for(pause);
        m_own->unlock();
    }

private:
    const bool m_isOwn;  // from the player on this machine, or within this program
    std::mutex& m_next;
    ServerLock& m_server;
    const std::shared_ptr<std::mutex> m_own;
    int m_told = 0;
    size_t m_written = 0;
};

thread_local std::unique_lock<RequestLock>* s_lock = nullptr;  // held while a handler runs on this thread; else null

}  // namespace

void RunUnlocked(Session& session, const std::function<void()>& work) {
    static std::mutex one;
    if (!s_lock) return work();
    struct Outside {
        Outside() { s_lock->unlock(); }
        ~Outside() { s_lock->lock(); }
    };
    {
        const Outside outside;
        const auto mutex = GetMutexOf("unlocked " + session.GetMachine());
        std::lock_guard own(*mutex);
        std::lock_guard guard(one);
        work();
    }
    session.Commit();  // a rollback mustn't undo what other requests have done meanwhile
}

HttpServer::Response Server::Inner::HandleRequest(const HttpServer::Request& http) {
    Frames::Request request;
    if (!Frames::ReadRequest(http.body, request)) return {.status = 400};
    const CountedRequest counted;
    RequestLock requestLock(http.machine, next, lock);
    if (requestLock.IsCrowded()) return {.status = 503};
    std::unique_lock guard(requestLock);
    Player nobody;
    Session session = OpenSession(http, request, nobody);
    if (!Frames::IsPlain(request.msgId)) Scramble(request.body, session.m_key);
    NoteRequest(session.player);

    auto& replies = session.player.Get<SentReplies>();
    const bool isNew = replies.Begin(http, session.m_key);
    for (const SentReplies::Reply& lost : replies.TakeLost(http)) {
        session.m_reply += lost.bytes;
        const auto messages = std::views::keys(lost.sent);
        SendAgain(session, {messages.begin(), messages.end()});
    }
    if (isNew) {  // a repetition may come from the network itself, so nobody would receive new records
        RunDueJobs(session);
        SendAgain(session, replies.TakeOutdated());
        const size_t begin = session.m_reply.size();
        s_lock = &guard;
        Dispatch(session, router.m_handlers, request.msgId, request.body);
        s_lock = nullptr;
        if (!session.m_keepsReply && http.body == replies.kept.request)  // accepted the first time, refused now
            session.m_reply.replace(begin, std::string::npos, replies.kept.reply);
        SendNews(session);
        if (session.m_keepsReply && !http.number) replies.kept = {http.body, session.m_reply};
    }
    TrySave();  // before the player is told
    if (http.number) replies.Add(http.number, session.m_reply);
    if (!replies.LimitSize(HasGreedyMachine(session.player))) sessions.erase(request.session);
    return {.body = std::move(session.m_reply)};
}

// `nobody` is the session's player unless the client has logged in.
Session Server::Inner::OpenSession(const HttpServer::Request& http, const Frames::Request& request, Player& nobody) {
    // Requests of the login screen run without a session. Otherwise the records pushed for the previous player would be
    // sent to the next one who logs in on that client.
    const auto handler = router.m_handlers.find(request.msgId);
    const bool isAtLogin = handler != router.m_handlers.end() && handler->second.access == Router::Open;
    auto known = isAtLogin ? sessions.end() : sessions.find(request.session);
    if (known != sessions.end() && known->second->HasFullOutbox()) sessions.erase(std::exchange(known, sessions.end()));
    Session session(self, known == sessions.end() ? nobody : *known->second, request.msgId);
    if (request.session != Frames::NO_SESSION) session.m_key = Frames::MakeKey(request.session);
    if (!http.address.empty()) session.m_address = http.address;
    session.m_machine = session.player.machine = http.machine;
    session.m_number = http.number;
    session.m_unanswered = http.open;
    session.player.host = session.m_address.substr(session.m_address.find("//") + 2);
    session.player.host.resize(std::min(session.player.host.find(':'), session.player.host.size()));
    return session;
}

// Notes the time of the request, by which players count as online.
void Server::Inner::NoteRequest(Player& sender) {
    // Clients send a request at least every ten seconds. If all of them are silent for longer, the server itself was
    // probably suspended. That time doesn't make players count as offline.
    constexpr int64_t SUSPENDED_AFTER = 15'000;
    const int64_t now = Clock::UnixMs(), silent = now - std::exchange(lastRequest, now);
    if (silent > SUSPENDED_AFTER)
        for (const auto& [account, player] : players) player->lastRequest += silent;
    sender.lastRequest = now;
    constexpr int64_t HOUR = 3'600'000;  // players who have been offline for longer rarely ask for lost replies
    if (now / HOUR != (now - silent) / HOUR)
        for (const auto& [account, player] : players)
            if (now - player->lastRequest > HOUR && std::as_const(*player).Get<SentReplies>().GetSize())
                player->Get<SentReplies>().Drop();
}

// Whether the server keeps too many replies for all players at this player's machine together. A modified client can
// log in to many accounts and never confirm a reply. Other players may share its address, so they must still be able to
// enter the game: replies of that size are always allowed.
bool Server::Inner::HasGreedyMachine(const Player& player) const {
    constexpr size_t LARGEST_LOGIN = 700'000, MAX_BYTES = 1 << 26;  // of one player, see SentReplies; of a machine
    if (player.Get<SentReplies>().GetSize() <= LARGEST_LOGIN) return false;
    size_t bytes = 0;
    for (const auto& [account, other] : players)
        if (other->machine == player.machine) bytes += std::as_const(*other).Get<SentReplies>().GetSize();
    return bytes > MAX_BYTES;
}

void Server::Inner::RunDueJobs(Session& session) {
    if (!session.player.info.id) return;
    Session discarded(self, session.player, 0);  // drops its records: entering the game sends everything
    router.RunDue(session.player.Get<Router::SentRecords>().hasEntered ? session : discarded);
}

// Sends the present state of these messages after an older reply, which may contain outdated ones.
void Server::Inner::SendAgain(Session& session, const std::set<int>& messages) {
    for (const int msgId : messages) {
        session.player.Get<Router::SentRecords>().lastSent.erase(msgId);
        if (msgId == ProtocolId::E_GET_CHARACTER_LIST_1401)
            session.Push(msgId, GetCardsSC{.cards = session.player.cards});
        if (msgId == ProtocolId::E_UPDATE_BACKPACK_7002) session.Give({{.itemId = Player::CRYSTAL}}, SHOWN_ELSEWHERE);
        if (msgId == ProtocolId::E_GET_TASKLIST_8001) SendTasks(session);
        if (msgId == GetMailSC::MESSAGE) session.Push(GetMailSC{.mailList = session.player.mails});
    }
    session.Send();
}

void Server::Inner::Dispatch(Session& session, const std::map<int, Router::Handler>& handlers, int msgId,
                             std::string_view body) {
    const auto found = handlers.find(msgId);
    if (found == handlers.end()) return Log::Warning("no handler for " + Title(msgId));
    const Router::Handler& handler = found->second;
    if (handler.access == Router::Game && session.player.account.empty())
        return session.Push(ProtocolId::E_SESSION_EXPIRED_101);
    // A player without an avatar has id 0, which also marks things without an owner.
    constexpr int WITHOUT_FIGURE[] = {ProtocolId::E_HEART_BEAT_1000, ProtocolId::E_CREATE_PLAYER_1002};
    const bool isNobody = handler.access == Router::Game && !session.player.info.id;
    session.Run([&] {
        if (isNobody && std::ranges::find(WITHOUT_FIGURE, msgId) == std::end(WITHOUT_FIGURE))
            return session.Error("先给自己取个名字。");
        handler.call(session, body);
    });
}

// Sends everything that has changed with the request, and what was pushed to the player since the last one.
void Server::Inner::SendNews(Session& session) {
    const auto followAll = [&] {
        for (const auto follow : router.m_after) follow(session);
    };
    // One by one only if one of them fails, since each Run copies the data that it may have to restore.
    if (!session.player.account.empty() && !session.Run(followAll, false))
        for (const auto follow : router.m_after) session.Run([&] { follow(session); }, false);
    if (session.player.Get<Router::SentRecords>().hasEntered) router.PushNews(session);
    for (const Frames::Record& record : std::exchange(session.player.outbox, {})) session.Put(record);
    session.Send();
}

void Server::Inner::LeaveFight(FightServer::Connection& connection) {
    if (!connection.player) return;
    RequestLock requestLock("fights of " + connection.machine, next, lock);
    const std::lock_guard guard(requestLock);
    if (ended) return;
    Session session(self, *connection.player, 0);
    session.m_connection = &connection;
    for (const auto leave : router.m_leave) session.Run([&] { leave(session); }, false);
}

void Server::Inner::HandleCommand(FightServer::Connection& connection, const Frames::Record& command) {
    if (!connection.player && command.msgId != ProtocolId::E_REAL_PVP_LOGIN_SERVER_10001) return;
    RequestLock requestLock("fights of " + connection.machine, next, lock);
    const std::lock_guard guard(requestLock);
    if (ended) return;  // the server is shutting down
    Player nobody;
    Session session(self, connection.player ? *connection.player : nobody, command.msgId);
    session.m_connection = &connection;
    Dispatch(session, router.m_fightHandlers, command.msgId, command.body);
    session.Send();
}
