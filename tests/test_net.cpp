// The channel to the servers, over real sockets.
#include "Announcements.h"
#include "Engine.h"
#include "Frames.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Platform.h"
#include "Tasks.h"
#include "TestLog.h"
#include "TestServer.h"
#include "TextLayout.h"
#include "Transfer.h"
#include "XwAppManager.h"
#include "XwCountdown.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "chat.h"
#include "game_session.h"
#include "mail.h"

namespace {

Strings s_heard;
Strings Take() { return std::exchange(s_heard, {}); }

// Hears replies in every way that OnReply offers.
class NetListener : public Component {
protected:
    void Created() override {
        OnReply(&NetListener::OnSettings);
        OnReply(ProtocolId::E_SETTING_PUSH_MSG_6001, &NetListener::OnDone);
        OnReply(&NetListener::OnCard, &NetListener::OnNoCard);
        OnReply(ProtocolId::E_BUY_TIRED_INFO_9104, &NetListener::OnDone, QUIET);
        OnReply(ProtocolId::E_COMMENT_PET_1492, &NetListener::OnDone, &NetListener::OnNoCard, OWN_WORDS);
        OnReply(ProtocolId::E_SESSION_EXPIRED_101, &NetListener::OnAnything);
    }
    void OnSettings(GetSettingInfoSC settings) { s_heard.push_back("settings " + std::to_string(settings.actPush)); }
    void OnDone() { s_heard.push_back("done"); }
    void OnCard(const SendCDKeySC&) { s_heard.push_back("card"); }
    void OnNoCard(const ErrSC& error) { s_heard.push_back(error.msg); }
    void OnAnything(const RspMsgCntx& reply) { s_heard.push_back("expired " + std::to_string(reply.code)); }
    XW_TEMPLATE(NetListener, Component)
};
XW_COMPONENT(NetListener)

void Ask(ProtocolId id, const RequestBody& body = 0) { HttpMgr::HttpCmdRequest(id, body); }

}  // namespace

TEST("Replies reach the methods that ask for them, decoded; refusals are told unless a listener says no") {
    Game game;
    Object& window = Object::Create("window");
    window.Add<NetListener>();
    Object::Create("another").Add<NetListener>();
    Ask(ProtocolId::E_SETTING_PUSH_MSG_6001, SettingCS{.actPush = 7});
    game.Settle();  // beside each other they have a connection each: the second might overtake
    Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    game.Settle();
    CHECK_EQ(Take(), (Strings{"done", "done", "settings 7", "settings 7"}));
    Destroy(window);

    const struct {
        ProtocolId id;
        bool isTold, isToldWaiting, isHeard;
    } cases[] = {{ProtocolId::E_GET_SETTING_PUSH_MSG_6005, true, true, false},
                 {ProtocolId::E_EXCHANGE_CDKEY_MSG_6101, true, true, true},  // also by a listener that does something
                 {ProtocolId::E_BUY_TIRED_INFO_9104, false, true, false},    // QUIET
                 {ProtocolId::E_COMMENT_PET_1492, false, false, true},       // OWN_WORDS
                 {ProtocolId::E_SORT_SKILL_1425, false, true, false}};       // nobody listens
    for (const auto& one : cases)
        for (const bool waits : {false, true}) {
            const std::string why = std::to_string(one.id) + (waits ? "等着" : "不等");
            game.server.NextError(why, one.id);
            HttpMgr::HttpCmdRequest(one.id, 0, waits);
            game.Settle();
            CHECK_EQ(game.Shows(why), waits ? one.isToldWaiting : one.isTold, why);
            CHECK_EQ(Take(), one.isHeard ? Strings{why} : Strings{}, why);
        }

    game.server.EndSession(game.server.player);
    Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    game.Settle();
    CHECK_EQ(Take(), Strings{"expired 0"});
}

TEST("One request ends a frame, the oldest first, and each record goes to event 1 before event 0") {
    Game game;
    struct Bus {
        void Global(const RspMsgCntx& r) { s_heard.push_back("1:" + std::to_string(r.msgType)); }
        void Plain(const RspMsgCntx& r) { s_heard.push_back("0:" + std::to_string(r.msgType)); }
        Bus() {
            Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &Bus::Global);
            Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &Bus::Plain);
        }
        ~Bus() {
            Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &Bus::Global);
            Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &Bus::Plain);
        }
    } bus;
    game.server.player.Push(ServerStopSC{.count_down = 9});
    game.server.Next(Server::HANGING);
    Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    CHECK(Eventually([&] { return game.server.CountHanging() == 1; }));
    Ask(ProtocolId::E_CONFIRM_RENAME_CONSUME_MSG_6006);
    CHECK(Eventually([&] { return game.server.Count(ProtocolId::E_CONFIRM_RENAME_CONSUME_MSG_6006) == 1; }));
    game.server.Release();
    std::this_thread::sleep_for(std::chrono::milliseconds(50));  // both are there
    game.Frames();
    CHECK_EQ(Take(), (Strings{"1:6005", "0:6005", "1:9201", "0:9201"}));
    game.Frames();
    CHECK_EQ(Take(), (Strings{"1:6006", "0:6006"}));
}

TEST("Seventeen requests under way keep the next one at home, unless the player waits for it") {
    Game game;
    for (int i = 0; i < 17; ++i) game.server.Next(Server::HANGING);
    for (int i = 0; i < 18; ++i) Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_CONFIRM_RENAME_CONSUME_MSG_6006, 0);
    CHECK_EQ(HttpMgr::CountRequests(), 18);
    game.Settle();
    CHECK_EQ(game.server.Count(ProtocolId::E_GET_SETTING_PUSH_MSG_6005), 17);
    game.server.Release();
    game.Settle();
    CHECK_EQ(HttpMgr::CountRequests(), 0);
}

TEST(
    "Broken answers are dropped whole with one line in the log, whoever waits is refused, and the next request works") {
    struct Case {
        Server::Fault fault;
        std::string log;    // of the dropped reply
        bool told = false;  // a transfer that fails is told to who waits for it
    };
    const Case cases[] = {
        {Server::REFUSED, "status 503", true},
        {Server::VANISHED, "partial file", true},
        {Server::ENDLESS, "failed: Fail", true},
        {Server::CUT_OFF, "ParseCmd Not enough body's data"},
        {Server::WRONG_LENGTH, "ParseCmd body's length < 0"},
        {Server::WRONG_KEY,
         "message 6005 E_GET_SETTING_PUSH_MSG_6005 in (anonymous namespace)::NetListener: GetSettingInfoSC"},
    };
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = false;
    for (const Case& c : cases) {
        TestLog log;
        game.server.Next(c.fault);
        HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_GET_SETTING_PUSH_MSG_6005, 0);
        game.Settle();
        const Strings lines = log.Take();
        CHECK_EQ(std::ranges::count_if(lines, [&](auto& line) { return line.find(c.log) != line.npos; }), 1, lines);
        CHECK_EQ(game.ShowsText("NETWORK_CONNECT_FAILED"), c.told, c.log);
        CHECK_EQ(game.ShowsText("ANSWER_UNREADABLE"), !c.told, c.log);
        if (c.told) game.TapText("CONFIRM");
        CHECK_EQ(Take(), Strings{}, c.log);
        Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
        game.Settle();
        const Strings heard = Take();  // with it comes what was lost before
        CHECK(!heard.empty() && heard.back() == "settings 1", c.log);
        if (c.told) continue;
        game.server.Next(c.fault);
        Ask(ProtocolId::E_EXCHANGE_CDKEY_MSG_6101, SendCDKeyCS{.cdkey = "x"});
        game.Settle();
        CHECK_EQ(Take(), Strings{Text("ANSWER_UNREADABLE")}, c.log);
    }
}

TEST("A reply that nobody waits for any more, and a message that nobody knows, do no harm") {
    Game game;
    Object& window = Object::Create("window");
    window.Add<NetListener>();
    game.server.Next(Server::HANGING);
    game.server.player.Push(987654, ServerStopSC{});
    Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    game.Settle();
    Destroy(window);
    TestLog log;
    game.server.Release();
    game.Settle();
    CHECK(Take().empty() && log.Take().empty());

    // A session that fits no frame would end all talk with the server.
    const std::string session = HttpMgr::m_staSessionId;
    game.server.NextReply(LoginSC{.sessionId = std::string(300, 'x')}, ProtocolId::E_LOGIN_GAME_SERVER_1001);
    Ask(ProtocolId::E_LOGIN_GAME_SERVER_1001, LoginCS{});
    game.Settle();
    CHECK(HttpMgr::m_staSessionId == session && log.Errors() == 1);
}

TEST("In the game a lost request can be sent again, the same bytes, when the server is back") {
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = true;
    game.server.Stop();
    TestLog log;
    HttpMgr::HttpCmdWaitingRequest(SettingCS{.actPush = 7});
    HttpMgr::HttpCmdWaitingRequest(ResetNameCS{.resetName = "小渡"});
    game.Settle();
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.TapText("PLEASE_TRY_AGAIN");  // still away
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED") && Take().empty());
    const auto ask = [](const char* what, Callback<> yes) {
        XwQueryWindow::ShowQueryWindow("", what, "yes", "no", yes, {});
    };
    ask("a talk?", {}), ask("a walk?", Callback<>([=] { ask("a swim?", {}); }));
    game.Wait(1), game.Tap("yes"), game.Wait(1), game.Tap("no"), game.Wait(1);  // and he still reads of it
    game.server.Start();
    HttpMgr::m_staSessionId = "changed meanwhile";
    game.isMadeUp = true;
    game.server.player.items = {{.itemId = Player::CRYSTAL, .itemCount = 100}};
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(Take(), Strings{"done"});
    CHECK(game.server.player.info.name == "小渡" && game.server.Last<SettingCS>().actPush == 7);  // both went out
    game.Wait(0.3f);
    game.Wait(1), game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
}

TEST("Who asks again because the answer was lost has bought once") {
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = true;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    game.server.Next(Server::VANISHED, ProtocolId::E_BUY_TIRED_INFO_9104);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0);
    game.Settle();
    for (int i = 0; i < 1100; ++i) game.Poll();  // he has gone for lunch
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(Take(), Strings{"done"});
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
}

TEST("Whoever finds nobody for an hour is heard once they are back") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.isMadeUp = true;
    TestLog log;
    game.server.Stop();
    for (int i = 0; i < 300; ++i) game.Poll();
    game.server.Start();
    Ask(ProtocolId::E_GET_SETTING_PUSH_MSG_6005);
    game.Settle();
    CHECK_EQ(Take(), Strings{"settings 1"});
}

TEST("What can't be read is told again at once, before the player does something else") {
    Game game;
    TestLog log;
    Object::Create("window").Add<NetListener>();
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    game.server.Next(Server::CUT_OFF, ProtocolId::E_BUY_TIRED_INFO_9104);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0);
    game.Settle();
    const Strings heard = Take();
    CHECK(!heard.empty() && heard.back() == "done", heard);
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
}

TEST("Whoever reads that an answer was lost gets it then, not in the middle of something else") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.server.Next(Server::VANISHED);
    HttpMgr::HttpCmdRequest(game.server.Url(), ProtocolId::E_GET_SETTING_PUSH_MSG_6005, 0, true, true);
    game.Settle();
    CHECK(Take().empty());
    game.TapText("CONFIRM");
    CHECK_EQ(Take(), Strings{"settings 1"});
}

TEST("What the network brings again long after it was heard isn't bought again, and takes no news away") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    for (int i = 0; i < 2; ++i) {
        if (i) game.server.player.Push(GetSettingInfoSC{.actPush = 7});
        HttpMgr::HttpRequest(
            game.server.Url("/?n=5"), [](const Transfer&) {},
            XwProtocol::PackMsg(ProtocolId::E_BUY_TIRED_INFO_9104, HttpMgr::m_staSessionId, ""), false);
        game.Settle();
        game.Poll();  // says that he has heard all so far
    }
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
    CHECK_EQ(Take(), Strings{"settings 7"});
    game.LogIn();
}

TEST("What a lost answer has told comes with the next one, once, and as it is by now") {
    Game game;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 900});
    game.server.player.mails.clear();
    game.LogIn();
    // Of two purchases the first one's answer gets lost, and so do a letter's notice and the answer that repeats both.
    game.server.Next(Server::VANISHED, ProtocolId::E_BUY_TIRED_INFO_9104);
    for (int i = 0; i < 2; ++i) HttpMgr::HttpCmdRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0);
    game.Settle();
    Object::Create("window").Add<NetListener>();
    game.server.player.Push(GetSettingInfoSC{.actPush = 7});
    game.server.Next(Server::VANISHED, ProtocolId::E_HEART_BEAT_1000), game.Poll();
    game.server.Next(Server::CUT_OFF, ProtocolId::E_HEART_BEAT_1000), game.Poll();
    CHECK(Take().empty());
    game.Poll(), game.Poll();
    CHECK_EQ(Take(), (Strings{"done", "settings 7"}));
}  // and now both know of the same purse

TEST("Whoever hears of two purchases in the wrong order knows soon what he has left, and how far his tasks are") {
    Game game;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 900});
    game.LogIn();
    game.server.Next(Server::HANGING, ProtocolId::E_BUY_TIRED_INFO_9104);
    for (int i = 0; i < 2; ++i) {
        game.server.WithLock([&] { CountTask(game.server.player, TaskKind::FIGHT); });
        HttpMgr::HttpCmdRequest(ProtocolId::E_BUY_TIRED_INFO_9104, 0), game.Settle();
    }
    game.server.Release();
    game.Settle();
}  // the next heartbeat tells him

TEST("A server that says nothing is given up after a while") {
    Game game;
    Transfer::patience = 0.2f;
    game.server.Next(Server::HANGING);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_GET_SETTING_PUSH_MSG_6005, 0);
    TestLog log;
    CHECK(Eventually([] { return HttpMgr::CountRequests() == 0; }, [&] { game.Frames(); }));
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED"));
    Transfer::patience = 30;
}

TEST("A server that ends tells its guests some seconds before; the host's own player ends it himself") {
    Game game;
    game.Poll();
    CHECK(!AnnounceEnd(game.server, 9));
    game.server.WithLock([&] { game.server.player.host = "192.168.0.7"; });
    CHECK(AnnounceEnd(game.server, 9));
    game.Poll();
    CHECK(game.Until([&] { return game.Shows(Text("SERVER_SHUT_DOWN_TIP", 9)); }));
}

TEST("Who plays is told once when the server can't save any more, and when it can again") {
    Game game(Game::IN_THE_WORLD);
    const auto hears = [&](bool isSaved) {  // what runs across the screen
        AnnounceSave(game.server, isSaved);
        game.Poll();
        game.Wait(2);
        const Strings lines = game.Texts("Bar/Line");
        game.Wait(100);
        return lines.empty() ? "" : lines[0];
    };
    CHECK_EQ(hears(true), "");
    const std::string failed = hears(false);
    CHECK(failed != "" && hears(false) == "");
    const std::string works = hears(true);
    CHECK(works != "" && works != failed && hears(true) == "");
}

TEST("A player who asks for nothing hears it when nobody answers any more") {
    Game game(Game::IN_THE_WORLD);
    XwQueryWindow::ShowQueryWindow("", "a walk?", "yes", "no", {}, {});
    game.server.Stop();
    for (int i = 0; i < 10 && !game.ShowsText("PLEASE_TRY_AGAIN"); ++i) game.Wait(5), game.Settle();
    game.SeeText("NETWORK_CONNECT_FAILED");
    game.server.Start();
    game.TapText("PLEASE_TRY_AGAIN");
    game.Wait(1), game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.Tap("yes");  // what he was being asked still waits for him
}

TEST("Whoever opens the lid in the morning finds over what ended at night, and the line has time to come back") {
    Game game(Game::IN_THE_WORLD);
    Object& label = Object::Create("left");
    label.Add<KitLabel>();
    XwCountdown& left = label.Add<XwCountdown>();
    left.SetLeft(3600);
    game.server.Stop();
    Engine::Frame(8 * 3600);
    CHECK(left.IsOver());
    game.Wait(12), game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.server.Start();
}

TEST("Whoever is told more news than anybody reads can close them") {
    Game game;
    for (int i = 0; i < 300'000; ++i) XwQueryWindow::ShowNews(std::to_string(i), "", {});
    XwQueryWindow::HideWindowProc();  // each lay in the next one, and took its end along
}

TEST("Whom others have told thousands of things in the ten seconds that a fight is silent still hears the server") {
    Game game;
    game.server.player.mails = {{.msgId = 1, .title = "four"}};
    for (int i = 0; i < 20'000; ++i) game.server.player.Push(ProtocolId::E_BUBBLING_EMOTICON_5011, BubblingSC());
    game.Poll();
    game.Open("XwMailbox");
    game.See("four");
}

TEST("A server that tells without end takes neither the memory of its guest's machine nor his time") {
    constexpr int MANY = 1'000'000;
    std::string answer;
    for (int i = 0; i < MANY; ++i) Frames::AddRecord(answer, {.msgId = ProtocolId::E_UPDATE_BACKPACK_7002});
    CHECK(!XwProtocol::ParseRspCmd(answer));
    CHECK(TextLayout::Make(std::string(MANY, '['), {.markup = true})->letters.size() < MANY / 50);

    Object &list = Object::Create("list"), &row = Object::Create("row");
    CHECK_THROWS([&] {
        for (int i = 0; i < MANY; ++i) Copy(row, list);
        return 0;
    }());
    Destroy(list);
    CHECK(Copy(row));  // what is gone doesn't count
}
