// The way from the start into the game, and what can go wrong there. The showcase's tour covers the normal case.
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "Device.h"
#include "Digest.h"
#include "Files.h"
#include "FriendsServer.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitInput.h"
#include "LoginData.h"
#include "LoginExt.h"
#include "LoginServer.h"
#include "MakeZip.h"
#include "Messenger.h"
#include "Passwords.h"
#include "ProtocolId.h"
#include "ResourceMgr.h"
#include "SampleServers.h"
#include "Scenes.h"
#include "Scramble.h"
#include "Secrets.h"
#include "Settings.h"
#include "Template.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Texts.h"
#include "Touch.h"
#include "UICreateRolePanel.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwConfig.h"
#include "XwFileUtils.h"
#include "XwGame.h"
#include "XwHandBookPanel.h"
#include "XwLoginWindow.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwUserAccount.h"
#include "benches.h"
#include "friends.h"
#include "game_session.h"
#include "login_server.h"
#include "mail.h"
#include "named_places.h"
#include "player_account.h"

namespace {

constexpr const char* PASSWORD = "q7-harvest";

void Register(Driver& game, const std::string& password, const std::string& account = "mai") {
    game.Type("RegisterPanel/UserName", account);
    game.Type("RegisterPanel/Password", password);
    game.Type("RegisterPanel/ConfirmPw", password);
    game.TapAt("RegisterPanel/*/ConfirmBtn");
}

template <class T>
void Receive(const T& record) {
    const RspMsgCntx reply{T::MESSAGE, 0, rec::Encode(record)};
    Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL, reply);
    Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, reply);
}

void Agree(Driver& game) {
    for (int page = 0; page < 2; ++page) {
        game.TapAt("Agree");
        game.TapText("PRIVACY_AGREE");
    }
}

// A player who has just registered, at the start button.
struct NewPlayer : Game {
    NewPlayer() : Game(AT_THE_START) {
        ListSampleServers(server);
        TapText("LOGIN_TO_REGISTER");
        Register(*this, PASSWORD);
        Agree(*this);
    }
    bool HasArrived() { return Visible("OpenAnimation"); }  // the opening, which new accounts see first
};

// A player who has started their own server with the game, at the title screen.
struct OwnServerGame : Game {
    OwnServerGame() : Game(AT_THE_START) {
        XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = true;
        StartAgain();
    }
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

TEST("The account is remembered, but its password appears in no file or log") {
    TestLog log;
    NewPlayer game;
    game.StartAgain();
    CHECK_EQ(game.Find("LoginPanel/UserName")[0]->Get<KitInput>()->GetText(), "mai");
    CHECK_EQ(game.Find("LoginPanel/Password")[0]->Get<KitInput>()->GetText(), PASSWORD);
    CHECK(!game.Shows(PASSWORD) && !AnyFileHas(Files::GetWritableRoot(), PASSWORD));
    CHECK(game.server.Get<LoginData>().passwords["mai"].find(PASSWORD) == std::string::npos);
    for (const std::string& line : log.Take()) CHECK(line.find(PASSWORD) == line.npos, line);
    game.TapAt("LoginPanel/Password");
    KitInput::TypeText(PASSWORD);  // replaces the remembered password instead of adding to it
    game.TapText("LOGIN_ENTER");
    game.TapText("START_GAME");
    CHECK(game.HasArrived());
}

TEST("Keys typed during the login request don't change the password that is remembered") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", PASSWORD);
    game.server.Next(TestServer::HANGING, LoginWCS::MESSAGE);
    Keys::Press("Enter");
    game.Frames(3);
    KitInput::TypeText("x");
    game.server.Release();
    game.Settle();
    CHECK_EQ(XwUserAccount::GetPassword(), PASSWORD);
}

TEST("After a wrong password, a double Enter doesn't skip the message, and typing replaces the password") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", "q7-harvets");
    const auto press = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Keys::Press("Enter");
            game.Wait(0.2f);
        }
        game.Wait(1);
    };
    press(2);
    game.ExpectShown("账号或密码不对。");
    KitInput::TypeText("  ");  // Space, which closes other messages
    press(2);
    CHECK_EQ(game.server.Count(LoginWCS::MESSAGE), 1);
    KitInput::TypeText(PASSWORD);
    press(1);
    CHECK(game.Visible("AgreeBtn"));
}

TEST("A player may go on correcting a mistyped password while the message about it appears") {
    Game game(Game::AT_THE_START);
    game.server.Get<LoginData>().passwords["mai"] = HashPassword(PASSWORD);
    game.Type("LoginPanel/UserName", "mai");
    game.Type("LoginPanel/Password", "q7-harvets");
    game.server.Next(TestServer::HANGING, LoginWCS::MESSAGE);
    Keys::Press("Enter");
    game.Frames(3);
    Keys::Press("All");
    KitInput::TypeText("q7");
    game.server.Release();
    game.Wait(1);
    game.ExpectShown("账号或密码不对。");
    KitInput::TypeText("-har");
    Keys::Press("Enter");
    game.Wait(1);
    KitInput::TypeText("vest");
    Keys::Press("Enter");
    game.Settle();
    CHECK(game.Visible("AgreeBtn"));
}

TEST("After a refused registration, typing replaces the field that was wrong") {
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
    write({"rey"});          // the two passwords differ
    write({"oat", "oat "});  // they differ again
    write({"rye", "rye"});   // but the account is taken
    write({"mai"});
    CHECK(game.Visible("AgreeBtn"));
    CHECK(IsPassword("rye", game.server.Get<LoginData>().passwords["mai"]));
}

TEST("Registering again after a lost reply succeeds, but only with the same password") {
    Game game(Game::AT_THE_START);
    game.TapText("LOGIN_TO_REGISTER");
    CHECK(KitInput::GetFocused());  // the player can type at once
    game.server.Next(TestServer::VANISHED, RegisterCS::MESSAGE);
    Register(game, PASSWORD);
    game.TapAt("OneButton");
    Register(game, "guessed");
    game.ExpectShown("这个账号已经有人用了。");
    Register(game, PASSWORD);
    CHECK(game.Visible("AgreeBtn"));
}

TEST("An account generated by the server is remembered, a guest login isn't") {
    constexpr int LOGGED_OUT = -1000;
    Game game(Game::AT_THE_START);
    game.TapText("LOGIN_QUICK_PLAY");
    CHECK(game.Visible("AgreeBtn") && XwUserAccount::GetAccountId().empty());
    game.StartAgain();
    game.server.NextError("先歇一会儿。", LoginWCS::MESSAGE, LOGGED_OUT);
    game.TapText("LOGIN_QUICK_REGISTER");
    game.Wait(1);
    CHECK(game.Visible("LoginPanel") && !game.Shows("先歇一会儿。"));  // the login starts over
    const auto typed = [&](const char* field) { return game.Find(field)[0]->Get<KitInput>()->GetText(); };
    game.ExpectShown(Text("QUICK_REG_MADE", typed("LoginPanel/UserName"), typed("LoginPanel/Password")));
    game.TapAt("OneButton");
    game.TapText("LOGIN_ENTER");
    CHECK(game.Visible("AgreeBtn"));
    const std::string account = XwUserAccount::GetAccountId();
    CHECK(account.starts_with("ling") && !XwUserAccount::GetPassword().empty());
    game.StartAgain();
    game.TapText("LOGIN_QUICK_REGISTER");  // this would replace the remembered account
    CHECK(game.Shows(Text("QUICK_REG_AGAIN_ASK", account)));
    CHECK_EQ(XwUserAccount::GetAccountId(), account);
    game.StartAgain();
    game.TapText("LOGIN_QUICK_PLAY");
    game.TapText("GUEST_USE_ACCOUNT");
    CHECK(!game.Visible("AgreeBtn"));  // the agreement is only for those who go on as a guest
    Secrets::KeepInMemory();           // forgets the password, like a machine without a keyring
    game.StartAgain();
    KitInput::TypeText("rye");
    CHECK_EQ(typed("LoginPanel/Password"), "rye");
}

TEST("A server may generate longer accounts and passwords than players can choose") {
    Game game(Game::AT_THE_START);
    const std::string account(32, 'n'), password(32, '7');
    game.server.NextReply(AutoRegisterWSC{.account = account, .password = password}, AutoRegisterWCS::MESSAGE);
    game.TapText("LOGIN_QUICK_REGISTER");
    const auto sent = game.server.Last<LoginWCS>();
    CHECK(sent.account == account && sent.password == password);
}

TEST("Accounts and passwords are remembered separately for the own server and a friend's server") {
    NewPlayer game;
    TestServer friends({.isOpen = true});
    std::string home = game.server.Url(""), away = "localhost:" + std::to_string(friends.GetPort());
    const auto start = [&](std::string& address) {
        CHECK(ConnectToFriend(address));
        XwPlatformDataMgr::m_platformInfo.m_domain = address;
        game.StartAgain();
        return game.Find("LoginPanel/Password")[0]->Get<KitInput>()->GetText();
    };
    CHECK_EQ(start(away), "");  // the password for the own server isn't offered here
    game.TapText("LOGIN_TO_REGISTER");
    Register(game, "guest-of-hers");
    CHECK(game.Visible("AgreeBtn"));
    for (const auto& [address, password] : {std::pair(&home, PASSWORD), {&away, "guest-of-hers"}}) {
        CHECK_EQ(start(*address), password);
        game.TapText("LOGIN_ENTER");
        CHECK(!game.Visible("LoginPanel"), *address);
    }
    start(away);
    friends.Stop();
    game.TapText("LOGIN_ENTER");
    game.ExpectTextShown("FRIENDS_SERVER_SILENT");
}

TEST("Each player on a machine returns with their own password, also after another one has played") {
    Game game(Game::AT_THE_START);
    for (const char* account : {"mai", "lan"}) {
        game.StartAgain();
        game.TapText("LOGIN_TO_REGISTER");
        Register(game, "rye-of-" + std::string(account), account);
        CHECK(game.Visible("AgreeBtn"));
    }
    for (const char* account : {"mai", "mai", "lan"}) {
        game.StartAgain();
        game.Type("LoginPanel/UserName", account);
        game.TapText("LOGIN_ENTER");
        CHECK(game.Visible("AgreeBtn") && LoginServer::accountName == account, account);
    }
    Secrets::KeepInMemory();
    Secrets::Set("UserAccountPw", "rye-of-lan");  // where older versions stored it
    game.StartAgain();
    game.TapText("LOGIN_ENTER");
    CHECK(game.Visible("AgreeBtn"));
    CHECK_EQ(Secrets::Get("UserAccountPw of lan"), "rye-of-lan");
}

TEST("With a server of their own, a new player starts the story with one button and nothing to read") {
    OwnServerGame game;
    for (const char* other : {"LoginPanel", "ServerListBtn", "AgeTipBtn", "PrivacyRow", "AgreeBtn", "CloseButton"})
        CHECK(!game.Visible(other), other);
    Keys::Press("Enter");
    game.Settle();
    CHECK(game.Visible("OpenAnimation"));
}

TEST("With a server of their own, the player who played last is logged in, but not again after leaving") {
    OwnServerGame game;
    const auto start = [&] {  // returns the account that has been logged in; empty if the form is shown instead
        game.StartAgain();
        CHECK(game.Visible("StartGameBtn") != game.Visible("LoginPanel"));
        return game.Visible("LoginPanel") ? "" : LoginServer::accountName;
    };
    const auto leave = [&] {
        XwGame::GobackToLoginWindow();
        game.Wait(5);
        game.ExpectTextShown("LOGIN_ENTER");
    };
    const std::string guest = start();
    CHECK(guest.starts_with("guest:"));
    leave();
    game.TapText("LOGIN_TO_REGISTER");
    Register(game, PASSWORD);
    CHECK_EQ(start(), "");  // without an avatar, it may be the account of somebody who only wanted to try
    game.server.CreateAvatar(game.server.GetPlayer("mai"), "小满", "VN2_Hero_Mai");
    CHECK_EQ(start(), "mai");
    leave();
    game.TapText("LOGIN_QUICK_PLAY");  // has no avatar yet, and an account was used here
    game.ExpectShown(Text("GUEST_IS_NEW_ASK", "mai"));
    game.TapText("GUEST_USE_ACCOUNT");
    game.ExpectTextShown("LOGIN_ENTER");
    CHECK_EQ(start(), "mai");
    leave();
    game.TapText("LOGIN_QUICK_PLAY");
    game.TapText("GUEST_BEGIN");
    game.server.CreateAvatar(game.server.GetPlayer(guest + "@5"), "小麦", "VN2_Hero_Mai");  // by an older version
    CHECK_EQ(start(), guest);
    CHECK(game.Visible("ServerListBtn"));

    game.server.NextError("先歇一会儿。", LoginWCS::MESSAGE);
    CHECK_EQ(start(), "");
    game.ExpectShown("先歇一会儿。");
    game.TapAt("OneButton");
    game.TapText("LOGIN_ENTER");
    Secrets::KeepInMemory();  // forgets the password, like a machine without a keyring
    CHECK_EQ(start(), "");
    KitInput::TypeText(PASSWORD);
    Keys::Press("Enter");
    game.Settle();
    CHECK(game.Visible("StartGameBtn") && LoginServer::accountName == "mai");
}

TEST("A player without an account returns with a button that has their name, also after others have played") {
    OwnServerGame game;
    const std::string guest = LoginServer::accountName;
    game.server.CreateAvatar(game.server.GetPlayer(guest), "小麦", "VN2_Hero_Mai");
    game.TapText("START_GAME");
    CHECK(game.Until([] { return bool(XwMainPlayerController::m_self); }));
    HttpMgr::HttpCmdWaitingRequest(ResetNameCS{.resetName = "小满"});
    game.Settle();
    XwGame::GobackToLoginWindow();
    game.Wait(5);
    game.ExpectShown(Text("LOGIN_AS_GUEST", "小满"));
    game.TapText("LOGIN_TO_REGISTER");
    Register(game, PASSWORD);
    Secrets::KeepInMemory();  // forgets the password, like a machine without a keyring
    game.StartAgain();
    game.Tap(Text("LOGIN_AS_GUEST", "小满"));
    CHECK(game.Visible("StartGameBtn") && LoginServer::accountName == guest);
}

TEST("While the player's own server can't be reached, the game waits, then says so, and never shows the login form") {
    OwnServerGame game;
    game.server.Stop();
    for (const bool isLong : {false, true}) {
        game.StartAgain();
        game.Wait(isLong ? 40 : 10);
        CHECK(!game.Visible("LoginPanel"));
        CHECK_EQ(game.ShowsText("OWN_SERVER_SILENT"), isLong);
        game.server.Start();
        if (isLong) game.TapText("PLEASE_TRY_AGAIN");
        game.Wait(1);
        game.Settle();
        CHECK(game.Visible("StartGameBtn"));
        game.server.Stop();
    }
}

TEST("A failed start tells the reason and leaves the player where they can try again") {
    const struct {
        const char* name;
        std::function<void(Game&)> before;
        std::string told;
    } cases[] = {
        {"the login server is stopped", [](Game& game) { game.server.Stop(); }, Text("NETWORK_CONNECT_FAILED")},
        {"the game is too old",
         [](Game& game) {
             game.server.NextReply(VersionWSC{.ver = VersionItem{.version = "5", .notice = "新版在门口。"}}, 16001);
         },
         "新版在门口。"},
        {"the session is refused", [](Game& game) { game.server.NextError("钥匙过期了。", LoginCS::MESSAGE); },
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

TEST("A returning player gets in by pressing Enter, even if login replies are lost or garbled") {
    for (const TestServer::Fault fault : {TestServer::REFUSED, TestServer::CUT_OFF, TestServer::WRONG_KEY}) {
        TestLog log;
        Game game;
        game.server.Get<LoginData>().passwords["player"] = HashPassword(PASSWORD);
        game.server.player.Get<World>().isAway = false;
        game.StartAgain();
        game.Type("LoginPanel/UserName", "player");
        game.Type("LoginPanel/Password", PASSWORD);
        game.TapText("LOGIN_ENTER");
        Agree(game);
        game.server.Next(fault, LoginCS::MESSAGE);
        game.server.Next(fault, GetPlayerDataCS::MESSAGE);
        for (int presses = 0; presses < 30 && !XwMainPlayerController::m_self; ++presses) {
            Keys::Press("Enter");
            game.Wait(1);
            game.Settle();
        }
        CHECK(XwMainPlayerController::m_self, int(fault));
        const bool needsLogin = fault == TestServer::WRONG_KEY;  // the session is useless
        CHECK_EQ(game.server.Count(LoginWCS::MESSAGE), needsLogin ? 2 : 1, int(fault));
    }
}

TEST("On entering, the player's creatures come before the benches, since other clients look them up there") {
    TestServer server;
    const auto records = TestClient{server, server.player}.LogIn();
    const auto find = [&](int msgId) { return std::ranges::find(records, msgId, &Frames::Record::msgId); };
    const auto benches = find(GroupsInfoSC::MESSAGE);
    CHECK(find(ProtocolId::E_GET_CHARACTER_LIST_1401) < benches && benches != records.end());
}

TEST("Downloaded resources are installed completely or not at all, and a retry succeeds") {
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
         [&](Game& game) {
             game.server.OfferPackage(7, good());
             game.server.Next(TestServer::VANISHED, TestServer::PACKAGE);
         },
         "UPDATE_RES_RETRY_ASK", "RETRY", [](Game&) {}},
        {"damaged", [&](Game& game) { game.server.OfferPackage(7, good().substr(9)); }, "UNZIP_FETCH_AGAIN",
         "RETRY_UPDATE", [&](Game& game) { game.server.OfferPackage(7, good()); }},
        {"has a path outside its folder",
         [](Game& game) {
             game.server.OfferPackage(7, ZipBytes({{"../secret", "outside"}}));
         },
         "UNZIP_FETCH_AGAIN", "RETRY_UPDATE", [&](Game& game) { game.server.OfferPackage(7, good()); }},
        {"the disk is full",
         [&](Game& game) {
             game.server.OfferPackage(7, ZipBytes({{"News/b", big}, {"News/a", "new"}}));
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

TEST("A guest on a friend's server doesn't reveal the device id that logs in as guest at home") {
    Game game(Game::AT_THE_START);
    TestServer friends({.isOpen = true});
    game.TapText("LOGIN_QUICK_PLAY");
    std::set<std::string> names{game.server.Last<LoginWCS>().account};
    CHECK(names.contains(Settings::GetText("Device")));  // saved, as the machine's own id may change
    for (int visit = 0; visit < 2; ++visit) {
        std::string away = "localhost:" + std::to_string(friends.GetPort());
        CHECK(ConnectToFriend(away));
        XwPlatformDataMgr::m_platformInfo.m_domain = away;
        game.StartAgain();
        game.TapText("LOGIN_QUICK_PLAY");
        names.insert(friends.Last<LoginWCS>().account);
    }
    CHECK_EQ(names.size(), 2u);  // the same id on each visit to the friend's server
}

TEST("A friend's server that knows the device by its original id still gets that id at a new address") {
    Game game;
    TestServer friends({.isOpen = true});
    const std::string port = ":" + std::to_string(friends.GetPort());
    std::string before = "localhost" + port, now = "127.0.0.1" + port;
    CHECK(ConnectToFriend(before));
    Settings::Delete("Device" + XwUserAccount::friendsServer);  // as when all servers got the same id
    for (std::string* address : {&now, &before}) {
        CHECK(ConnectToFriend(*address));
        CHECK_EQ(XwUserAccount::GetDevice(), Device::UniqueId());
    }
}

TEST("A friend's server can't get the original device id by proposing its key as an account name") {
    Game game;
    TestServer friends({.isOpen = true});
    std::string address = "localhost:" + std::to_string(friends.GetPort());
    CHECK(ConnectToFriend(address));
    const std::string key = XwUserAccount::friendsServer.substr(1);
    Settings::DeleteAll();
    XwUserAccount::friendsServer = " another";
    XwUserAccount::SetAccountId(key);
    CHECK(ConnectToFriend(address));
    CHECK(XwUserAccount::GetDevice() != Device::UniqueId());
}

TEST("Resources from a friend's server aren't installed, as they would change the own game") {
    NewPlayer game;
    XwUserAccount::friendsServer = " hers";
    game.server.OfferPackage(7, ZipBytes({{"XwPlatform.xml", "domain = http://hers"}}));
    game.TapText("START_GAME");
    CHECK(game.Until([&] { return game.HasArrived(); }));
    CHECK(!Files::Exists("/XwPlatform.xml"));
}

TEST("A friend's server can't fill the player's settings by sending ever new player ids") {
    Game game;
    XwUserAccount::friendsServer = " hers";
    const auto read = [] { return Files::Read("/settings.json").value_or("").size(); };
    game.Open("XwMailbox");
    std::vector<size_t> sizes;
    for (int id = 1001; id < 1005; ++id) {
        XwPlayer::Instance->SetPlayerData({.id = PlayerId(id)});
        Receive(FriendPush{.pushState = 1});
        Receive(GetMailSC{.mailList = {{.msgId = id}}});  // the window marks the letter as read
        sizes.push_back(read());
    }
    CHECK_EQ(sizes.back(), sizes.front());
}

TEST("Playing on a friend's server changes no setting at home, except choices for this machine") {
    using Json = nlohmann::json;
    const auto read = [] { return Json::parse(Files::Read("/settings.json").value_or("")); };
    Game game;
    game.skipsSyncCheck = true;
    XwPlayer& player = *XwPlayer::Instance;
    Settings::SetInt("AutoPlay", 1);
    Settings::SetFloat("BattleSpeed", 2);
    XwSceneDataMgr::Instance->CheckNoLongerDisplay(true);
    const Json home = read();

    const PlayerId id = player.GetId();
    XwUserAccount::friendsServer = " hers";
    Settings::player = "";
    Settings::SetInt("AutoPlay", 1);  // where older versions stored what the player had chosen there
    XwUserAccount::SetAccountId("mai");
    Receive(LoginWSC{.phoneNum = 7});
    player.SetPlayerData({.id = id, .level = 1});  // another player with this id
    CHECK_EQ(Settings::GetInt("AutoPlay"), 1);
    XwSceneDataMgr::Instance->SetTransmitTipsShow();
    CHECK(XwSceneDataMgr::Instance->m_isShowTransmitTips);
    XwSceneDataMgr::Instance->CheckNoLongerDisplay(true);
    XwBattleDataMgr::m_currInstanceInfo = {.m_type = XwInstanceType::E_TYPE_NPC};
    Make("Battle/Interface");  // sets what the player's level doesn't allow back
    game.Frames(2);
    CHECK_EQ(Settings::GetInt("AutoPlay"), 0);
    CHECK_EQ(Settings::GetFloat("BattleSpeed"), 1);
    XwAppManager::m_musicVolumeSize = 0.5f;
    XwAppManager::StoreSettings();

    XwUserAccount::friendsServer = "";
    player.SetPlayerData({.id = id});
    CHECK_EQ(Settings::GetInt("AutoPlay"), 1);
    CHECK_EQ(Settings::GetFloat("m_musicSize"), 0.5f);
    const Json now = read();
    for (const auto& [key, value] : home.items()) CHECK_EQ(now[key], value, key);
    for (const auto& [key, value] : now.items())
        CHECK(home.contains(key) || key.ends_with(" hers") || key == "m_musicSize", key);
}

TEST("A server can't fill the memory with tables by sending logins that the player hasn't asked for") {
    Game game(Game::AT_THE_START);
    game.TapText("LOGIN_QUICK_PLAY");
    const int version = ConfigTables::GetVersion();
    for (int i = 0; i < 20; ++i)  // switches store-review mode and the names of creatures on and off
        for (const std::vector<int>& closed : {std::vector<int>{6}, {16}}) Receive(LoginWSC{.shieldSys = closed});
    CHECK_EQ(ConfigTables::GetVersion(), version);
}

TEST("A player whose version differs from the server's is told both versions and can't log in") {
    NewPlayer game;
    const std::string own = XwPlatformDataMgr::GetGameVersion();
    XwPlatformDataMgr::m_platformInfo.m_gameVersion = "4.5.2-older";
    game.TapText("START_GAME");
    const std::string told = game.Text("ContentScroll/*");
    CHECK(!own.empty() && told.find(own) != told.npos && told.find("4.5.2-older") != told.npos, told);
    CHECK_EQ(game.server.Count(LoginCS::MESSAGE), 0);
}

TEST("A double tap skips only the first part of the opening; a later tap skips the second part, too") {
    NewPlayer game;
    game.TapText("START_GAME");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_2"));
    game.TapText("LOGIN_SKIP");
    const Vec2 same = Touch::GetPosition();
    Touch::Down(same);
    Touch::Up(same);
    game.Wait(1);
    game.ExpectTextShown("LOGIN_DIALOG_SECOND_1");
    game.TapText("LOGIN_SKIP");
    CHECK(!game.ShowsText("LOGIN_DIALOG_SECOND_1"));
}

TEST("Enter continues the opening line by line, and Escape skips it") {
    NewPlayer game;
    game.TapText("START_GAME");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_2"));
    Keys::Press("Enter");
    game.Wait(1);
    game.ExpectTextShown("LOGIN_DIALOG_FIRST_2");
    Keys::Press("Escape");
    game.Wait(1);
    game.ExpectTextShown("LOGIN_DIALOG_SECOND_1");
    Keys::Press("Enter");  // without the key it would take longer
    game.Wait(0.6f);
    game.ExpectTextShown("LOGIN_DIALOG_SECOND_2");
}

TEST("If the session ends during the opening, the player doesn't have to see that again") {
    NewPlayer game;
    game.TapText("START_GAME");
    CHECK(game.HasArrived());
    XwLoginWindow::m_staIsBackFromFirstBattle = XwAppManager::m_staIsFirstBattle = true;
    XwGame::GobackToLoginWindow();
    game.Wait(5);
    game.server.NextReply(PlayerSC());
    game.server.edit = [](Frames::Record& record) { record = {ProtocolId::E_SESSION_EXPIRED_101}; };
    game.TapText("ROLE_CONFIRM");
    game.ExpectTextShown("SESSION_EXPIRED");
    game.server.edit = {};
    game.TapAt("OneButton");
    game.Wait(5);
    game.TapText("LOGIN_ENTER");
    game.TapText("START_GAME");
    game.Wait(2);
    CHECK(!game.HasArrived());
    game.ExpectTextShown("ROLE_CONFIRM");
}

TEST("On a phone, the first start of a version unpacks the resources of the application") {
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

TEST("The selected server stays selected when new lists arrive, and a closed one can't be entered") {
    const auto list = [](int state) {
        return ServerListWSC{
            .srvList = {{.srvId = 1, .srvName = "甲", .section = 1, .recommend = true, .state = 1},
                        {.srvId = 2, .srvName = "乙", .section = 1, .state = state, .maintainText = "在修"}}};
    };
    NewPlayer game;
    game.TapAt("ServerListBtn");
    game.Tap("云磨镇");
    CHECK_EQ(LoginServer::m_currSelectedServerInfo->srvName, "云磨镇");
    game.Wait(30);
    game.Settle();
    CHECK_EQ(LoginServer::m_currSelectedServerInfo->srvName, "云磨镇");
    CHECK(LoginServer::GetSeverNameById(4) == "镜湖" && LoginServer::GetSeverNameById(99).empty());

    const int64_t account = LoginServer::accountId;
    game.StartAgain();
    LoginWSC reply{.accountId = account,
                   .code = "x",
                   .prevSrvId = 2,
                   .srvList = list(2).srvList,
                   .accountName = "mai",
                   .isAuthentication = true};
    game.server.NextReply(reply, LoginWCS::MESSAGE);
    game.TapText("LOGIN_ENTER");
    CHECK_EQ(LoginServer::m_currSelectedServerInfo->srvName, "乙");
    game.TapText("START_GAME");
    CHECK(game.Shows("在修") && !game.HasArrived());
}

TEST("A player with avatars on several servers is offered the one played last") {
    NewPlayer game;
    for (const char* role : {"mai", "mai@5"})
        game.server.CreateAvatar(game.server.GetPlayer(role), role, "VN2_Hero_Mai");
    for (const char* server : {"云磨镇", "铃野"}) {
        game.TapAt("ServerListBtn");
        game.Tap(server);
        game.TapText("START_GAME");
        game.StartAgain();
        game.TapText("LOGIN_ENTER");
        CHECK_EQ(LoginServer::m_currSelectedServerInfo->srvName, server);
    }
    game.server.EndLoginCode(game.server.GetPlayer("mai"));
    game.TapText("START_GAME");  // the code has expired: back to the account, where another player logs in
    game.TapAt("OneButton");
    game.server.Get<LoginData>().passwords["du"] = HashPassword(PASSWORD);
    game.server.Get<LoginData>().lastServer["du"] = 5;
    game.Type("LoginPanel/UserName", "du");
    game.TapText("LOGIN_ENTER");
    CHECK_EQ(LoginServer::m_currSelectedServerInfo->srvName, "云磨镇");
}

TEST("Each channel's login service gets the account in its own format") {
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

TEST("A new avatar needs a look and a name of at most 16 units; a Chinese character counts as 2") {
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
    const auto isAsked = [&] { return game.server.Count(CreatePlayerCS::MESSAGE); };
    Keys::Press("Enter");  // as if still continuing the dialogue before
    game.Settle();
    CHECK_EQ(isAsked(), 0);
    game.TapAt("RoleInfo_0/Btn");  // deselects the first one, which is selected by default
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
    game.server.NextError("已经有人叫小禾了。", CreatePlayerCS::MESSAGE);
    game.TapText("ROLE_CONFIRM");
    game.ExpectShown("已经有人叫小禾了。");
    KitInput::TypeText("mia");  // replaces the refused name
    Keys::Press("Enter");
    game.Settle();
    CHECK_EQ(game.server.Last<CreatePlayerCS>().name, "mia");
}

TEST("Deselecting the avatar just before or while the game starts doesn't stop the start") {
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

TEST("Downloaded templates can replace a window; deleting them brings the original back") {
    constexpr const char* WINDOW = "Windows/HandBookPanel";
    NewPlayer game;
    game.server.OfferPackage(7, ZipBytes({{"Templates/Windows/HandBookPanel.xml", "<Label text=\"新书\"/>"}}));
    game.TapText("START_GAME");
    CHECK(game.Until([&] { return game.HasArrived(); }));
    Make(WINDOW);
    const bool isNew = game.Shows("新书");
    ResourceMgr::DeleteOutSideBundle();
    CHECK(isNew && Make(WINDOW)->Get<XwHandBookPanel>());
}
