#include "Server.h"

#include "Bots.h"
#include "Clock.h"
#include "Days.h"
#include "Log.h"
#include "LoginData.h"
#include "Passwords.h"
#include "PlayerLevels.h"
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

struct FirstStart {
    int64_t day = 0;  // on which the bots have their initial levels
    static constexpr const char* NAME = "first start";
    template <class V>
    void Each(V& v) {
        v(day);
    }
};

}  // namespace

std::string Server::Inner::Save() {
    std::set<std::string> known;  // accounts without an avatar aren't saved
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
    // Older versions created the player "player" at the first start, and saved that day only as theirs.
    if (const auto first = players.find("player"); first != players.end() && !self.Get<FirstStart>().day)
        self.Get<FirstStart>().day = Days::ToSeconds(first->second->info.createTime) / Days::LENGTH;
}

Server::Server(const Options& options) : m_inner(new Inner(*this)) {
    m_inner->options = options;
    if (options.isOpen) m_inner->tls.emplace(options.file.empty() ? "" : options.file + ".key");
    if (!options.file.empty()) {
        m_inner->file.emplace(options.file, std::chrono::seconds(options.lockTimeout));
        m_inner->Load(m_inner->file->Read());
        m_inner->file->MakeStartBackup();
    }
    int64_t& firstDay = Get<FirstStart>().day;
    if (!firstDay) firstDay = Days::Today();
    SetBotsStartDay(firstDay);
    for (int* const port : {&m_inner->options.port, &m_inner->options.fightPort})
        *port = m_inner->ports.emplace_back(*port, options.isOpen).GetNumber();
}

Server::~Server() { Stop(); }

void Server::Start() {
    std::lock_guard guard(m_inner->lock);  // requests wait until both servers run
    m_inner->ended = false;
    m_inner->http = std::make_unique<HttpServer>(m_inner->options.port, m_inner->tls ? &*m_inner->tls : nullptr,
                                                 [this](auto& request) { return Handle(request); });
    m_inner->fights = std::make_unique<FightServer>(
        m_inner->options.fightPort, m_inner->options.isOpen,
        [this](auto& connection, auto& command) { m_inner->HandleCommand(connection, command); },
        [this](auto& connection) { m_inner->LeaveFight(connection); });
}

bool Server::Stop() {
    {
        std::lock_guard guard(m_inner->lock);
        if (std::exchange(m_inner->ended, true)) return true;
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

void Server::WithLock(const std::function<void()>& what) {
    std::lock_guard guard(m_inner->lock);
    what();
}

std::string Server::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(m_inner->options.port) + std::string(path);
}

int Server::GetPort() const { return m_inner->options.port; }
int Server::GetFightPort() const { return m_inner->options.fightPort; }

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
    BeginFeatures(who);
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

HttpServer::Response Server::Handle(const HttpServer::Request& request) {
    if (request.path.empty()) return m_inner->HandleRequest(request);
    if (request.path == "/key" && m_inner->tls) return {.body = m_inner->tls->GetKey()};
    return {.status = 404};
}
