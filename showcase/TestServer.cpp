#include "TestServer.h"

#include "Guilds.h"
#include "ProtocolId.h"
#include "Scramble.h"
#include "ServerInner.h"
#include "Session.h"
#include "Transfer.h"
#include "chat.h"
#include "combat_platform.h"
#include "game_session.h"
#include "home_land_scene.h"
#include "login_server.h"

namespace {

// Requests that the client sends by itself all the time.
constexpr int BACKGROUND[] = {HeartBeatCS::MESSAGE, SendWordChatSC::MESSAGE, PVPRingKeepAliveCS::MESSAGE,
                              HomelandHeartBeatCS::MESSAGE};

// A reply whose header announces `size` bytes, whatever the body has. Without a size, clients read until the end.
HttpServer::Response Raw(const std::string& body, std::optional<size_t> size = {}) {
    const std::string length = size ? "Content-Length: " + std::to_string(*size) + "\r\n" : "";
    return {.body = "HTTP/1.1 200 OK\r\n" + length + "\r\n" + body, .isRaw = true};
}
HttpServer::Response Half(const std::string& body) { return Raw(body.substr(0, body.size() / 2), body.size()); }

// Changes each record of a reply.
void Edit(std::string& reply, const std::function<void(Frames::Record&)>& edit) {
    const std::string bytes = std::exchange(reply, "");
    std::string_view rest = bytes;
    for (Frames::Record record; Frames::TakeRecord(rest, record, rest.size()) == Frames::WHOLE;) {
        edit(record);
        Frames::AddRecord(reply, record);
    }
}

// Moves the reply behind all other records if it is the first one, else to the front.
void MoveReply(std::string& reply, int msgId) {
    std::vector<Frames::Record> records;
    Edit(reply, [&](const Frames::Record& record) { records.push_back(record); });
    const auto own = std::ranges::find(records, msgId, &Frames::Record::msgId);
    if (own == records.end()) return;
    if (own == records.begin()) std::rotate(own, own + 1, records.end());
    else std::rotate(records.begin(), own, own + 1);
    reply.clear();
    for (const Frames::Record& record : records) Frames::AddRecord(reply, record);
}

}  // namespace

struct Server::TestAccess {
    static Inner& Get(Server& server) { return *server.m_inner; }
    static const auto& GetHandlers() { return Router::The().m_handlers; }
    static std::map<int, std::string> GetEnterRecords(Server& server, Player& player) {
        std::lock_guard guard(server.m_inner->lock);
        Session session(server, player, 0);
        Transaction transaction;
        player.Snapshot();
        session.Enter();
        transaction.Rollback();
        std::map<int, std::string> sent;
        for (const auto& outgoing : session.m_outgoing) {
            const auto& [msgId, code, body] = outgoing.record;
            if (msgId == ProtocolId::E_GET_CHARACTER_LIST_1401 &&
                rec::Decode<GetCardsSC>(body).cards.size() < player.cards.size())
                continue;  // creatures that recover in a town are sent once more, alone
            sent[msgId] = body;
        }
        return sent;
    }
};

TestServer::TestServer(const Options& options) : Server(options), player(GetPlayer("player")) {
    if (!player.info.id) CreateAvatar(player, "阿麦", "VN2_Hero_Mai");
    Start();
}

TestServer::~TestServer() { Stop(); }

bool TestServer::Stop() {
    {
        std::lock_guard guard(m_lock);
        m_isStopping = true;
        m_released.notify_all();
    }
    const bool isSaved = Server::Stop();
    m_isStopping = false;  // no request is left
    return isSaved;
}

void TestServer::SetSaveFile(const std::string& file) {
    auto& inner = TestAccess::Get(*this);
    inner.database.emplace(file, std::chrono::seconds(inner.options.lockTimeout));
}

// ---- Requests and replies

HttpServer::Response TestServer::Handle(const HttpServer::Request& http) {
    if (!http.path.empty()) return SendPackage(http.path);
    if (dropsNumbers && http.number)
        return Handle({.body = http.body, .machine = http.machine, .address = http.address});
    Frames::Request request;
    if (!Frames::ReadRequest(http.body, request)) return Server::Handle(http);
    const bool isPlain = Frames::IsPlain(request.msgId) || request.session == Frames::NO_SESSION;
    const std::string key = isPlain ? "" : Frames::MakeKey(request.session);
    Scramble(request.body, key);

    std::optional<Plan> plan = TakePlan(request.msgId, IsAskingAgain(http));
    HttpServer::Response reply;
    if (plan && !plan->fault) {
        Scramble(plan->reply.body, key);
        Frames::AddRecord(reply.body, {request.msgId, plan->reply.code, plan->reply.body});
    } else reply = Server::Handle(http);
    if (request.msgId == VersionWCS::MESSAGE) AddPackages(request.body, reply.body);
    {
        std::lock_guard guard(m_lock);
        ++m_counts[request.msgId];
        const auto& handlers = TestAccess::GetHandlers();
        if (const auto handler = handlers.find(request.msgId); handler != handlers.end())
            m_last[handler->second.type] = request.body;
    }
    if (edit && !isPlain)
        ::Edit(reply.body, [&](Frames::Record& record) {
            if (Frames::IsPlain(record.msgId)) return;
            Scramble(record.body, key);
            edit(record);
            Scramble(record.body, key);
        });
    if (movesReplies) MoveReply(reply.body, request.msgId);
    if (plan && plan->fault) Damage(reply, *plan->fault, request.msgId);
    return reply;
}

void TestServer::Damage(HttpServer::Response& reply, Fault fault, int msgId) {
    if (reply.body.empty()) Frames::AddRecord(reply.body, {.msgId = msgId});
    switch (fault) {
        case REFUSED: reply.status = 503; break;
        case HANGING: Hang(); break;
        case CUT_OFF: reply.body.pop_back(); break;
        case VANISHED: reply = Half(reply.body); break;
        case WRONG_LENGTH: reply.body.replace(0, 4, std::string("\0\0\0\2", 4)); break;
        case ENDLESS: reply = Raw(std::string(Transfer::MAX_BODY + 1, '\0')); break;
        case WRONG_KEY:
            ::Edit(reply.body, [](Frames::Record& record) {
                if (!Frames::IsPlain(record.msgId))
                    for (char& letter : record.body) letter = char(~letter);
            });
            break;
    }
}

void TestServer::Hang() {
    std::unique_lock guard(m_lock);
    ++m_hung;
    m_released.wait(guard, [this, round = m_releases] { return m_releases != round || m_isStopping; });
    ++m_freed;
    m_released.notify_all();
}
void TestServer::Release() {
    std::unique_lock guard(m_lock);
    ++m_releases;
    m_released.notify_all();
    // Waits until all have continued. `all` is read first, since other requests may hang meanwhile.
    m_released.wait(guard, [this, all = m_hung] { return m_freed >= all; });
}
int TestServer::CountHanging() {
    std::lock_guard guard(m_lock);
    return m_hung - m_freed;
}

// Whether the client also, or only, asks for a reply that it has lost.
bool TestServer::IsAskingAgain(const HttpServer::Request& http) {
    std::lock_guard guard(m_lock);
    return (http.number && !m_numbers.insert(http.number).second) || !http.lost.empty();
}

std::optional<TestServer::Plan> TestServer::TakePlan(int msgId, bool isAskingAgain) {
    std::lock_guard guard(m_lock);
    const bool isBackground = std::ranges::find(BACKGROUND, msgId) != std::end(BACKGROUND);
    const auto found = std::ranges::find_if(m_plans, [&](const Plan& plan) {
        if (isAskingAgain && !plan.fault) return false;  // a prepared reply would replace the lost one
        return plan.msgId ? plan.msgId == msgId : !isBackground && msgId != PACKAGE;
    });
    if (found == m_plans.end()) return {};
    const Plan plan = std::move(*found);
    m_plans.erase(found);
    return plan;
}
void TestServer::Next(Fault fault, int msgId) {
    std::lock_guard guard(m_lock);
    m_plans.push_back({msgId, fault, {}});
}
void TestServer::Withhold(int msgId) {
    edit = [msgId](Frames::Record& record) {
        if (record.msgId == msgId) record = {HeartBeatCS::MESSAGE};  // which clients ignore
    };
}
void TestServer::NextReply(const Frames::Record& reply) {
    std::lock_guard guard(m_lock);
    m_plans.push_back({reply.msgId, {}, reply});
}
void TestServer::NextError(const std::string& text, int msgId, int code) {
    NextReply({msgId, 1, rec::Encode(ErrSC{.msg = text, .code = code})});
}

std::string TestServer::LastOf(const rec::Type& type) {
    std::lock_guard guard(m_lock);
    const auto found = m_last.find(&type);
    if (found == m_last.end()) throw std::runtime_error("the server hasn't received a " + rec::NameOf(type));
    return found->second;
}
int TestServer::Count(int msgId) {
    std::lock_guard guard(m_lock);
    return m_counts[msgId];
}
std::map<int, const rec::Type*> TestServer::GetRequests() const {
    std::map<int, const rec::Type*> types;
    for (const auto& [id, handler] : TestAccess::GetHandlers())
        if (*EnumName(ProtocolId(id))) types[id] = handler.type;
    return types;
}

std::string TestServer::HandleRequest(const std::string& request, const std::string& machine) {
    return Handle({.body = request, .machine = machine, .address = Url("")}).body;
}
std::map<int, std::string> TestServer::GetEnterRecords() { return TestAccess::GetEnterRecords(*this, player); }

// ---- Resource packages

void TestServer::OfferPackage(int version, const std::string& archive) {
    std::lock_guard guard(m_lock);
    m_packages[version] = archive;
}

// Adds the packages that the client doesn't have to the reply in which the server compares versions.
void TestServer::AddPackages(std::string_view request, std::string& reply) {
    std::lock_guard guard(m_lock);
    if (m_packages.empty()) return;
    const int present = std::atoi(rec::Decode<VersionWCS>(request).resversion.c_str());
    ::Edit(reply, [&](Frames::Record& record) {
        if (record.msgId != VersionWCS::MESSAGE || record.code) return;
        auto versions = rec::Decode<VersionWSC>(record.body);
        for (auto package = m_packages.upper_bound(present); package != m_packages.end(); ++package) {
            const std::string version = std::to_string(package->first);
            versions.res.push_back({.version = version, .url = Url("/res_" + version + ".zip")});
        }
        record.body = rec::Encode(versions);
    });
}

HttpServer::Response TestServer::SendPackage(const std::string& path) {
    const std::optional<Plan> plan = TakePlan(PACKAGE);
    if (plan && plan->fault == REFUSED) return {.status = 503};
    std::lock_guard guard(m_lock);
    for (const auto& [version, archive] : m_packages)
        if (path == "/res_" + std::to_string(version) + ".zip")
            return plan && plan->fault == VANISHED ? Half(archive) : HttpServer::Response{.body = archive};
    return Server::Handle({.path = path});
}

// ---- Live fights

void TestServer::CloseFightConnections() {
    TestAccess::Get(*this).fights->Each([](FightServer::Connection& connection) { connection.Close(); });
}
bool TestServer::IsIdle(int64_t sent, int64_t received) {
    bool isIdle = false;
    const auto& fights = TestAccess::Get(*this).fights;
    if (!fights) return true;
    fights->Each([&](const FightServer::Connection& connection) {
        isIdle |= connection.received == sent && connection.sent == received;
    });
    return isIdle;
}

std::vector<Guild>& GetGuilds(TestServer& server) { return EditGuilds(server); }
