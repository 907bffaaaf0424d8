// The login server: accounts, the server list, versions, and entering the game.
#include "Bots.h"
#include "Clock.h"
#include "Days.h"
#include "FriendCodes.h"
#include "Limits.h"
#include "Log.h"
#include "LoginData.h"
#include "Names.h"
#include "Passwords.h"
#include "Router.h"
#include "RunUnlocked.h"
#include "Server.h"
#include "Tables.h"
#include "World.h"
#include "game_session.h"
#include "login_server.h"
#include "scene_root.h"
#include "skin_tables.h"

namespace {

std::string RoleAccount(const std::string& account, int server) {
    return server <= GameServer::FIRST ? account : account + "@" + std::to_string(server);
}
Player* FindRole(const std::vector<Player*>& players, const std::string& account) {
    const auto found = std::ranges::find(players, account, &Player::account);
    return found == players.end() ? nullptr : *found;
}

ServerListWSC Servers(Session& session, const std::string& account) {
    const std::vector<Player*> players = session.server.GetPlayers();
    ServerListWSC list{.sectionList = {{.sectionId = 1, .name = "老山谷", .state = 1},
                                       {.sectionId = 2, .name = "新山坡", .state = 2}}};
    for (const GameServer& s : session.server.Get<LoginData>().servers) {
        Player* const role = FindRole(players, RoleAccount(account, s.id));
        if (s.state == GameServer::FORMER && !role) continue;
        ServerItem item{.srvId = s.id,
                        .srvName = s.name,
                        .srvUrl = session.Url("/"),
                        .section = s.section,
                        .recommend = s.recommend,
                        .state = std::max(s.state, GameServer::NORMAL),
                        .maintainText = s.maintainText};
        if (role) item.playerInfo = role->Summary();
        list.srvList.push_back(item);
    }
    std::erase_if(list.sectionList, [&](const ServerSection& section) {
        return !FindRow(list.srvList, &ServerItem::section, section.sectionId);  // empty
    });
    return list;
}

// Only clients on this machine may connect without encryption.
constexpr const char* LOCALHOST = "127.0.0.1";
bool IsFromHere(const Session& session) { return session.Url("").starts_with("http://"); }

// Account ids must not be guessable: a client that sends one gets the list of the account's avatars.
constexpr int64_t MIN_ACCOUNT_ID = int64_t(1) << 40;  // smaller ids come from NewId, which counts up
int64_t GetAccountId(Player& player) {
    while (player.accountId < MIN_ACCOUNT_ID) player.accountId = std::stoll(NewSecret().substr(0, 15), nullptr, 16);
    return player.accountId;
}

// LoginData only holds accounts with a password or an avatar. The secret of a guest without an avatar is kept here
// and not saved, so that short visits leave nothing behind.
struct GuestSecret {
    std::string secret;
};
std::string GetSecret(Server& server, const std::string& account) {
    const LoginData& logins = server.Get<LoginData>();
    const auto known = logins.passwords.find(account);
    return known == logins.passwords.end() ? server.GetPlayer(account).Get<GuestSecret>().secret : known->second;
}
void KeepSecret(Server& server, const std::string& account) {
    const std::string secret = server.GetPlayer(account).Get<GuestSecret>().secret;
    if (!secret.empty()) server.Edit<LoginData>().passwords.try_emplace(account, secret);
}
void StoreLogin(Session& session) {
    const std::string &role = session.player.account, account = GetOwner(role);
    LoginData& logins = session.server.Edit<LoginData>();
    logins.lastMachine[account] = session.GetMachine();
    logins.readNews[account] = logins.newsNumber;
    logins.lastServer[account] = role == account ? GameServer::FIRST : std::stoi(role.substr(account.size() + 1));
    KeepSecret(session.server, account);
}

// Logs the client in to the account. The login code lets it enter a game server, once it has chosen one.
void Admit(Session& session, const std::string& account, bool isNew) {
    LoginData& logins = session.server.Edit<LoginData>();
    Player& player = session.server.GetPlayer(account);
    const ServerListWSC servers = Servers(session, account);
    const auto last = logins.lastServer.find(account);
    const bool hasFigure = std::ranges::any_of(servers.srvList, [](const auto& s) { return bool(s.playerInfo); });
    if (hasFigure) KeepSecret(session.server, account);
    if (hasFigure || logins.passwords.contains(account)) logins.lastMachine[account] = session.GetMachine();
    std::string notice;
    if (!logins.invitation.empty() && IsFromHere(session))
        notice = "朋友在同一个网里，这样进来（终端里也有，可以复制）：\n" + logins.invitation;
    if (hasFigure && std::exchange(logins.readNews[account], logins.newsNumber) != logins.newsNumber)
        notice += (notice.empty() ? "" : "\n") + logins.news;
    session.Push(LoginWSC{.accountId = GetAccountId(player),
                          .code = session.server.MakeLoginCode(player),
                          .prevSrvId = last == logins.lastServer.end() ? 0 : last->second,
                          .srvList = servers.srvList,
                          .sectionList = servers.sectionList,
                          .notice = notice,
                          .accountName = account,
                          .shieldSys = logins.closedFunctions,
                          .allServerChatAdress = session.Url("/chat"),
                          .isOldAccount = !isNew,
                          .isAuthentication = !logins.wantsRealNames});
}

// Hashing is slow, so other requests are served meanwhile. They may change accounts.
std::string Hash(Session& session, const std::string& password) {
    std::string hash;
    RunUnlocked(session, [&] { hash = HashPassword(password); });
    return hash;
}
bool Fits(Session& session, const std::string& password, const std::string hash) {
    bool fits = false;
    RunUnlocked(session, [&] { fits = IsPassword(password, hash); });
    return fits;
}

// Wrong passwords in a row since the server started. Those from the machine that last logged in to the account are
// counted separately: guesses from elsewhere must not lock the owner out.
struct Guesses {
    struct Of {
        int count = 0;
        int64_t until = 0;  // seconds; attempts are refused until then
    };
    std::map<std::string, Of> atHome, elsewhere;  // by account
    std::map<std::string, Of>& From(bool isHome) { return isHome ? atHome : elsewhere; }
};

void LogIn(Session& session, const std::string& account, const std::string& password) {
    constexpr int FREE_ATTEMPTS = 5, FIRST_PAUSE = 10, DOUBLINGS = 5;  // FIRST_PAUSE in seconds
    const LoginData& logins = session.server.Get<LoginData>();
    const auto found = logins.passwords.find(account);
    if (found == logins.passwords.end()) return session.Error("账号或密码不对。");
    const auto home = logins.lastMachine.find(account);
    const bool isHome = home != logins.lastMachine.end() && home->second == session.GetMachine();
    Guesses::Of& guesses = session.server.Edit<Guesses>().From(isHome)[account];
    const int64_t left = guesses.until - Days::Now();
    if (left > 0 && left <= FIRST_PAUSE << DOUBLINGS)  // more is left only if the clock was set back
        return session.Error("密码错了太多次，歇" + std::to_string(left) + "秒再试。");
    // Counted before it is checked, because other attempts may run at the same time.
    const int count = ++guesses.count;
    if (count >= FREE_ATTEMPTS)
        guesses.until = Days::Now() + (FIRST_PAUSE << std::min(count - FREE_ATTEMPTS, DOUBLINGS));
    if (!Fits(session, password, found->second)) {
        if (count >= FREE_ATTEMPTS) Log::Warning(account + ": " + std::to_string(count) + " wrong passwords in a row");
        return session.Error("账号或密码不对。");
    }
    session.server.Edit<Guesses>().From(isHome).erase(account);
    Admit(session, account, false);
}

// New accounts since the server started, by the machine that they come from. Their number is limited because each
// account slows down all requests a little. A limit for all machines together would let a stranger lock out new
// players.
struct NewAccounts {
    std::map<std::string, std::set<std::string>> accounts;  // by machine
};
bool HasRoom(Session& session, const std::string& account) {
    constexpr size_t MAX_ACCOUNTS_PER_MACHINE = 100;
    if (IsFromHere(session)) return true;
    auto& own = session.server.Edit<NewAccounts>().accounts[session.GetMachine()];
    if (own.size() < MAX_ACCOUNTS_PER_MACHINE) own.insert(account);
    if (own.contains(account)) return true;
    session.Error("从这台机器来的账号够多了，用以前的吧。");
    return false;
}

// Quick play identifies players by their device's name and a secret that the device has generated. Older players, and
// devices that can't store a secret, have none; the first secret that arrives for such an account becomes its secret.
// The client that has started this server doesn't send one.
void AdmitGuest(Session& session, std::string device, const std::string& secret) {
    constexpr size_t MAX_LENGTH = 64;
    // Older versions gave this name to all devices. Only clients on this machine may still use it.
    constexpr const char* SHARED = "guest:abc...";
    std::ranges::replace(device, ':', '-');  // other clients send the device's MAC address
    if (device.empty() || !IsSeen(device) || device.size() > MAX_LENGTH || secret.size() > MAX_LENGTH ||
        device.find('@') != device.npos)  // would address another player's avatar
        return session.Error("这台设备的名字不对。");
    LoginData& logins = session.server.Edit<LoginData>();
    std::string account = "guest:" + device;
    Server& server = session.server;
    if (logins.sharedGuest.empty() && IsFromHere(session) && FindRole(server.GetPlayers(), SHARED) &&
        !FindRole(server.GetPlayers(), account))
        logins.sharedGuest = account;
    if (logins.sharedGuest == account) account = SHARED;
    if (!FindRole(server.GetPlayers(), account) && !HasRoom(session, account)) return;
    const std::string known = GetSecret(server, account);
    const auto last = logins.lastMachine.find(account);
    const bool isOfHere = account == SHARED || (last != logins.lastMachine.end() && last->second == LOCALHOST);
    // Clients on this machine get in without the secret: its user owns the saved game, and may have lost the keyring.
    // All others need the secret. As long as an account of this machine has none, they can't claim it: other users of
    // the machine connect like remote clients, and can find out the device's name.
    if (!IsFromHere(session) && (known.empty() ? isOfHere : !Fits(session, secret, known)))
        return session.Error("这台设备的钥匙对不上。先打开它的钥匙串，再试一次。");
    if (known.empty() && (!secret.empty() || IsFromHere(session))) {
        // A random one keeps others from claiming the account.
        const std::string hash = Hash(session, secret.empty() ? NewSecret() : secret);
        if (!GetSecret(server, account).empty()) return AdmitGuest(session, device, secret);  // another request set one
        server.GetPlayer(account).Get<GuestSecret>().secret = hash;
    }
    Admit(session, account, false);
}

bool Register(Session& session, const std::string& account, const std::string& password) {
    const auto refuse = [&](const char* why) {
        session.Error(why);
        return false;
    };
    if (account.empty() || password.empty()) return refuse("账号和密码都要填。");
    if (!IsSeen(account) || account.find_first_of(":@") != account.npos)
        return refuse("账号里不能有冒号、小老鼠和看不见的字。");  // these mark guests and other servers
    if (Utf::Length(account) > Limits::ACCOUNT || Utf::Length(password) > Limits::PASSWORD)
        return refuse("账号或密码太长了。");
    if (!HasRoom(session, account)) return false;
    const std::string hash = Hash(session, password);
    const bool isNew = session.server.Edit<LoginData>().passwords.try_emplace(account, hash).second;
    return isNew || refuse("这个账号已经有人用了。");
}

// ---- Versions

std::string CompareVersions(const std::string& other) {
    return "两边的游戏不是同一版，进不了同一个山谷。\n这里是 " + GetGameVersion() + "，\n你的是 " + other +
           "。\n都更新到最新的，再来敲门。";
}
// Logins state the client's version. Quick play doesn't: there only the client compares versions, see SendVersion.
bool IsOurVersion(Session& session, const std::string& version) {
    if (version == GetGameVersion()) return true;
    session.Error(CompareVersions(version));
    return false;
}
// A client of another version shows the notice and doesn't log in.
void SendVersion(Session& session, const VersionWCS& request) {
    session.Reply(
        VersionWSC{.ver = VersionItem{.version = GetGameVersion(), .notice = CompareVersions(request.version)}});
}

// ---- Requests

void HandleLogin(Session& session, const LoginWCS& request) {
    if (request.rapid) return AdmitGuest(session, request.account, request.password);
    if (IsOurVersion(session, request.version)) LogIn(session, request.account, request.password);
}
// Whether the client repeats its registration because the reply was lost.
bool HasJustRegistered(Session& session, const std::string& account, const std::string& password) {
    const LoginData& logins = session.server.Get<LoginData>();
    const auto known = logins.passwords.find(account);
    const auto machine = logins.lastMachine.find(account);
    return known != logins.passwords.end() && !logins.lastServer.contains(account) &&
           machine != logins.lastMachine.end() && machine->second == session.GetMachine() &&
           Fits(session, password, known->second);
}
void MakeAccount(Session& session, const RegisterCS& request) {
    if (!IsOurVersion(session, request.version)) return;
    if (!HasJustRegistered(session, request.account, request.password) &&
        !Register(session, request.account, request.password))
        return;
    session.Reply();
    Admit(session, request.account, true);
}
void MakeAnyAccount(Session& session, const AutoRegisterWCS& request) {
    if (!IsOurVersion(session, request.version)) return;
    const AutoRegisterWSC made{.account = "ling" + std::to_string(session.server.NewId()),
                               .password = NewSecret().substr(0, 8)};
    if (Register(session, made.account, made.password)) session.Reply(made);
}
void BindAccount(Session& session, const BindAccountCS&) {
    session.Error("这里没有可以绑定的平台账号。");  // no platform here could confirm it
}
void ListServers(Session& session, const ServerListWCS& request) {
    std::string account;
    for (const Player* player : session.server.GetPlayers()) {
        const std::string owner = GetOwner(player->account);
        if (session.server.GetPlayer(owner).accountId == request.accountId && request.accountId >= MIN_ACCOUNT_ID)
            account = owner;
    }
    session.Reply(Servers(session, account));
}
void TakeRealName(Session& session, const RealNameAuthenticationWCS& request) {
    const bool named = !request.realName.empty() && request.idnumber.size() == 18;
    session.Reply(RealNameAuthenticationWSC{.code = named, .message = named ? "登记好了。" : "姓名或证件号不对。"});
}
void Enter(Session& session, const LoginCS& request) {
    constexpr int LOGGED_OUT = -1000;  // sends the client back to the login
    const Player* account = session.server.FindLoginCode(request.account);
    if (!account) return session.Error("登录已经过期，请重新登录。", LOGGED_OUT);
    Player& player = session.server.GetPlayer(RoleAccount(account->account, request.srvId));
    const bool isNew = player.info.id == 0;
    LoginData& logins = session.server.Edit<LoginData>();
    if (request.srvId) {
        const GameServer* server = FindRow(logins.servers, &GameServer::id, int(request.srvId));
        if (!server || (server->state == GameServer::FORMER && isNew))
            return session.Error("谷里没有这个地方。", LOGGED_OUT);
        if (server->state == GameServer::MAINTAINING) return session.Error(server->maintainText);
        if (server->state == GameServer::FULL && isNew) return session.Error("这里一张凳子都不剩了，换一边吧。");
    }
    if (!isNew || logins.passwords.contains(account->account)) logins.lastServer[account->account] = request.srvId;
    session.LogIn(player, isNew ? 1 : 0);  // 1: the player still has to choose a look and a name
    if (!isNew) session.Push(player.DescribeToOwner());
}
void CreatePlayer(Session& session, const CreatePlayerCS& request) {
    const std::string name = request.name;
    Player& player = session.player;
    if (player.info.id && player.Get<World>().area) return session.Reply(player.DescribeToOwner());  // already playing
    if (!IsName(name)) return session.Error("这个名字不行，换一个吧。");
    if (IsTaken(session, name)) return session.Error("已经有人叫" + name + "了。");
    // Other players' clients load this model, so it has to be one of those on offer.
    if (!FindRow(GetTable<XwLocalSceneInfo>("scene").m_CreateRoleList, &XwLocalCreateRole::m_skinResource,
                 request.modelName))
        return session.Error("这个人不在这儿，换一个吧。");
    if (player.info.id) {  // the first reply was lost, and the player may have chosen anew
        OnRename(session.server, player.info.name, name);
        player.info.name = name;
        player.info.iconId = player.model = request.modelName;
    } else {
        session.server.CreateAvatar(player, name, request.modelName);
        StoreLogin(session);
    }
    session.Reply(player.DescribeToOwner());
}

}  // namespace

SERVER_HANDLERS(login) {
    router.OnOpen(&HandleLogin);
    router.OnOpen(&MakeAccount);
    router.OnOpen(&MakeAnyAccount);
    router.OnOpen(&BindAccount);
    router.OnOpen(&ListServers);
    router.OnOpen(&SendVersion);
    router.OnOpen<VersionSmallWCS>([](Session& session, const VersionSmallWCS&) { session.Reply(VersionSmallWSC{}); });
    router.OnOpen<CheckShieldSysWCS>([](Session& session, const CheckShieldSysWCS&) {
        session.Reply(CheckShieldSysWSC{.shieldSys = session.server.Get<LoginData>().closedFunctions});
    });
    router.OnOpen<RegisterDeviceWCS>(
        [](Session& session, const RegisterDeviceWCS&) { session.Reply(RegisterDeviceWSC{.state = 1}); });
    router.OnOpen(&TakeRealName);

    router.OnOpen(&Enter);
    router.On(&CreatePlayer);
}
