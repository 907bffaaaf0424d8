// Accounts on the server: registration, passwords, guests, and new avatars with their names.
#include "Bots.h"
#include "Clock.h"
#include "FriendsServer.h"
#include "HttpMgr.h"
#include "LoginData.h"
#include "Names.h"
#include "Passwords.h"
#include "RequestTest.h"
#include "SampleServers.h"
#include "Scramble.h"
#include "Tables.h"
#include "TestClient.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Transfer.h"
#include "World.h"
#include "game_session.h"
#include "invitations.h"
#include "login_server.h"

TEST("A new player registers, logs in with a code and creates an avatar; others are refused") {
    RequestTest asker;
    RegisterCS account{.account = "mai", .password = "barley", .version = GetGameVersion()};
    asker.Ask(account);
    const auto login = asker.Get<LoginWSC>();
    CHECK(login.accountName == "mai" && !login.srvList.empty() && !login.srvList[0].playerInfo);
    account.password = "rye";
    asker.Ask(account);
    CHECK(!asker.Refusal().empty());
    LoginWCS entry{.account = "mai", .version = GetGameVersion()};
    for (const char* wrong : {"rye", "", "barley "}) {
        entry.password = wrong;
        asker.Ask(entry);
        CHECK(!asker.Refusal().empty(), wrong);
    }
    entry.password = "barley";
    asker.Ask(LoginWCS{.account = "mai", .password = "barley", .version = "1"});
    CHECK(!asker.Refusal().empty());
    // An account's name isn't enough to log in, its code is required.
    asker.Ask(LoginCS{.account = "mai"});
    CHECK(!asker.Refusal().empty());
    asker.Ask(LoginCS{.account = login.code});
    CHECK_EQ(asker.Get<LoginSC>().userState, 1);
    asker.Ask(CreatePlayerCS{.name = "小麦", .modelName = "VN2_Hero_Mai"});
    CHECK_EQ(asker.Get<PlayerSC>().name, "小麦");
    asker.Ask(entry);
    CHECK_EQ(asker.Get<LoginWSC>().srvList[0].playerInfo->name, "小麦");
    // The list of servers shows an account's avatars to clients that know its id, unless that id can be guessed.
    const auto showsFigure = [&](int64_t id) {
        asker.Ask(ServerListWCS{.accountId = id});
        return bool(asker.Get<ServerListWSC>().srvList[0].playerInfo);
    };
    CHECK(showsFigure(login.accountId) && !showsFigure(asker.game.server.player.accountId));
}

TEST("Wrong passwords lock an account for longer each time, but only for the same machine") {
    RequestTest asker;
    TestLog log;
    const DateTime start(2026, 5, 4, 12);
    Clock::Set(start);
    asker.Ask(RegisterCS{.account = "mai", .password = "barley", .version = GetGameVersion()});
    const auto enter = [&](double after, const char* password) {
        Clock::Set(start.AddSeconds(after));
        asker.Ask(LoginWCS{.account = "mai", .password = password, .version = GetGameVersion()});
        return asker.Refusal();
    };
    const std::string wrong = enter(0, "rye");
    for (int i = 0; i < 4; ++i) CHECK_EQ(enter(0, "rye"), wrong);
    CHECK(enter(9, "barley") != "" && enter(9, "barley") != wrong);
    CHECK_EQ(enter(10, "rye"), wrong);
    CHECK(enter(29, "barley") != "");
    CHECK_EQ(enter(30, "barley"), "");
    for (int i = 0; i < 4; ++i) CHECK_EQ(enter(30, "rye"), wrong);
    CHECK_EQ(enter(30, "barley"), "");

    // Wrong passwords from another machine don't lock the player out here.
    const auto entersElsewhere = [&](const char* password) {
        constexpr int LOGIN = LoginWSC::MESSAGE;
        std::string body = rec::Encode(LoginWCS{.account = "mai", .password = password, .version = GetGameVersion()});
        if (!Frames::IsPlain(LOGIN)) Scramble(body, "");
        const std::string answer =
            asker.game.server.HandleRequest(Frames::PackRequest({std::string(Frames::NO_SESSION), LOGIN, body}));
        Frames::Record reply;
        std::string_view rest = answer;
        return Frames::TakeRecord(rest, reply, answer.size()) == Frames::WHOLE && !reply.code;
    };
    for (int i = 0; i < 5; ++i) CHECK(!entersElsewhere("rye"));
    CHECK(!entersElsewhere("barley"));
    CHECK_EQ(enter(30, "barley"), "");
    Clock::Release();
}

TEST("Checking passwords doesn't keep other requests waiting") {
    TestServer server;
    const auto ask = [&](AnyRequest request) {
        if (!Frames::IsPlain(request.msgId)) Scramble(request.body, "");
        return server.HandleRequest(
            Frames::PackRequest({std::string(Frames::NO_SESSION), request.msgId, request.body}));
    };
    const auto enter = [&](const char* password) {  // registering again with the right password logs in
        const RegisterCS account{.account = "mill", .password = password, .version = GetGameVersion()};
        return ask(account);
    };
    const std::string welcome = enter("rye");
    constexpr int TRIES = 20;
    std::atomic<int> tries = 0;
    std::thread guesser([&] {
        for (; tries < TRIES; ++tries) CHECK(enter("oat").size() < welcome.size());
    });
    int served = 0;
    for (; tries < TRIES; ++served) {
        ask(VersionSmallWCS{});
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // lets the guesser run
    }
    guesser.join();
    CHECK(served > 3 * TRIES, served);

    // All players who log in at the same moment are let in, for example after a restart of the server.
    const size_t isIn = enter("rye").size();
    std::vector<std::thread> crowd;
    for (int i = 0; i < TRIES; ++i) crowd.emplace_back([&] { tries -= enter("rye").size() == isIn; });
    for (std::thread& one : crowd) one.join();
    CHECK_EQ(int(tries), 0);
}

TEST("A guest account belongs to its device, and a login code is valid for one login") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    const auto enter = [&](const std::string& device, const std::string& secret) {
        asker.Ask(LoginWCS{.account = device, .password = secret, .rapid = true});
        return asker.Refusal().empty() ? asker.Get<LoginWSC>() : LoginWSC{};
    };
    for (const std::string device : {"mill", "barn"})
        for (const char* secret : {"rye", "oat", ""})  // the device's keyring may be lost or locked
            CHECK_EQ(enter(device, secret).accountName, "guest:" + device);
    for (const std::string& device : {std::string(65, 'x'), std::string()})
        CHECK_EQ(enter(device, "rye").accountName, "");
    CHECK_EQ(enter("02:00:5E:10:00:7F", "").accountName, "guest:02-00-5E-10-00-7F");  // from another client

    // All devices once had the same name. Its player belongs to the first device that logs in.
    server.CreateAvatar(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
    for (int i = 0; i < 2; ++i) {
        CHECK_EQ(enter("shed", "hay").accountName, "guest:abc...");
        CHECK_EQ(enter("yard", "hay").accountName, "guest:yard");
        CHECK_EQ(enter("abc...", "oat").accountName, "guest:abc...");
    }
    const LoginCS entry{.account = enter("shed", "hay").code};
    server.Next(TestServer::REFUSED, LoginCS::MESSAGE);  // a lost reply
    for (int i = 0; i < 2; ++i) {
        asker.Ask(entry);
        CHECK_EQ(asker.Refusal(), "");
    }
    asker.Ask(entry);
    CHECK(!asker.Refusal().empty());
}

TEST("The avatar that all guests once shared can't be taken over from another machine") {
    Game game;
    TestServer server({.isOpen = true});
    server.CreateAvatar(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
    const auto enter = [&](const std::string& address, const std::string& device, const std::string& secret = "rye") {
        std::string account;
        const LoginWCS guest{.account = device, .password = secret, .rapid = true};
        HttpMgr::HttpRequest(
            address,
            [&](const Transfer& transfer) {
                std::string_view bytes = transfer.Body();
                Frames::Record reply;
                Frames::TakeRecord(bytes, reply, bytes.size());
                if (!reply.code) account = rec::Decode<LoginWSC>(reply.body).accountName;
            },
            Frames::PackRequest({std::string(Frames::NO_SESSION), LoginWSC::MESSAGE, rec::Encode(guest)}), false);
        game.Settle();
        return account;
    };
    std::string away = "localhost:" + std::to_string(server.GetPort());
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "barn"), "guest:barn");
    CHECK_EQ(enter(away, "barn", "oat") + enter(away, "barn", ""), "");
    CHECK_EQ(enter(away, "abc..."), "");  // everybody knows this name
    std::string here = server.Url("");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "mill"), "guest:abc...");

    // An account without a secret is identified by its name alone, which others on this machine may know.
    server.CreateAvatar(server.GetPlayer("guest:shed"), "小满", "VN2_Hero_Mai");
    CHECK_EQ(enter(here, "shed", "") + enter(here, "loft", ""), "guest:shedguest:loft");
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "shed", "") + enter(away, "loft"), "");
    CHECK_EQ(enter(away, "shed"), "");

    int guests = 0;  // the number of new accounts per machine is limited
    while (guests < 200 && !enter(away, "yard" + std::to_string(guests), "").empty()) ++guests;
    CHECK(guests > 50 && guests < 100, guests);
    CHECK_EQ(enter(away, "yard7", ""), "guest:yard7");
    CHECK_EQ(enter(away, "yard7"), "guest:yard7");  // from now on the account has this secret
    CHECK_EQ(enter(away, "yard7", ""), "");
    server.CreateAvatar(server.GetPlayer("guest:hut"), "小谷", "VN2_Hero_Du");  // from an older version
    CHECK_EQ(enter(away, "hut"), "guest:hut");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "yard", ""), "guest:yard");
}

TEST("Guests are only saved if they have an avatar, which then belongs to their device alone") {
    TestFolder folder;
    Files::MakeFolder("/");
    int64_t account = 0;
    for (const bool isBack : {false, true}) {
        TestServer server({.file = Files::GetWritableRoot() + "/players"});
        TestClient guest{server, server.player};
        const auto knock = [&](const std::string& device, const std::string& secret) {
            const LoginWCS request{.account = device, .password = secret, .rapid = true};
            const auto reply = guest.Ask(request).at(0);
            return reply.code ? LoginWSC{} : rec::Decode<LoginWSC>(reply.body);
        };
        CHECK(!knock("barn", isBack ? "oat" : "rye").code.empty());
        const LoginWSC own = knock("mill", "rye");
        if (isBack) {
            // Server 5 isn't open to new players any more.
            CHECK(own.prevSrvId == 5 && own.srvList.at(1).playerInfo && own.accountId == account);
            CHECK(IsPassword("rye", server.Get<LoginData>().passwords.at("guest:mill")));  // required from now on
            continue;
        }
        account = own.accountId;
        ListSampleServers(server);
        const auto entered = guest.Ask(LoginCS{.account = own.code, .srvId = 5}).at(0);
        guest.session = rec::Decode<LoginSC>(entered.body).sessionId;
        guest.Ask(CreatePlayerCS{.name = "小麦", .modelName = "VN2_Hero_Mai"});
    }
    CHECK_EQ(Files::Read("/players")->find("barn"), std::string::npos);
}

TEST("A new player can create another avatar until they have entered the world") {
    RequestTest asker;
    Player& player = asker.game.server.GetPlayer("new");
    asker.Ask(LoginCS{.account = asker.game.server.MakeLoginCode(player)});
    for (const char* wrong : {"", ".", "VN2_Hero_Yan"}) {  // unknown models, and one that has to be earned
        asker.Ask(CreatePlayerCS{.name = "Oat", .modelName = wrong});
        CHECK(!asker.Refusal().empty() && !player.info.id, wrong);
    }
    const auto& invited = asker.game.server.player.Get<InvCodeSC>().info1 = {{.name = "Du"}};
    for (const auto& [name, plays, expected] :
         {std::tuple("Du", false, "Du"), {"He", false, "He"}, {"Shi", true, "He"}}) {
        player.Get<World>().area = plays;
        const std::string figure = "VN2_Hero_";
        asker.Ask(CreatePlayerCS{.name = name, .modelName = figure + name});
        const auto own = asker.Get<PlayerSC>();
        CHECK(own.name == expected && own.iconId == figure + expected && player.model == figure + expected, name);
    }
    CHECK_EQ(invited.at(0).name, "He");  // the friend who has invited the player is still rewarded
}

TEST("A new player never gets the id of a bot") {
    TestServer server;
    while (server.NewId() < Bots()[0].id - 1) continue;
    Player& player = server.GetPlayer("new");
    server.CreateAvatar(player, "Oat", "VN2_Hero_Mai");
    CHECK_EQ(SummaryOf(server, player.info.id).name, "Oat");
}

TEST("A name is taken even if it differs in upper and lower case") {
    RequestTest asker;
    Player &first = asker.game.server.player, &second = asker.game.server.GetPlayer("second");
    first.info.name = "Rye";
    const auto enter = [&](Player& who) { asker.Ask(LoginCS{.account = asker.game.server.MakeLoginCode(who)}); };
    const auto begin = [&](const std::string& name) {
        asker.Ask(CreatePlayerCS{.name = name, .modelName = "VN2_Hero_Mai"});
        return second.info.id != 0;
    };
    enter(second);
    CHECK(!begin("Rye") && !begin("rye") && !begin(Bots()[0].name) && begin("Oat"));
    enter(first);
    for (const auto& [name, isFree] : {std::pair("oat", false), {"RYE", true}}) {  // RYE is the player's own name
        first.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
        asker.Ask(ResetNameCS{.resetName = name});
        CHECK_EQ(first.info.name == name, isFree, name);
    }
}

TEST("Names with invisible or misleading letters or with markup are refused") {
    for (const char* name : {"小渡", "Mai", "Mai Lee", "阿麦2号", "Ängel", "<小渡>"}) CHECK(IsName(name), name);
    for (const char* name : {"", " ", "小渡 ", " 小渡", "Mai  Lee", "小\u200b渡", "小渡\n", "\u202e小渡", "小渡\u3000",
                             "小渡\u3164", "小渡\ufe0f", "\U000e0041小渡", "小渡[-]", "[ff0000]小渡", "小\xe6渡"})
        CHECK(!IsName(name), name);
}
