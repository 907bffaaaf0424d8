// From the start to the door of the world: the ways that go wrong. The good one is the tour's.
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "Device.h"
#include "Digest.h"
#include "Files.h"
#include "FriendsServer.h"
#include "Game.h"
#include "Keys.h"
#include "KitInput.h"
#include "LoginData.h"
#include "LoginExt.h"
#include "MakeZip.h"
#include "Messenger.h"
#include "Named.h"
#include "Passwords.h"
#include "ProtocolId.h"
#include "ResourceMgr.h"
#include "Scenes.h"
#include "Scramble.h"
#include "Secrets.h"
#include "Settings.h"
#include "Template.h"
#include "TestLog.h"
#include "Texts.h"
#include "Touch.h"
#include "UICreateRolePanel.h"
#include "World.h"
#include "XwFileUtils.h"
#include "XwHandBookPanel.h"
#include "XwLoginWindow.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwUserAccount.h"
#include "friends.h"
#include "game_session.h"

namespace {

constexpr const char* PASSWORD = "q7-harvest";

void Register(Driver& game, const std::string& password) {
    game.Type("RegisterPanel/UserName", "mai");
    game.Type("RegisterPanel/Password", password);
    game.Type("RegisterPanel/ConfirmPw", password);
    game.TapAt("RegisterPanel/*/ConfirmBtn");
}

void Agree(Driver& game) {
    for (int page = 0; page < 2; ++page) {
        game.TapAt("Agree");
        game.TapText("PRIVACY_AGREE");
    }
}

// Somebody who has just registered, in front of the start button.
struct NewPlayer : Game {
    NewPlayer() : Game(AT_THE_START) {
        server.Get<LoginData>().readNews["mai"] = 1;
        TapText("LOGIN_TO_REGISTER");
        Register(*this, PASSWORD);
        Agree(*this);
    }
    bool HasArrived() { return Visible("OpenAnimation"); }  // which a new account sees first
};

bool AnyFileHas(const std::string& folder, const std::string& secret) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        std::ifstream in(file.path(), std::ios::binary);
        const std::string bytes{std::istreambuf_iterator<char>(in), {}};
        if (bytes.find(secret) != bytes.npos) return true;
    }
    return false;
}

}  // namespace

TEST("The account is remembered, its password in no file and in no log") {
    TestLog log;
    NewPlayer game;
    game.StartAgain();
    CHECK_EQ(game.Find("LoginPanel/UserName")[0]->Get<KitInput>()->GetText(), "mai");
    CHECK_EQ(game.Find("LoginPanel/Password")[0]->Get<KitInput>()->GetText(), PASSWORD);
    CHECK(!game.Shows(PASSWORD) && !AnyFileHas(Files::GetWritableRoot(), PASSWORD));
    CHECK(game.server.Get<LoginData>().passwords["mai"].find(PASSWORD) == std::string::npos);
    for (const std::string& line : log.Take()) CHECK(line.find(PASSWORD) == line.npos, line);
    game.TapAt("LoginPanel/Password");
    KitInput::TypeText(PASSWORD);  // anew, not among the dots
    game.TapText("LOGIN_ENTER");
    game.TapText("START_GAME");
    CHECK(game.HasArrived());
}

TEST("What is typed while the login is under way is no part of the password that is remembered") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", PASSWORD);
    game.server.Next(Server::HANGING, ProtocolId::E_LOGIN_LOGIN_SERVER_10002);
    Keys::Press("Enter");
    game.Frames(3);
    KitInput::TypeText("x");
    game.server.Release();
    game.Settle();
    CHECK_EQ(XwUserAccount::GetPassword(), PASSWORD);
}

TEST("Whoever presses Enter twice after his password reads that it is wrong, and then writes it anew at once") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", "q7-harvets");
    const auto press = [&](int times) {
        for (int i = 0; i < times; ++i) Keys::Press("Enter"), game.Wait(0.2f);
        game.Wait(1);
    };
    press(2);
    game.See("账号或密码不对。");
    KitInput::TypeText("  ");  // with which one closes others
    press(2);
    CHECK_EQ(game.server.Count(ProtocolId::E_LOGIN_LOGIN_SERVER_10002), 1);
    KitInput::TypeText(PASSWORD);
    press(1);
    CHECK(game.Visible("AgreeBtn"));
}

TEST("Whoever notices himself that he has mistyped his password may write on while he is told so") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", "q7-harvets");
    game.server.Next(Server::HANGING, ProtocolId::E_LOGIN_LOGIN_SERVER_10002);
    Keys::Press("Enter"), game.Frames(3);
    Keys::Press("All"), KitInput::TypeText("q7");
    game.server.Release();
    game.Wait(1), game.See("账号或密码不对。");
    KitInput::TypeText("-har");
    Keys::Press("Enter"), game.Wait(1);
    KitInput::TypeText("vest");
    Keys::Press("Enter"), game.Settle();
    CHECK(game.Visible("AgreeBtn"));
}

TEST("Whoever registers writes anew what was wrong, without touching its line") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["du"] = HashPassword(PASSWORD);
    game.TapText("LOGIN_TO_REGISTER");
    const auto write = [&](const std::vector<const char*>& lines) {
        for (size_t i = 0; i < lines.size(); ++i) {
            if (i) Keys::Press("Tab");
            KitInput::TypeText(lines[i]);
        }
        game.TapText("REGISTER_CONFIRM");
    };
    write({"du", "rye"});
    write({"rey"});          // which differ
    write({"oat", "oat "});  // the same again
    write({"rye", "rye"});   // somebody else's account
    write({"mai"});
    CHECK(game.Visible("AgreeBtn"));
    CHECK(IsPassword("rye", game.server.Get<LoginData>().passwords["mai"]));
}

TEST("Whoever registers again because no answer came has his account; with another password it is somebody else's") {
    Game game(Game::AT_THE_START);
    game.TapText("LOGIN_TO_REGISTER");
    CHECK(KitInput::GetFocused());  // he can type at once
    game.server.Next(Server::VANISHED, ProtocolId::E_REGISTER_ACCOUNT_10007);
    Register(game, PASSWORD);
    game.TapAt("OneButton");
    Register(game, "guessed");
    game.See("这个账号已经有人用了。");
    Register(game, PASSWORD);
    CHECK(game.Visible("AgreeBtn"));
}

TEST("An account made up by the server is remembered, a mere look around isn't") {
    constexpr int LOGGED_OUT = -1000;
    Game game(Game::AT_THE_START);
    game.TapText("LOGIN_QUICK_PLAY");
    CHECK(game.Visible("AgreeBtn") && XwUserAccount::GetAccountId().empty());
    game.StartAgain();
    game.server.NextError("先歇一会儿。", ProtocolId::E_LOGIN_LOGIN_SERVER_10002, LOGGED_OUT);
    game.TapText("LOGIN_QUICK_REGISTER");
    game.Wait(1);
    CHECK(game.Visible("LoginPanel") && !game.Shows("先歇一会儿。"));  // the way begins anew
    const auto typed = [&](const char* field) { return game.Find(field)[0]->Get<KitInput>()->GetText(); };
    game.See(Text("QUICK_REG_MADE", typed("LoginPanel/UserName"), typed("LoginPanel/Password")));
    game.TapAt("OneButton");
    game.TapText("LOGIN_ENTER");
    CHECK(game.Visible("AgreeBtn"));
    const std::string account = XwUserAccount::GetAccountId();
    CHECK(account.starts_with("ling") && !XwUserAccount::GetPassword().empty());
    game.StartAgain();
    game.TapText("LOGIN_QUICK_REGISTER");  // it would take its place
    CHECK(game.Shows(Text("QUICK_REG_AGAIN_ASK", account)));
    CHECK_EQ(XwUserAccount::GetAccountId(), account);
    Secrets::Set("UserAccountPw", "");  // as on a machine without a keyring
    game.StartAgain();
    KitInput::TypeText("rye");
    CHECK_EQ(typed("LoginPanel/Password"), "rye");
}

TEST("Whoever has an account on a friend's server finds his own at home, and that one there") {
    NewPlayer game;
    Server friends({.isOpen = true});
    std::string home = game.server.Url(""), away = "localhost:" + std::to_string(friends.GetPort());
    const auto start = [&](std::string& address) {
        CHECK(MeetServer(address));
        XwPlatformDataMgr::m_platformInfo.m_domain = address;
        game.StartAgain();
        return game.Find("LoginPanel/Password")[0]->Get<KitInput>()->GetText();
    };
    CHECK_EQ(start(away), "");  // the own one is none of her business
    game.TapText("LOGIN_TO_REGISTER");
    Register(game, "guest-of-hers");
    CHECK(game.Visible("AgreeBtn"));
    for (const auto& [address, password] : {std::pair(&home, PASSWORD), {&away, "guest-of-hers"}}) {
        CHECK_EQ(start(*address), password);
        game.TapText("LOGIN_ENTER");
        CHECK(!game.Visible("LoginPanel"), *address);
    }
}

TEST("What bars the way is told, and the player stays where he can go on") {
    const struct {
        const char* name;
        std::function<void(Game&)> before;
        std::string told;
    } cases[] = {
        {"the login server is gone", [](Game& game) { game.server.Stop(); }, Text("NETWORK_CONNECT_FAILED")},
        {"the game is too old",
         [](Game& game) {
             game.server.NextReply(VersionWSC{.ver = VersionItem{.version = "5", .notice = "新版在门口。"}}, 16001);
         },
         "新版在门口。"},
        {"the session is refused",
         [](Game& game) { game.server.NextError("钥匙过期了。", ProtocolId::E_LOGIN_GAME_SERVER_1001); },
         "钥匙过期了。"},
    };
    for (const auto& c : cases) {
        TestLog log;
        NewPlayer game;
        c.before(game);
        game.TapText("START_GAME");
        CHECK(game.Shows(c.told), c.name);
        CHECK(!game.HasArrived() && Scenes::GetActiveName() == "LoginWindow", c.name);
        game.TapAt("OneButton");
        CHECK(game.Visible("StartGameBtn"), c.name);
    }
}

TEST("Whoever comes back gets in by pressing on, though the answers on his way were lost or garbled") {
    for (const Server::Fault fault : {Server::REFUSED, Server::CUT_OFF, Server::WRONG_KEY}) {
        TestLog log;
        Game game;
        game.server.Get<LoginData>().passwords["player"] = HashPassword(PASSWORD);
        game.server.Get<LoginData>().readNews["player"] = 1;
        game.server.player.Get<World>().isAway = false;
        game.StartAgain();
        game.Type("LoginPanel/UserName", "player");
        game.Type("LoginPanel/Password", PASSWORD);
        game.TapText("LOGIN_ENTER");
        Agree(game);
        game.server.Next(fault, ProtocolId::E_LOGIN_GAME_SERVER_1001);
        game.server.Next(fault, ProtocolId::E_READ_PLAYER_ALL_DATA_1005);
        for (int presses = 0; presses < 30 && !XwMainPlayerController::m_self; ++presses)
            Keys::Press("Enter"), game.Wait(1), game.Settle();
        CHECK(XwMainPlayerController::m_self, int(fault));
    }
}

TEST("Resources come whole or not at all, and what has come is kept") {
    constexpr rlim_t SMALL = 1 << 20;
    const std::string big(3 << 20, 'x');
    const auto good = [&] { return ZipBytes({{"News/", ""}, {"News/a", "new"}}); };
    const struct {
        const char* name;
        std::function<void(Game&)> before;
        const char *told, *button;
        std::function<void(Game&)> then;
    } cases[] = {
        {"cut off",
         [&](Game& game) { game.server.Offer(7, good()), game.server.Next(Server::VANISHED, Server::PACKAGE); },
         "UPDATE_RES_RETRY_ASK", "RETRY", [](Game&) {}},
        {"damaged", [&](Game& game) { game.server.Offer(7, good().substr(9)); }, "UNZIP_FETCH_AGAIN", "RETRY_UPDATE",
         [&](Game& game) { game.server.Offer(7, good()); }},
        {"leads out of its folder",
         [](Game& game) {
             game.server.Offer(7, ZipBytes({{"../secret", "outside"}}));
         },
         "UNZIP_FETCH_AGAIN", "RETRY_UPDATE", [&](Game& game) { game.server.Offer(7, good()); }},
        {"the disk is full",
         [&](Game& game) {
             game.server.Offer(7, ZipBytes({{"News/b", big}, {"News/a", "new"}}));
         },
         "NO_ROOM_ON_DISK", "RETRY_UPDATE", [](Game&) {}},
    };
    for (const auto& c : cases) {
        TestLog log;
        NewPlayer game;
        c.before(game);
        rlimit room, before;
        getrlimit(RLIMIT_FSIZE, &before);
        room = before;
        room.rlim_cur = SMALL;
        const auto handler = std::signal(SIGXFSZ, SIG_IGN);
        setrlimit(RLIMIT_FSIZE, &room);
        game.TapText("START_GAME");
        game.WaitFor(Text(c.told));
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, handler);
        CHECK_EQ(Settings::GetInt("ResVersion"), 0, c.name);
        CHECK(!std::filesystem::exists(Files::GetWritableRoot() + "/../secret"));
        c.then(game);
        game.TapText(c.button);
        CHECK(game.Until([&] { return game.HasArrived(); }), c.name);
        CHECK_EQ(Settings::GetInt("ResVersion"), 7, c.name);
        CHECK_EQ(Files::Read("/News/a").value_or("none"), "new", c.name);
        CHECK(!Files::Exists("/res_7.zip") && !Files::Exists("/res_7.zip.tmp"), c.name);
    }
}

TEST("Whoever only looks around at a friend's tells nobody there how to come in as him at home") {
    Game game(Game::AT_THE_START);
    Server friends({.isOpen = true});
    game.TapText("LOGIN_QUICK_PLAY");
    std::set<std::string> names{game.server.Last<LoginWCS>().account};
    CHECK(names.contains(Settings::GetText("Device")));  // his figure finds him also on the next machine
    for (int visit = 0; visit < 2; ++visit) {
        std::string away = "localhost:" + std::to_string(friends.GetPort());
        CHECK(MeetServer(away));
        XwPlatformDataMgr::m_platformInfo.m_domain = away;
        game.StartAgain();
        game.TapText("LOGIN_QUICK_PLAY");
        names.insert(friends.Last<LoginWCS>().account);
    }
    CHECK_EQ(names.size(), 2u);  // there he is the same each time
}

TEST("Whose device a friend has always known by its own name finds his figure at her new address, too") {
    Game game;
    Server friends({.isOpen = true});
    const std::string port = ":" + std::to_string(friends.GetPort());
    std::string before = "localhost" + port, now = "127.0.0.1" + port;
    CHECK(MeetServer(before));
    Settings::Delete("Device" + XwUserAccount::friendsServer);  // as when all had the same
    for (std::string* address : {&now, &before}) {
        CHECK(MeetServer(*address));
        CHECK_EQ(XwUserAccount::GetDevice(), Device::UniqueId());
    }
}

TEST("What a friend's server would install stays out, for it would change the own game") {
    NewPlayer game;
    XwUserAccount::friendsServer = " hers";
    game.server.Offer(7, ZipBytes({{"XwPlatform.xml", "domain = http://hers"}}));
    game.TapText("START_GAME");
    CHECK(game.Until([&] { return game.HasArrived(); }));
    CHECK(!Files::Exists("/XwPlatform.xml"));
}

TEST("A friend's server that calls its guest by ever new numbers doesn't fill the settings of the own game") {
    Game game;
    XwUserAccount::friendsServer = " hers";
    const auto read = [] { return Files::Read("/settings.json").value_or("").size(); };
    std::vector<size_t> sizes;
    for (int id = 1001; id < 1005; ++id) {
        XwPlayer::Instance->SetPlayerData({.id = id});
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL,
                             RspMsgCntx{FriendPush::MESSAGE, 0, rec::Encode(FriendPush{.pushState = 1})});
        sizes.push_back(read());
    }
    CHECK_EQ(sizes.back(), sizes.front());
}

TEST("Whoever has another version of the game is told both, and enters nowhere") {
    NewPlayer game;
    const std::string own = XwPlatformDataMgr::GetGameVersion();
    XwPlatformDataMgr::m_platformInfo.m_gameVersion = "4.5.2-older";
    game.TapText("START_GAME");
    const std::string told = game.Text("ContentScroll/*");
    CHECK(!own.empty() && told.find(own) != told.npos && told.find("4.5.2-older") != told.npos, told);
    CHECK_EQ(game.server.Count(ProtocolId::E_LOGIN_GAME_SERVER_1001), 0);
}

TEST("Two quick taps on the way past the opening leave the meeting after it; a later one skips that, too") {
    NewPlayer game;
    game.TapText("START_GAME");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_2"));
    game.TapText("LOGIN_SKIP");
    const Vec2 same = Touch::GetPosition();
    Touch::Down(same), Touch::Up(same);
    game.Wait(1);
    game.SeeText("LOGIN_DIALOG_SECOND_1");
    game.TapText("LOGIN_SKIP");
    CHECK(!game.ShowsText("LOGIN_DIALOG_SECOND_1"));
}

TEST("Enter leads through the opening line by line, and Escape past it") {
    NewPlayer game;
    game.TapText("START_GAME");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_2"));
    Keys::Press("Enter"), game.Wait(1);
    game.SeeText("LOGIN_DIALOG_FIRST_2");
    Keys::Press("Escape"), game.Wait(1);
    game.SeeText("LOGIN_DIALOG_SECOND_1");
    Keys::Press("Enter"), game.Wait(0.6f);  // by itself it would take longer
    game.SeeText("LOGIN_DIALOG_SECOND_2");
}

TEST("The first start of a version on a phone unpacks the application's resources") {
    constexpr const char* PLACE = "/application.zip";
    struct Phone {
        Phone() { Device::SetKind(Device::Kind::Android); }
        ~Phone() { Device::SetKind(Device::Kind::Desktop); }
    } phone;
    TestLog log;
    Game game(Game::AT_THE_START);  // there is no archive yet
    game.WaitFor(Text("UNPACK_FAILED"));
    CHECK(!game.Visible("LoginPanel"));

    std::string inner = ZipBytes({{"Xml/", ""}, {"Xml/RC2/", ""}, {"Xml/RC2/new.txt", "unpacked"}});
    Scramble(inner, Digest::Md5(XwPlatformDataMgr::m_platformInfo.m_innerResEncryptKey));
    MakeZip(PLACE, {{"classes.dex", "code"}, {"assets/ARes/InnerRes.zip", inner}});
    game.TapText("RETRY");
    game.WaitFor(Text("LOGIN_ENTER"));
    CHECK_EQ(Files::Read("/Xml/RC2/new.txt").value_or("none"), "unpacked");
    CHECK_EQ(Settings::GetText("unzipInnerResVer"), XwPlatformDataMgr::GetGameVersion());
    game.StartAgain();
    CHECK(game.Visible("LoginPanel") && !game.Visible("UnzipPanel"));
}

TEST("A choice of server stays while lists come in; one that is closed bars the way") {
    const auto list = [](int state) {
        return ServerListWSC{
            .srvList = {{.srvId = 1, .srvName = "甲", .section = 1, .recommend = true, .state = 1},
                        {.srvId = 2, .srvName = "乙", .section = 1, .state = state, .maintainText = "在修"}}};
    };
    NewPlayer game;
    game.TapAt("ServerListBtn");
    game.Tap("云磨镇");
    CHECK_EQ(XwLoginWindow::serverName, "云磨镇");
    game.Wait(30);
    game.Settle();
    CHECK_EQ(XwLoginWindow::serverName, "云磨镇");
    CHECK(XwLoginWindow::GetSeverNameById(4) == "镜湖" && XwLoginWindow::GetSeverNameById(99).empty());

    const int64_t account = XwLoginWindow::accountId;
    game.StartAgain();
    LoginWSC reply{.accountId = account,
                   .code = "x",
                   .prevSrvId = 2,
                   .srvList = list(2).srvList,
                   .accountName = "mai",
                   .isAuthentication = true};
    game.server.NextReply(reply, ProtocolId::E_LOGIN_LOGIN_SERVER_10002);
    game.TapText("LOGIN_ENTER");
    CHECK_EQ(XwLoginWindow::serverName, "乙");
    game.TapText("START_GAME");
    CHECK(game.Shows("在修") && !game.HasArrived());
}

TEST("Who has roles on several servers is led to the one that he played last") {
    NewPlayer game;
    for (const char* role : {"mai", "mai@5"}) game.server.GiveRole(game.server.GetPlayer(role), role, "VN2_Hero_Mai");
    for (const char* server : {"云磨镇", "铃野"}) {
        game.TapAt("ServerListBtn");
        game.Tap(server);
        game.TapText("START_GAME");
        game.StartAgain();
        game.TapText("LOGIN_ENTER");
        CHECK_EQ(XwLoginWindow::serverName, server);
    }
    game.server.EndLoginCode(game.server.GetPlayer("mai"));
    game.TapText("START_GAME");  // which leads back to the account, and somebody else has his own
    game.TapAt("OneButton");
    game.server.Get<LoginData>().passwords["du"] = HashPassword(PASSWORD);
    game.server.Get<LoginData>().lastServer["du"] = 5;
    game.Type("LoginPanel/UserName", "du");
    game.TapText("LOGIN_ENTER");
    CHECK_EQ(XwLoginWindow::serverName, "云磨镇");
}

TEST("Each channel's login service gets its own form of the account") {
    const struct {
        const char *platform, *ext;
    } cases[] = {{"xiaomi", "pt=xiaomi&uid=000000&session=000000"},
                 {"4399-login", "pt=4399-login&subPt=Quarle&uid=000000&token=000000"},
                 {"youyaoqi", "pt=youyaoqi&account=mai&password=rye"},
                 {"moge", "pt=moge&username=000000&token=000000&sign=000000"},
                 {"pptv", ""},
                 {"Quarle", nullptr}};
    for (const auto& c : cases) {
        const auto ext = ChannelLoginExt(c.platform, "mai", "rye");
        CHECK_EQ(ext.value_or("none"), c.ext ? c.ext : "none", c.platform);
    }
    NewPlayer game;
    game.StartAgain();
    game.TapText("LOGIN_ENTER");
    const auto request = game.server.Last<LoginWCS>();
    CHECK_EQ(request.ext, std::string("pt=Quarle&account=mai&password=") + PASSWORD +
                              "&subPt=Quarle&uid=000000&token=000000&adult=-1");
}

TEST("A role needs a figure and a name of at most 16, where a Chinese character counts 2") {
    const struct {
        const char *name, *refusal;
    } cases[] = {{"", "ROLE_NAME_EMPTY"},
                 {"一二三四五六七八九", "NAME_TOO_LONG"},
                 {"abcdefghijklmnopq", "NAME_TOO_LONG"},
                 {"ab一二三四五六七", nullptr}};
    Game game;
    XwLoginWindow::ReadTables();
    Make("Windows/CreateRole");
    game.Wait(1);
    const auto isAsked = [&] { return game.server.Count(ProtocolId::E_CREATE_PLAYER_1002); };
    Keys::Press("Enter"), game.Settle();  // as through the talk before
    CHECK_EQ(isAsked(), 0);
    game.TapAt("RoleInfo_0/Btn");  // the first one is chosen by itself
    game.TapText("ROLE_CONFIRM");
    CHECK(game.ShowsText("Please_Select_Role"));
    game.TapAt("RoleInfo_2/Btn");
    for (const auto& c : cases) {
        game.Type("PlayerNameInput", c.name);
        c.refusal ? game.TapText("ROLE_CONFIRM") : Keys::Press("Enter");
        game.Settle();
        if (c.refusal) CHECK(game.ShowsText(c.refusal) && KitInput::GetFocused(), c.name);
        CHECK_EQ(isAsked(), c.refusal ? 0 : 1, c.name);
    }
    const auto role = game.server.Last<CreatePlayerCS>();
    CHECK(role.modelName == "VN2_Hero_He" && role.gender == 2);
    game.server.NextError("已经有人叫小禾了。", ProtocolId::E_CREATE_PLAYER_1002);
    game.TapText("ROLE_CONFIRM");
    game.See("已经有人叫小禾了。");
    KitInput::TypeText("mia");  // in its place
    Keys::Press("Enter"), game.Settle();
    CHECK_EQ(game.server.Last<CreatePlayerCS>().name, "mia");
}

TEST("Whoever sends his figure back when he is being let in comes in all the same") {
    for (const bool isLetIn : {false, true}) {
        Game game;
        XwLoginWindow::ReadTables();
        Make("Windows/CreateRole");
        game.Wait(1);
        UICreateRolePanel& panel = *UICreateRolePanel::v_Instance;
        if (isLetIn) panel.F_RoleWalkToStart({.sceneId = Named::FERRY});
        panel.OnClickSelectRole(0);
        if (!isLetIn) panel.F_RoleWalkToStart({.sceneId = Named::FERRY});
        game.Wait(9);
        CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, int(Named::FERRY), isLetIn);
    }
}

TEST("What has been downloaded may change a window; the game's own comes back with what is its own") {
    constexpr const char* WINDOW = "Windows/HandBookPanel";
    NewPlayer game;
    game.server.Offer(7, ZipBytes({{"Templates/Windows/HandBookPanel.xml", "<Label text=\"新书\"/>"}}));
    game.TapText("START_GAME");
    CHECK(game.Until([&] { return game.HasArrived(); }));
    Make(WINDOW);
    const bool isNew = game.Shows("新书");
    ResourceMgr::DeleteOutSideBundle();
    CHECK(isNew && Make(WINDOW)->Get<XwHandBookPanel>());
}
