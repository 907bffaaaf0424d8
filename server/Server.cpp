#include "Server.h"

#include "Bots.h"
#include "Clock.h"
#include "Days.h"
#include "Log.h"
#include "LoginData.h"
#include "Passwords.h"
#include "PlayerLevels.h"
#include "ServerInner.h"
#include "named_items.h"

namespace {

// Items of a new player: currencies, stamina, room for creatures; bells, juice and buns.
const ItemMsg FIRST_BAG[] = {
    {.itemId = Player::GOLD, .itemCount = 1000},   {.itemId = Player::CRYSTAL, .itemCount = 50},
    {.itemId = Player::TIRED, .itemCount = 120},   {.itemId = Player::CAPACITY, .itemCount = 100},
    {.itemId = Named::GRASS_BELL, .itemCount = 5}, {.itemId = Named::DEWBERRY_JUICE, .itemCount = 3},
    {.itemId = Named::BEAN_BUN, .itemCount = 2}};

struct FirstStart {
    int64_t day = 0;  // on which the bots have their initial levels
    SAVED("first start", day)
};

}  // namespace

void Server::SaveMembers() { SetRow("last id", std::to_string(m_inner->lastId)); }
void Server::LoadMembers() { LoadRow("last id", m_inner->lastId); }

// Accounts without an avatar aren't saved.
bool Server::Inner::HasAvatar(const std::string& owner) const {
    for (auto one = players.lower_bound(owner); one != players.end() && one->first.starts_with(owner); ++one)
        if (one->second->info.id && GetOwner(one->first) == owner) return true;
    return false;
}

// Writes everything that has changed, for all players at once. If that fails, it stays changed.
void Server::Inner::Save(bool isForeign) {
    if (!database) return;
    std::vector<FeatureData*> changed;
    std::vector<Database::Part> parts;
    const auto add = [&](const std::string& account, FeatureData& data) {
        changed.push_back(&data);
        for (const auto& [name, row] : data.Update())
            if (isForeign || !row.isSaved) parts.push_back({account, name, row.data});
    };
    add("", self);
    for (const auto& [account, player] : players)
        if ((isForeign || player->IsTouched()) && HasAvatar(GetOwner(account))) add(account, *player);
    if (isForeign) database->Renew(parts);
    else if (!parts.empty()) database->Write(parts);
    for (FeatureData* data : changed) data->SetSaved();
}

void Server::Inner::TrySave() {
    try {
        Save();
    } catch (const std::exception&) {}  // Server::Save repeats it, and reports errors
}

Server::Server(const Options& options) : m_inner(new Inner(*this)) {
    m_inner->options = options;
    if (options.isOpen) m_inner->tls.emplace(options.file.empty() ? "" : options.file + ".key");
    if (!options.file.empty()) {
        m_inner->database.emplace(options.file, std::chrono::seconds(options.lockTimeout));
        for (const auto& [account, parts] : m_inner->database->Read())
            (account.empty() ? static_cast<FeatureData&>(*this) : GetPlayer(account)).Load(parts, true);
    }
    int64_t& firstDay = Edit<FirstStart>().day;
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
    for (const auto& [account, player] : m_inner->players) player->Touch();  // also what no request has changed
    return Save();
}

bool Server::Save() {
    if (!m_inner->database) return true;
    try {
        {
            std::lock_guard guard(m_inner->lock);
            m_inner->Save(m_inner->database->IsForeign());
        }
        m_inner->database->Sync();  // without the lock, so that players can go on
        return true;
    } catch (const std::exception& error) {
        Log::Error(std::string("the players can't be saved. ") + error.what());
        return false;
    }
}

void Server::WithLock(const std::function<void()>& what) {
    std::lock_guard guard(m_inner->lock);
    what();
    m_inner->TrySave();
}

std::string Server::Url(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(m_inner->options.port) + std::string(path);
}

int Server::GetPort() const { return m_inner->options.port; }
int Server::GetFightPort() const { return m_inner->options.fightPort; }
std::string Server::GetKey() const { return m_inner->tls ? m_inner->tls->GetKey() : ""; }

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
    PlayerId id(NewId());
    // NewId also counts creatures and items, and may reach ids that are taken.
    while (FindBot(id) || FindPlayer(id)) id = PlayerId(NewId());
    who.info = {.id = id, .name = name, .level = 1, .iconId = model, .iconFrameId = 1, .createTime = Clock::UnixMs()};
    who.model = model;
    for (const ItemMsg& item : FIRST_BAG) who.AddItem(item);
    BeginFeatures(who);
}

Player* Server::FindPlayer(PlayerId id) {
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
        if (p->info.id) all.push_back(p.get());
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
