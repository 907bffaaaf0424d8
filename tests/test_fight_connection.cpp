// The persistent connection of live fights, tested over real sockets.
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "Engine.h"
#include "Eventually.h"
#include "FightServer.h"
#include "Frames.h"
#include "FriendsServer.h"
#include "Game.h"
#include "LiveFights.h"
#include "MockServer.h"
#include "OnReply.h"
#include "Platform.h"
#include "Port.h"
#include "ProtocolId.h"
#include "Scramble.h"
#include "TcpLcMgr.h"
#include "TestLog.h"
#include "XwPlatformDataMgr.h"
#include "live_fight.h"

namespace {

Strings s_heard;
Strings Take() { return std::exchange(s_heard, {}); }

class FightListener : public Component {
protected:
    void Created() override {
        OnFightMessage(&FightListener::OnLogin);
        OnFightMessage(PVPOfflineSC::MESSAGE, &FightListener::OnMessage);
        OnFightMessage(ProtocolId::E_TCL_LC_ERROR_444444, &FightListener::OnLost);
    }
    void OnLogin(const PVPLoginSC&) { s_heard.push_back("welcome"); }
    void OnMessage(const MsgNode& message) { s_heard.push_back(message.msg); }
    void OnLost() { s_heard.push_back("lost"); }
    XW_TEMPLATE(FightListener, Component)
};
XW_COMPONENT(FightListener)

std::string Message(std::string body) {
    Scramble(body, Frames::channelWord);
    std::string bytes;
    Frames::AddRecord(bytes, {PVPOfflineSC::MESSAGE, 0, body});
    return bytes;
}

// The client's end of the connection alone, for tests with a mock server.
struct FightClient {
    FightClient() {
        Take();
        Object::Create("TcpLcMgr").Add<TcpLcMgr>();
        Object::Create("listener").Add<FightListener>();
    }
    ~FightClient() {
        Engine::Reset();
        Platform::Stop();
    }
    bool CheckMessages(const Strings& wanted) {
        const bool heard = Eventually([&] { return s_heard.size() >= wanted.size(); }, [] { Engine::Frame(0.01f); });
        CHECK_EQ(s_heard, wanted);
        return heard && Take() == wanted;
    }
};

}  // namespace

TEST("A token admits a player to a fight; only a lost connection is reported, and only once") {
    Game game;
    Object::Create("listener").Add<FightListener>();
    const auto enter = [&](const std::string& token) {
        TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), token);
        CHECK(Eventually([] { return !s_heard.empty(); }, [&] { game.Frames(); }));
    };
    enter(game.server.MakeFightToken(game.server.player, "duel"));
    CHECK_EQ(Take(), Strings{"welcome"});
    game.server.CloseFightConnections();
    CHECK(Eventually([] { return !s_heard.empty(); }, [&] { game.Frames(); }));
    game.Frames(5);
    CHECK_EQ(Take(), Strings{"lost"});

    enter(game.server.MakeFightToken(game.server.player, "duel"));
    TcpLcMgr::CloseNetwork();
    game.Frames(5);
    CHECK_EQ(Take(), Strings{"welcome"});
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), "a guess");
    CHECK(Eventually([&] { return game.Shows("这场对战已经没有你的位置了。"); }, [&] { game.Frames(); }));
    CHECK(Take().empty());
}

TEST("Live fights on a friend's server are on its own machine, whatever its name or its replies say") {
    FightClient fight;
    TestServer friends({.isOpen = true});
    const std::string port = std::to_string(friends.GetPort());
    std::atomic<int> calls = 0;
    MockServer fights([&](auto&) { ++calls; });  // only at 127.0.0.1
    for (const auto& [before, host] : {std::pair("127.0.0.2:80@localhost:", "127.0.0.2"),
                                       {"bell.localhost:", "bell.localhost"}}) {  // which only HTTPS can look up
        std::string& address = XwPlatformDataMgr::m_platformInfo.m_domain = before + port;
        CHECK(ConnectToFriend(address));
        const int last = calls;
        TcpLcMgr::LuanchTcpLC(host, fights.Port(), "me");
        CHECK(fight.CheckMessages({"lost"}));
        CHECK_EQ(calls.load(), last + 1, host);
    }
}

TEST("Live fights on a friend's server work beside a proxy that only passes on web requests") {
    FightClient fight;
    TestServer friends({.isOpen = true});
    std::string& address = XwPlatformDataMgr::m_platformInfo.m_domain =
        "127.0.0.2:" + std::to_string(friends.GetPort());  // proxies are never used for 127.0.0.1
    CHECK(ConnectToFriend(address));
    const MockServer proxy([](auto&) {});
    setenv("https_proxy", proxy.Url("").c_str(), true);
    TcpLcMgr::LuanchTcpLC("127.0.0.2", friends.GetFightPort(), friends.MakeFightToken(friends.player, "duel"));
    CHECK(fight.CheckMessages({"welcome"}));
}

TEST("Joining a fight ends the player's connection to the previous one") {
    Game game;
    TcpLcClient connections[2];
    for (TcpLcClient& connection : connections) {
        connection.Connect("127.0.0.1", game.server.GetFightPort());
        const PVPLoginCS login{.token = game.server.MakeFightToken(game.server.player, "duel")};
        connection.Send(login);
        CHECK(Eventually([&] { return connection.Receive().has_value(); }));
    }
    CHECK(Eventually([&] { return connections[0].IsLost(); }));
    CHECK(!connections[1].IsLost());
}

TEST("A player stays in a live fight when their machine was suspended") {
    Game game;
    TcpLcClient connection;
    const auto isHeard = [&](const AnyRequest& request) {
        connection.Send(request);
        return Eventually([&] { return connection.Receive() || connection.IsLost(); }) && !connection.IsLost();
    };
    connection.Connect("127.0.0.1", game.server.GetFightPort());
    CHECK(isHeard(PVPLoginCS{.token = game.server.MakeFightToken(game.server.player, "duel")}));
    std::signal(SIGUSR1, [](int) {});  // interrupts system calls like suspending does
    bool isIn = true;
    for (int i = 0; i < 30 && isIn; ++i) {  // some signals arrive while the server is blocked in a read
        for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task"))
            tgkill(getpid(), std::stoi(thread.path().filename()), SIGUSR1);
        isIn = isHeard(PVPHeartBeatCS{});
    }
    CHECK(isIn);
}

TEST("The server can stop while a client still sends fight messages") {
    Game game;
    Object::Create("listener").Add<FightListener>();
    const Player& player = game.server.player;
    BeginFight(game.server, "duel", {.teams = {{.players = {{.playerId = player.info.id, .battleIndex = 1}}}}});
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(),
                          game.server.MakeFightToken(game.server.player, "duel"));
    CHECK(Eventually([] { return !s_heard.empty(); }, [&] { game.Frames(); }));
    for (int i = 0; i < 5000; ++i) TcpLcMgr::SendCmdWaitingRequest(PVPChatCS{.type = 1});
    game.server.Stop();
    Take();
}

TEST("An exception on the server closes only the fight connection that caused it") {
    TestLog log;
    const Port port(0, false);
    const auto fail = [](auto&, auto&) { throw std::runtime_error("out of memory"); };
    FightServer server(port.GetNumber(), false, fail, [](auto&) {});
    TcpLcClient connection;
    connection.Connect("127.0.0.1", port.GetNumber());
    connection.Send(PVPHeartBeatCS{});
    CHECK(Eventually([&] { return connection.IsLost(); }));
    CHECK_EQ(log.Errors(), 1);
}

TEST("The persistent connection sends the login first, then a heartbeat every three seconds") {
    std::string received;
    std::mutex lock;
    MockServer server([&](MockServer::Connection& connection) {
        for (std::string bytes; !(bytes = connection.Read()).empty();) {
            std::lock_guard guard(lock);
            received += bytes;
        }
    });
    FightClient fight;
    TcpLcMgr::LuanchTcpLC("127.0.0.1", server.Port(), "me");
    for (int i = 0; i < 70; ++i) Engine::Frame(0.1f);
    std::string login = rec::Encode(PVPLoginCS{.token = "me"}), beat("\x08\0", 2), wanted;
    Scramble(login, Frames::channelWord);
    Scramble(beat, Frames::channelWord);
    Frames::AddCommand(wanted, 10001, login);
    Frames::AddCommand(wanted, 1000, beat);
    Frames::AddCommand(wanted, 1000, beat);
    CHECK(Eventually([&] {
        std::lock_guard guard(lock);
        return received == wanted;
    }));
}

TEST("Fight messages arrive whole and in order, at most three per frame, before the loss is reported") {
    std::atomic<bool> more = false;
    MockServer server([&](MockServer::Connection& connection) {
        const std::string all = Message("one") + Message("") + Message("three");
        size_t at = 0;
        for (const size_t cut : {size_t(4), size_t(9), size_t(11), all.size()}) {
            connection.Write(all.substr(at, cut - at));
            at = cut;
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        Eventually([&] { return bool(more); });
        connection.Write(Message("4") + Message("5") + Message("6") + Message("7"));
    });
    FightClient fight;
    TcpLcMgr::LuanchTcpLC("127.0.0.1", server.Port(), "me");
    CHECK(fight.CheckMessages({"one", "", "three"}));
    more = true;
    CHECK(Eventually([] { return TcpLcMgr::GetSocket()->GetState() == TcpSocket::State::Lost; }));  // all received
    for (const Strings& frame : {Strings{"4", "5", "6"}, Strings{"7", "lost"}, Strings{}}) {
        Engine::Frame(0.01f);
        CHECK_EQ(Take(), frame);
    }
}

TEST("Malformed fight messages are dropped with a log line; one that is too long ends the connection") {
    std::atomic<bool> more = false;
    MockServer server([&](MockServer::Connection& connection) {
        connection.Write(std::string("\0\0\0\2nonsense", 12));
        Eventually([&] { return bool(more); });
        connection.Write(Message("sense") + std::string("\x7f\0\0\0\0\0\0\0\0", 9) + Message("never"));
        connection.Read();
    });
    FightClient fight;
    TestLog log;
    TcpLcMgr::LuanchTcpLC("127.0.0.1", server.Port(), "me");
    CHECK(Eventually([&] { return log.Take().size() == 1; }, [] { Engine::Frame(0.01f); }));
    more = true;
    CHECK(fight.CheckMessages({"sense", "lost"}));
}

TEST("The client leaves a fight server that floods it, before memory runs out") {
    MockServer server([](MockServer::Connection& connection) {
        std::string many;
        while (many.size() < 1 << 20) many += Message("much");
        for (int i = 0; i < 64 && connection.Write(many); ++i) {}
    });
    FightClient fight;
    TcpLcMgr::LuanchTcpLC("127.0.0.1", server.Port(), "me");
    CHECK(Eventually([] { return !s_heard.empty() && s_heard.back() == "lost"; }, [] { Engine::Frame(0.01f); }));
    CHECK(s_heard.size() < 1'000'000);
}
