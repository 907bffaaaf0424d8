// The login server: accounts, the list of servers, versions; and the way from there into the game.
#include "Clock.h"
#include "Passwords.h"
#include "Server.h"
#include "Table.h"
#include "game_session.h"
#include "login_server.h"

namespace {

struct Accounts {
    std::map<std::string, std::string> passwords;  // by account; see Passwords.h
    static constexpr const char* NAME = "accounts";
    template <class V>
    void Each(V& v) {
        v(passwords);
    }
};

// Functions that are switched off: species called by their rarity, followers that stay away.
const rec::List<int32_t> CLOSED = {16, 17};

ServerListWSC Servers(Session& session, const Player* player) {
    ServerItem game{
        .srvId = 1, .srvName = "铃野", .srvUrl = session.server.Url(), .section = 1, .recommend = true, .state = 1};
    if (player && player->info.id) game.playerInfo = player->Summary();
    return {.srvList = {game}, .sectionList = {{.sectionId = 1, .name = "山谷", .state = 1, .recommend = true}}};
}

// The code opens the game server, once the client has chosen one.
void Admit(Session& session, const std::string& account) {
    Player& player = session.server.GetPlayer(account);
    const ServerListWSC servers = Servers(session, &player);
    session.Push(ProtocolId::E_LOGIN_LOGIN_SERVER_10002, LoginWSC{.accountId = player.accountId,
                                                                  .code = session.server.MakeLoginCode(player),
                                                                  .prevSrvId = player.info.id ? 1 : 0,
                                                                  .srvList = servers.srvList,
                                                                  .sectionList = servers.sectionList,
                                                                  .accountName = account,
                                                                  .shieldSys = CLOSED,
                                                                  .allServerChatAdress = session.server.Url("/chat"),
                                                                  .isAuthentication = true});
}

bool Register(Session& session, const std::string& account, const std::string& password) {
    auto& passwords = session.server.Get<Accounts>().passwords;
    if (account.empty() || password.empty()) return session.Error("账号和密码都要填。"), false;
    if (account.find(':') != account.npos) return session.Error("账号里不能有冒号。"), false;  // those are guests
    if (account.size() > 64 || password.size() > 64) return session.Error("账号或密码太长了。"), false;
    if (passwords.contains(account)) return session.Error("这个账号已经有人用了。"), false;
    passwords[account] = HashPassword(password);
    return true;
}

}  // namespace

SERVER_ROWS(login) {
    table.OnOpen<LoginWCS>(ProtocolId::E_LOGIN_LOGIN_SERVER_10002, [](Session& session, const LoginWCS& request) {
        // Quick play knows the player by the device; such accounts have no password and can't be entered with one.
        if (request.rapid && !request.account.empty()) return Admit(session, "guest:" + request.account);
        const auto& passwords = session.server.Get<Accounts>().passwords;
        const auto found = passwords.find(request.account);
        if (found == passwords.end() || !IsPassword(request.password, found->second))
            return session.Error("账号或密码不对。");
        Admit(session, request.account);
    });
    table.OnOpen<RegisterCS>(ProtocolId::E_REGISTER_ACCOUNT_10007, [](Session& session, const RegisterCS& request) {
        if (!Register(session, request.account, request.password)) return;
        session.Reply();
        Admit(session, request.account);
    });
    table.OnOpen<AutoRegisterWCS>(ProtocolId::E_QUICK_REGISTER_10010, [](Session& session, const AutoRegisterWCS&) {
        const AutoRegisterWSC made{.account = "ling" + std::to_string(session.server.NewId()),
                                   .password = NewSecret().substr(0, 8)};
        if (Register(session, made.account, made.password)) session.Reply(made);
    });
    table.OnOpen<BindAccountCS>(ProtocolId::E_BIND_ACCOUNT_10111, [](Session& session, const BindAccountCS&) {
        session.Error("这里没有可以绑定的平台账号。");  // nobody here could vouch for it
    });
    table.OnOpen<ServerListWCS>(ProtocolId::E_GET_GAME_SERVER_LIST_10001, [](Session& session, const ServerListWCS&) {
        session.Reply(Servers(session, nullptr));
    });
    table.OnOpen<VersionWCS>(ProtocolId::E_CHECK_GAME_VERSION_16001,
                             [](Session& session, const VersionWCS&) { session.Reply(VersionWSC{}); });
    table.OnOpen<VersionSmallWCS>(ProtocolId::E_CHECK_EXTERNAL_VERSION_16002,
                                  [](Session& session, const VersionSmallWCS&) { session.Reply(VersionSmallWSC{}); });
    table.OnOpen<CheckShieldSysWCS>(
        ProtocolId::E_GET_SERVER_FUNC_SWITCH_10009,
        [](Session& session, const CheckShieldSysWCS&) { session.Reply(CheckShieldSysWSC{.shieldSys = CLOSED}); });
    table.OnOpen<RegisterDeviceWCS>(ProtocolId::E_DEVICE_ACTIVE_21000, [](Session& session, const RegisterDeviceWCS&) {
        session.Reply(RegisterDeviceWSC{.state = 1});
    });
    table.OnOpen<RealNameAuthenticationWCS>(
        ProtocolId::E_CERTIFICATION_11011, [](Session& session, const RealNameAuthenticationWCS& request) {
            const bool named = !request.realName.empty() && request.idnumber.size() == 18;
            session.Reply(
                RealNameAuthenticationWSC{.code = named, .message = named ? "登记好了。" : "姓名或证件号不对。"});
        });

    table.OnOpen<LoginCS>(ProtocolId::E_LOGIN_GAME_SERVER_1001, [](Session& session, const LoginCS& request) {
        Player* player = session.server.UseLoginCode(request.account);
        if (!player) return session.Error("登录已经过期，请重新登录。");
        const bool isNew = player->info.id == 0;
        session.LogIn(*player, isNew ? 1 : 0);  // 1 leads to the choice of a look and a name
        if (!isNew) session.Push(ProtocolId::E_CREATE_PLAYER_1002, player->Own());
    });
    table.On<CreatePlayerCS>(ProtocolId::E_CREATE_PLAYER_1002, [](Session& session, const CreatePlayerCS& request) {
        if (session.player.info.id) return session.Error("这个账号已经有角色了。");
        if (request.name.empty() || request.name.size() > 48) return session.Error("这个名字不行，换一个吧。");
        session.server.GiveRole(session.player, request.name, request.modelName);
        session.Reply(session.player.Own());
    });
}
