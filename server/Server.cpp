#include "Server.h"

#include "Bots.h"
#include "Clock.h"
#include "Days.h"
#include "Log.h"
#include "LoginData.h"
#include "Passwords.h"
#include "ServerInner.h"
#include "game_session.h"
#include "named_items.h"

namespace {

// Items of a new player: currencies, stamina, room for creatures; bells, juice and buns.
const ItemMsg FIRST_BAG[] = {
    {.itemId = Player::GOLD, .itemCount = 1000},   {.itemId = Player::CRYSTAL, .itemCount = 50},
    {.itemId = Player::TIRED, .itemCount = 120},   {.itemId = Player::CAPACITY, .itemCount = 100},
    {.itemId = Named::GRASS_BELL, .itemCount = 5}, {.itemId = Named::DEWBERRY_JUICE, .itemCount = 3},
    {.itemId = Named::BEAN_BUN, .itemCount = 2}};

// Version of the save file. Increase it when something is saved that older versions of the game would lose or can't
// handle: they refuse to load the file then.
constexpr int SAVE_VERSION = 1;

}  // namespace

std::string Server::Inner::Save() {
    std::set<std::string> known = {self.player.account};  // accounts without an avatar aren't saved
    for (const auto& [account, p] : players)
        if (p->info.id) known.insert(GetOwner(account));
    std::map<std::string, std::string> saved;
    for (const auto& [account, p] : players)
        if (known.contains(GetOwner(account))) saved[account] = p->Save();
    Serializer serializer;
    serializer(lastId, saved, self.FeatureData::Save(), SAVE_VERSION);
    return serializer.bytes;
}

void Server::Inner::Load(std::string_view bytes) {
    std::map<std::string, std::string> saved;
    std::string parts;
    int version = 0;
    Deserializer deserializer(bytes);
    deserializer(lastId, saved, parts, version);
    if (version > SAVE_VERSION)
        throw std::runtime_error(
            options.file + " was saved by a newer version of the game. Update this one; the file was not changed");
    for (const auto& [account, playerBytes] : saved) self.GetPlayer(account).Load(playerBytes);
    self.FeatureData::Load(parts);
}

Server::Server(const Options& options) : m_inner(new Inner(*this)) {
    m_inner->options = options;
    if (options.isOpen) m_inner->tls.emplace(options.file.empty() ? "" : options.file + ".key");
    m_inner->players["player"].reset(&player);
    player.account = "player";
    player.accountId = NewId();
    if (!options.file.empty()) {
        m_inner->file.emplace(options.file, std::chrono::seconds(options.lockTimeout));
        m_inner->Load(m_inner->file->Read());
        m_inner->file->MakeStartBackup();
    }
    if (player.info.id == 0 && (options.hasPlayer || !player.info.createTime))
        CreateAvatar(player, "阿麦", "VN2_Hero_Mai");
    if (!options.hasPlayer && player.cards.empty()) player.info.id = 0;  // hide the unused player
    // The bots have their initial levels on the day on which the server's first player was created.
    SetBotsStartDay(Days::ToSeconds(player.info.createTime) / Days::LENGTH);
    for (int* const port : {&m_inner->options.port, &m_inner->options.fightPort})
        *port = m_inner->ports.emplace_back(*port, options.isOpen).GetNumber();
    Start();
}

Server::~Server() { Stop(); }

void Server::Start() {
    std::lock_guard guard(m_inner->lock);  // requests wait until both servers run
    m_inner->ended = false;
    m_inner->http = std::make_unique<HttpServer>(
        m_inner->options.port, m_inner->tls ? &*m_inner->tls : nullptr,
        [this](auto& post) { return m_inner->HandleRequest(post); },
        [this](auto& path) { return m_inner->ServeFile(path); });
    m_inner->fights = std::make_unique<FightServer>(
        m_inner->options.fightPort, m_inner->options.isOpen,
        [this](auto& connection, auto& command) { m_inner->HandleCommand(connection, command); },
        [this](auto& connection) { m_inner->LeaveFight(connection); });
}

bool Server::Stop() {
    {
        std::lock_guard guard(m_inner->lock);
        if (std::exchange(m_inner->ended, true)) return true;
        m_inner->released.notify_all();
    }
    m_inner->http.reset();
    m_inner->fights.reset();
    return Save();
}

bool Server::Save() {
    if (!m_inner->file) return true;
    std::string bytes;
    {
        std::lock_guard guard(m_inner->lock);
        bytes = m_inner->Save();
    }
    try {
        m_inner->file->Write(bytes);  // without the lock, so that players can go on
        return true;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}

void Server::SetSaveFile(const std::string& file) {
    m_inner->file.emplace(file, std::chrono::seconds(m_inner->options.lockTimeout));
}

void Server::WithLock(const std::function<void()>& what) {
    std::lock_guard guard(m_inner->lock);
    what();
}

std::string Server::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(m_inner->options.port) + std::string(path);
}

int Server::GetPort() const { return m_inner->options.port; }
int Server::GetFightPort() const { return m_inner->options.fightPort; }

void Server::OfferPackage(int version, const std::string& archive) {
    std::lock_guard guard(m_inner->lock);
    m_inner->packages[version] = archive;
}
std::map<int, std::string> Server::GetPackages(int version) {
    std::lock_guard guard(m_inner->lock);
    std::map<int, std::string> names;
    for (auto package = m_inner->packages.upper_bound(version); package != m_inner->packages.end(); ++package)
        names[package->first] = "res_" + std::to_string(package->first) + ".zip";
    return names;
}

Player& Server::GetPlayer(const std::string& account) {
    std::lock_guard guard(m_inner->lock);
    auto& found = m_inner->players[account];
    if (!found) {
        found = std::make_unique<Player>();
        found->account = account;
        found->accountId = NewId();
        Transaction::OnRollback([this, account] { m_inner->players.erase(account); });
    }
    found->Snapshot();
    return *found;
}

void Server::CreateAvatar(Player& who, const std::string& name, const std::string& model) {
    int id = int(NewId());
    // NewId also counts creatures and items, and may reach ids that are taken.
    while (FindBot(id) || FindPlayer(id)) id = int(NewId());
    who.info = {.id = id, .name = name, .level = 1, .iconId = model, .iconFrameId = 1, .createTime = Clock::UnixMs()};
    who.model = model;
    for (const ItemMsg& item : FIRST_BAG) who.AddItem(item);
}

Player* Server::FindPlayer(int id) {
    std::lock_guard guard(m_inner->lock);
    for (const auto& [account, p] : m_inner->players) {
        if (!id || p->info.id != id) continue;  // players without an avatar have id 0
        p->Snapshot();
        return p.get();
    }
    return nullptr;
}

std::vector<Player*> Server::GetPlayers() {
    std::lock_guard guard(m_inner->lock);
    std::vector<Player*> all;
    for (const auto& [account, p] : m_inner->players) {
        if (!p->info.id) continue;
        p->Snapshot();
        all.push_back(p.get());
    }
    return all;
}

std::string Server::MakeLoginCode(Player& who) {
    std::lock_guard guard(m_inner->lock);
    std::string& code = m_inner->codes[&who];
    Transaction::Snapshot(code);
    return code = NewSecret() + who.account;
}

void Server::EndLoginCode(const Player& who) {
    std::lock_guard guard(m_inner->lock);
    std::string& code = m_inner->codes[&who];
    Transaction::Snapshot(code);
    code.clear();
}

Player* Server::FindLoginCode(const std::string& code) {
    constexpr size_t SECRET = 32;
    std::lock_guard guard(m_inner->lock);
    if (code.size() < SECRET) return nullptr;
    const auto found = m_inner->players.find(code.substr(SECRET));
    if (found == m_inner->players.end() || m_inner->codes[found->second.get()] != code) return nullptr;
    return found->second.get();
}

int64_t Server::NewId() {
    std::lock_guard guard(m_inner->lock);
    return ++m_inner->lastId;
}

void Server::EndSession(const Player& who) {
    std::lock_guard guard(m_inner->lock);
    Transaction::Snapshot(m_inner->sessions);
    std::erase_if(m_inner->sessions, [&](const auto& session) { return session.second == &who; });
}

std::string Server::MakeFightToken(Player& who, const std::string& fight) {
    std::lock_guard guard(m_inner->lock);
    Transaction::Snapshot(m_inner->seats);
    std::erase_if(m_inner->seats, [&](const auto& old) { return old.second.player == &who; });
    const std::string token = NewSecret();
    m_inner->seats[token] = {&who, fight};
    return token;
}

void Server::Next(Fault fault, int msgId) {
    std::lock_guard guard(m_inner->lock);
    m_inner->plans.push_back({msgId, fault, {}});
}
void Server::NextReply(const Frames::Record& reply) {
    std::lock_guard guard(m_inner->lock);
    m_inner->plans.push_back({reply.msgId, {}, reply});
}
void Server::NextError(const std::string& text, int msgId, int code) {
    NextReply({msgId, 1, rec::Encode(ErrSC{.msg = text, .code = code})});
}

void Server::Release() {
    std::unique_lock guard(m_inner->lock);
    ++m_inner->releases;
    m_inner->released.notify_all();
    // Waits until all have continued. `all` is read first, since other requests may hang meanwhile.
    m_inner->released.wait(guard, [this, all = m_inner->hung] { return m_inner->freed >= all; });
}
int Server::CountHanging() {
    std::lock_guard guard(m_inner->lock);
    return m_inner->hung - m_inner->freed;
}
void Server::CloseFightConnections() {
    m_inner->fights->Each([](FightServer::Connection& connection) { connection.Close(); });
}
bool Server::IsIdle(int64_t sent, int64_t received) {
    return !m_inner->fights || m_inner->fights->IsIdle(sent, received);
}

std::string Server::HandleRequest(const std::string& request, const std::string& machine) {
    return m_inner->HandleRequest({.body = request, .machine = machine, .address = Url("")}).body;
}
std::map<int, const rec::Type*> Server::GetRequests() const {
    std::map<int, const rec::Type*> handlers;
    for (const auto& [id, handler] : m_inner->router.m_handlers) handlers[id] = handler.type;
    return handlers;
}

std::string Server::LastOf(const rec::Type& type) {
    std::lock_guard guard(m_inner->lock);
    const auto found = m_inner->last.find(&type);
    if (found == m_inner->last.end()) throw std::runtime_error("the server hasn't received a " + rec::NameOf(type));
    return found->second;
}
int Server::Count(int msgId) {
    std::lock_guard guard(m_inner->lock);
    return m_inner->counts[msgId];
}
