// The channel to the servers, over real sockets.
#include "Announcements.h"
#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Engine.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "Frames.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "NetView.h"
#include "OnReply.h"
#include "Platform.h"
#include "ProtocolId.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "TextLayout.h"
#include "Transfer.h"
#include "XwAppManager.h"
#include "XwCountdown.h"
#include "XwInstanceType.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "areas.h"
#include "backpack.h"
#include "chat.h"
#include "creature_comments.h"
#include "creature_moves.h"
#include "friends.h"
#include "game_session.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "player_account.h"
#include "stamina.h"
#include "wild_encounters.h"

namespace {

Strings s_heard;
Strings TakeHeard() { return std::exchange(s_heard, {}); }

// Hears replies in every way that OnReply offers.
class NetListener : public Component {
protected:
    void Created() override {
        OnReply(&NetListener::OnSettings);
        OnReply(SettingCS::MESSAGE, &NetListener::OnDone);
        OnReply(&NetListener::OnCard, &NetListener::OnNoCard);
        OnReply(BugFatigueSC::MESSAGE, &NetListener::OnDone, QUIET);
        OnReply(CardCommentOperationCS::MESSAGE, &NetListener::OnDone, &NetListener::OnNoCard, OWN_WORDS);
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

// Sends a request for each record of a kind, as some windows do.
class EagerWindow : public Component {
protected:
    void Created() override { OnReply(ServerZoneSC::MESSAGE, &EagerWindow::Refresh); }
    void Refresh() { HttpMgr::HttpCmdRequest(GetSettingInfoCS{}); }
    XW_TEMPLATE(EagerWindow, Component)
};
XW_COMPONENT(EagerWindow)

void Ask(const AnyRequest& request) { HttpMgr::HttpCmdRequest(request); }

}  // namespace

TEST("Replies reach their listeners decoded; refusals are shown unless a listener opts out") {
    Game game;
    Object& window = Object::Create("window");
    window.Add<NetListener>();
    Object::Create("another").Add<NetListener>();
    Ask(SettingCS{.actPush = 7});
    game.Settle();  // parallel requests use separate connections, so the second might be answered first
    Ask(GetSettingInfoCS{});
    game.Settle();
    CHECK_EQ(TakeHeard(), (Strings{"done", "done", "settings 7", "settings 7"}));
    Destroy(window);

    const struct {
        AnyRequest request;
        bool isShown, isShownIfWaiting, isHandled;
    } cases[] = {{GetSettingInfoCS{}, true, true, false},
                 {SendCDKeyCS{}, true, true, true},               // shown although a listener handles it
                 {BugFatigueCS{}, false, true, false},            // QUIET
                 {CardCommentOperationCS{}, false, false, true},  // OWN_WORDS
                 {SwapSkillOrderCS{}, false, true, false}};       // no listener
    for (const auto& one : cases)
        for (const bool waits : {false, true}) {
            const std::string why = std::to_string(one.request.msgId) + (waits ? "等着" : "不等");
            game.server.NextError(why, one.request.msgId);
            HttpMgr::HttpCmdRequest(one.request, waits);
            game.Settle();
            CHECK_EQ(game.Shows(why), waits ? one.isShownIfWaiting : one.isShown, why);
            CHECK_EQ(TakeHeard(), one.isHandled ? Strings{why} : Strings{}, why);
        }

    game.server.EndSession(game.server.player);
    Ask(GetSettingInfoCS{});
    game.Settle();
    CHECK_EQ(TakeHeard(), Strings{"expired 0"});
}

TEST("One request is completed per frame, oldest first; each record goes to event 1, then event 0") {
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
    game.server.Next(TestServer::HANGING);
    Ask(GetSettingInfoCS{});
    CHECK(Eventually([&] { return game.server.CountHanging() == 1; }));
    Ask(GetResetNameConsumeCS{});
    CHECK(Eventually([&] { return game.server.Count(GetResetNameConsumeCS::MESSAGE) == 1; }));
    game.server.Release();
    std::this_thread::sleep_for(std::chrono::milliseconds(50));  // until both replies have arrived
    game.Frames();
    CHECK_EQ(TakeHeard(), (Strings{"1:6005", "0:6005", "1:9201", "0:9201"}));
    game.Frames();
    CHECK_EQ(TakeHeard(), (Strings{"1:6006", "0:6006"}));
}

TEST("With 17 requests under way, only requests with a waiting window are still sent") {
    Game game;
    for (int i = 0; i < 17; ++i) game.server.Next(TestServer::HANGING);
    for (int i = 0; i < 18; ++i) Ask(GetSettingInfoCS{});
    HttpMgr::HttpCmdWaitingRequest(GetResetNameConsumeCS{});
    CHECK_EQ(HttpMgr::CountRequests(), 18);
    game.Settle();
    CHECK_EQ(game.server.Count(GetSettingInfoCS::MESSAGE), 17);
    game.server.Release();
    game.Settle();
    CHECK_EQ(HttpMgr::CountRequests(), 0);
}

TEST("Failed and unreadable replies are logged and shown, and the next request works") {
    struct Case {
        TestServer::Fault fault;
        std::string log;                 // part of the line in the log
        bool isTransferFailure = false;  // the transfer fails, so the player reads NETWORK_CONNECT_FAILED
    };
    const Case cases[] = {
        {TestServer::REFUSED, "status 503", true},
        {TestServer::VANISHED, "partial file", true},
        {TestServer::ENDLESS, "failed: Fail", true},
        {TestServer::WRONG_KEY,
         "message 6005 E_GET_SETTING_PUSH_MSG_6005 in (anonymous namespace)::NetListener: GetSettingInfoSC"},
        {TestServer::CUT_OFF, "ParseCmd Not enough body's data"},
        {TestServer::WRONG_LENGTH, "ParseCmd body's length < 0"},
    };
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = false;
    for (const Case& c : cases) {
        TestLog log;
        game.server.Next(c.fault);
        HttpMgr::HttpCmdWaitingRequest(GetSettingInfoCS{});
        game.Settle();
        const Strings lines = log.Take();
        CHECK_EQ(std::ranges::count_if(lines, [&](auto& line) { return line.find(c.log) != line.npos; }), 1, lines);
        CHECK_EQ(game.ShowsText("NETWORK_CONNECT_FAILED"), c.isTransferFailure, c.log);
        CHECK_EQ(game.ShowsText("ANSWER_UNREADABLE"), !c.isTransferFailure, c.log);
        if (c.isTransferFailure) game.TapText("CONFIRM");
        CHECK_EQ(TakeHeard(), Strings{}, c.log);
        Ask(GetSettingInfoCS{});
        game.Settle();
        const Strings heard = TakeHeard();  // lost replies may come before it
        CHECK(!heard.empty() && heard.back() == "settings 1", c.log);
        if (c.isTransferFailure) continue;
        game.server.Next(c.fault);
        Ask(SendCDKeyCS{.cdkey = "x"});
        game.Settle();
        CHECK_EQ(TakeHeard(), Strings{Text("ANSWER_UNREADABLE")}, c.log);
    }
}

TEST("Replies to closed windows, unknown messages and overlong session ids are ignored") {
    Game game;
    Object& window = Object::Create("window");
    window.Add<NetListener>();
    game.server.Next(TestServer::HANGING);
    game.server.player.Push(987654, ServerStopSC{});
    Ask(GetSettingInfoCS{});
    game.Settle();
    Destroy(window);
    TestLog log;
    game.server.Release();
    game.Settle();
    CHECK(TakeHeard().empty() && log.Take().empty());

    // With a session id that doesn't fit into a frame, no further request could be sent.
    const std::string session = HttpMgr::m_staSessionId;
    game.server.NextReply(LoginSC{.sessionId = std::string(300, 'x')}, LoginCS::MESSAGE);
    Ask(LoginCS{});
    game.Settle();
    CHECK(HttpMgr::m_staSessionId == session && log.Errors() == 1);
}

TEST("In the game, failed requests can be sent again unchanged once the server is back") {
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = true;
    game.server.Stop();
    TestLog log;
    HttpMgr::HttpCmdWaitingRequest(SettingCS{.actPush = 7});
    HttpMgr::HttpCmdWaitingRequest(ResetNameCS{.resetName = "小渡"});
    game.Settle();
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.TapText("PLEASE_TRY_AGAIN");  // the server is still stopped
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED") && TakeHeard().empty());
    const auto ask = [](const char* what, Callback<> yes) {
        XwQueryWindow::ShowQueryWindow("", what, "yes", "no", yes, {});
    };
    ask("a talk?", {});
    ask("a walk?", Callback<>([=] { ask("a swim?", {}); }));
    game.Wait(1);
    game.Tap("yes");
    game.Wait(1);
    game.Tap("no");
    game.Wait(1);  // then the failure is shown again
    game.server.Start();
    HttpMgr::m_staSessionId = "changed meanwhile";
    game.skipsSyncCheck = true;
    game.server.player.items = {{.itemId = Player::CRYSTAL, .itemCount = 100}};
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(TakeHeard(), Strings{"done"});
    CHECK(game.server.player.info.name == "小渡" && game.server.Last<SettingCS>().actPush == 7);  // both were sent
    game.Wait(0.3f);
    game.Wait(1);
    game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
}

TEST("A purchase that is sent again because its reply was lost is made only once") {
    Game game;
    Object::Create("window").Add<NetListener>();
    XwAppManager::m_staHadLogined = true;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    game.server.Next(TestServer::VANISHED, BugFatigueCS::MESSAGE);
    HttpMgr::HttpCmdWaitingRequest(BugFatigueCS{});
    game.Settle();
    for (int i = 0; i < 1100; ++i) game.Poll();  // other requests, for a long time
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(TakeHeard(), Strings{"done"});
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
}

TEST("After hundreds of failed requests, the client still reaches the server once it is back") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.skipsSyncCheck = true;
    TestLog log;
    game.server.Stop();
    for (int i = 0; i < 300; ++i) game.Poll();
    game.server.Start();
    Ask(GetSettingInfoCS{});
    game.Settle();
    CHECK_EQ(TakeHeard(), Strings{"settings 1"});
}

TEST("The client immediately requests an unreadable reply again, without buying twice") {
    Game game;
    TestLog log;
    Object::Create("window").Add<NetListener>();
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    game.server.Next(TestServer::CUT_OFF, BugFatigueCS::MESSAGE);
    HttpMgr::HttpCmdWaitingRequest(BugFatigueCS{});
    game.Settle();
    const Strings heard = TakeHeard();
    CHECK(!heard.empty() && heard.back() == "done", heard);
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
}

TEST("A lost reply is delivered when the player closes the message about the failure") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.server.Next(TestServer::VANISHED);
    HttpMgr::HttpCmdRequest(game.server.Url(), GetSettingInfoCS{}, true, true);
    game.Settle();
    CHECK(TakeHeard().empty());
    game.TapText("CONFIRM");
    CHECK_EQ(TakeHeard(), Strings{"settings 1"});
}

TEST("An old request that the network repeats buys nothing, and consumes no pending messages") {
    Game game;
    Object::Create("window").Add<NetListener>();
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 300});
    const int dew = game.server.player.CountItem(Player::CRYSTAL);
    for (int i = 0; i < 2; ++i) {
        if (i) game.server.player.Push(GetSettingInfoSC{.actPush = 7});
        HttpMgr::HttpRequest(
            game.server.Url("/?n=5"), [](const Transfer&) {},
            XwProtocol::PackMsg(BugFatigueSC::MESSAGE, HttpMgr::m_staSessionId, ""), false);
        game.Settle();
        game.Poll();  // tells the server that all replies have arrived
    }
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), dew - 50);
    CHECK_EQ(TakeHeard(), Strings{"settings 7"});
    game.LogIn();
}

TEST("The records of lost replies come with the next reply, once and up to date") {
    Game game;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 900});
    game.server.player.mails.clear();
    game.LogIn();
    // Of two purchases, the first one's reply gets lost. So do a pushed record and the reply that repeats both.
    game.server.Next(TestServer::VANISHED, BugFatigueCS::MESSAGE);
    for (int i = 0; i < 2; ++i) HttpMgr::HttpCmdRequest(BugFatigueCS{});
    game.Settle();
    Object::Create("window").Add<NetListener>();
    game.server.player.Push(GetSettingInfoSC{.actPush = 7});
    game.server.Next(TestServer::VANISHED, HeartBeatCS::MESSAGE);
    game.Poll();
    game.server.Next(TestServer::CUT_OFF, HeartBeatCS::MESSAGE);
    game.Poll();
    CHECK(TakeHeard().empty());
    game.Poll();
    game.Poll();
    CHECK_EQ(TakeHeard(), (Strings{"done", "settings 7"}));
}  // ~Game checks that client and server agree on the dew that is left

TEST("Lost replies come with the next one; after too many, the player has to log in again") {
    constexpr int GROWN_CREATURES = 150'000;  // bytes of a reply with 500 of them
    for (const auto& [size, ends] : {std::pair(GROWN_CREATURES, false), {1 << 20, true}}) {
        Game game;
        for (int i = 0; i < 10; ++i) {
            game.server.player.Push(1, ErrSC{.msg = std::string(size_t(size), 'x')});
            game.server.Next(TestServer::VANISHED, HeartBeatCS::MESSAGE);
            game.Poll();
        }
        game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), ends);
    }
}

TEST("A player who was offline for hours has to log in again only if a reply was lost") {
    const DateTime noon(2026, 5, 1, 12);
    for (const bool isLost : {false, true}) {
        const FakeClock now(noon);
        Game game;
        if (isLost) game.server.Next(TestServer::VANISHED, HeartBeatCS::MESSAGE);
        game.Poll();
        game.server.player.lastRequest = 0;
        FakeClock::Set(noon.AddSeconds(3600));
        TestClient{game.server, game.server.GetPlayer("other")}.Ask(HeartBeatCS{});
        for (int i = 0; i < 2; ++i) game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), isLost);
    }
}

TEST("Clients that don't number their requests can repeat one after a lost reply, and are rewarded once") {
    TestServer server;
    Player& player = server.player;
    TestClient client{server, player};
    client.LogIn();
    const auto canRepeat = [&](const AnyRequest& request) {
        std::vector<std::string> replies;
        for (int i = 0; i < 2; ++i)
            for (const Frames::Record& record : client.Ask(request))
                if (record.msgId == request.msgId && !record.code) replies.push_back(record.body);
        return replies.size() == 2 && replies[0] == replies[1];
    };
    CHECK(canRepeat(SelectRoleCS{.selectedFormationIds = {Named::LEAFWRAP}}));
    CHECK_EQ(player.cards.size(), 1u);
    const auto tasks = Read<GetTaskListSC>(client.Ask(GetTaskListCS{}), GetTaskListCS::MESSAGE).taskList;
    const TaskData story = *FindRow(tasks, &TaskData::taskId, GetStory(player));
    for (int i = 0; i < 2; ++i) {
        const auto replies = client.Ask(VisitNPCCS{.npcId = int(story.targetId)});
        const auto changed = Read<GetTaskListSC>(replies, ProtocolId::E_UPDATE_TASKLIST_8003).taskList;
        CHECK_EQ(changed.at(0).progress, story.target);  // otherwise the NPC would only chat from now on
    }
    CHECK(canRepeat(CompleteTaskCS{.id = story.id}));
    BeginBattle(player,
                {.kind = XwInstanceType::E_TYPE_NORMAL, .opponent = 1, .enemies = {{.petId = Named::LEAFWRAP}}});
    player.AddItem({.itemId = Named::GRASS_BELL, .itemCount = 2});
    CHECK(canRepeat(CatchPetCS{.itemId = Named::GRASS_BELL, .petId = Named::LEAFWRAP}));
    CHECK_EQ(player.cards.size(), 2u);          // a player's second creature always comes
    for (int fight = 1; fight <= 2; ++fight) {  // both end with the same report
        BeginBattle(player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = Named::A_DOU});
        CHECK(canRepeat(PassLevelCS{}), fight);
        CHECK_EQ(player.Get<Battles>().wins[Named::A_DOU], fight);
    }
}

TEST("Messages wait for an absent player; after too many, the player has to log in again") {
    Game game;
    Player& player = game.server.player;
    for (const auto& [news, ends] : {std::pair{100, false}, {5000, true}}) {
        player.lastRequest = 0;
        for (int i = 0; i < news; ++i) player.Push(FriendPush{.pushState = 1});
        CHECK(player.outbox.size() < 1000);
        game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), ends);
    }
}

TEST("Many large messages of the same kind don't end the session: only the latest are kept") {
    Game game;
    for (int i = 0; i < 10; ++i) game.server.player.Push(1, ErrSC{.msg = std::string(1 << 20, 'x')});
    game.Poll();
    game.Poll();
    CHECK(!game.ShowsText("SESSION_EXPIRED"));
}

TEST("After two replies in the wrong order, the client soon has the right dew, tasks and creatures") {
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 900});
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 5)};
    game.LogIn();
    game.server.Next(TestServer::HANGING, BugFatigueCS::MESSAGE);
    using enum ProtocolId;
    for (const int creatures : {E_GET_CHARACTER_LIST_1401, E_FETTER_UPDATE_CHARACTER_LIST_251108}) {
        game.server.WithLock([&] {
            CountTask(player, TaskKind::FIGHT);
            ++player.cards[0].exp;
            player.Push(creatures, GetCardsSC{.cards = player.cards});
        });
        HttpMgr::HttpCmdRequest(BugFatigueCS{});
        game.Settle();
    }
    game.server.Release();
    game.Settle();
}  // ~Game sends one heartbeat, then compares them with the server's

TEST("If two replies on their way contain the same record, it isn't sent again and again") {
    Game game;
    game.LogIn();
    Object::Create("window").Add<EagerWindow>();
    for (int i = 0; i < 2; ++i) {
        game.server.player.Push(ServerZoneSC{.secondsAheadOfUtc = Days::GetZone()});
        game.server.Next(TestServer::HANGING, BugFatigueCS::MESSAGE);
        Ask(BugFatigueCS{});
        game.Settle();
    }
    game.server.Release();
    game.Settle();
    CHECK_EQ(game.server.Count(GetSettingInfoCS::MESSAGE), 2);
}

TEST("A request fails after a timeout if the server doesn't reply") {
    Game game;
    Transfer::timeout = 0.2f;
    TestLog log;
    for (const bool isOwn : {false, true}) {
        XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = isOwn;
        game.server.Next(TestServer::HANGING);
        HttpMgr::HttpCmdWaitingRequest(GetSettingInfoCS{});
        CHECK(Eventually([] { return HttpMgr::CountRequests() == 0; }, [&] { game.Frames(); }));
        CHECK(game.ShowsText(isOwn ? "OWN_SERVER_SILENT" : "NETWORK_CONNECT_FAILED"));
    }
    Transfer::timeout = 30;
}

TEST("Before the server stops, it warns the players on other machines, but not the host") {
    Game game;
    game.Poll();
    CHECK(!AnnounceEnd(game.server, 9));
    game.server.WithLock([&] { game.server.player.host = "192.168.0.7"; });
    CHECK(AnnounceEnd(game.server, 9));
    game.Poll();
    CHECK(game.Until([&] { return game.Shows(Text("SERVER_SHUT_DOWN_TIP", 9)); }));
}

TEST("Players are told every two minutes while the server can't save, and once when it can again") {
    Game game(Game::IN_THE_WORLD);
    const auto hears = [&](bool isSaved) {  // returns the line that runs across the screen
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
    Clock::Start(Clock::UtcNow().AddSeconds(120));
    CHECK_EQ(hears(false), failed);
    const std::string works = hears(true);
    CHECK(works != "" && works != failed && hears(true) == "");
}

TEST("A player who sends no requests is told, too, when the server stops answering") {
    Game game(Game::IN_THE_WORLD);
    XwQueryWindow::ShowQueryWindow("", "a walk?", "yes", "no", {}, {});
    game.server.Stop();
    for (int i = 0; i < 10 && !game.ShowsText("PLEASE_TRY_AGAIN"); ++i) {
        game.Wait(5);
        game.Settle();
    }
    game.ExpectTextShown("NETWORK_CONNECT_FAILED");
    game.server.Start();
    game.TapText("PLEASE_TRY_AGAIN");
    game.Wait(1);
    game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.Tap("yes");  // the earlier question is still open
}

TEST("The message that the player's own server is silent can be answered while a request is still repeated") {
    Game game(Game::IN_THE_WORLD);
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = true;
    game.server.Stop();
    HttpMgr::HttpCmdWaitingRequest(SettingCS{.actPush = 7});
    for (int i = 0; i < 10 && !game.ShowsText("OWN_SERVER_SILENT"); ++i) game.Wait(2.5f);
    CHECK(NetView::IsWaiting());
    game.TapText("PLEASE_TRY_AGAIN");
    game.Wait(1);
    CHECK(!game.ShowsText("OWN_SERVER_SILENT") && NetView::IsWaiting());
    game.server.Start();
    game.Wait(1);
    CHECK(!NetView::IsWaiting() && game.server.Last<SettingCS>().actPush == 7);
}

TEST("After the machine has slept, countdowns are over, and the network has time to reconnect") {
    Game game(Game::IN_THE_WORLD);
    Object& label = Object::Create("left");
    label.Add<KitLabel>();
    XwCountdown& left = label.Add<XwCountdown>();
    left.SetLeft(3600);
    game.server.Stop();
    Engine::Frame(8 * 3600);
    CHECK(left.IsOver());
    game.Wait(12);
    game.Settle();
    CHECK(!game.ShowsText("NETWORK_CONNECT_FAILED"));
    game.server.Start();
}

TEST("A player can close the messages even if the server has sent 300,000 of them") {
    Game game;
    for (int i = 0; i < 300'000; ++i) XwQueryWindow::ShowNews(std::to_string(i), "", {});
    XwQueryWindow::HideWindowProc();  // each holds the one below it, so this must not recurse too deep
}

TEST("A reply with thousands of waiting messages from other players is still read") {
    Game game;
    game.server.player.mails = {{.msgId = 1, .title = "four"}};
    for (int i = 0; i < 20'000; ++i) game.server.player.Push(BubblingSC());
    game.Poll();
    game.Open("XwMailbox");
    game.ExpectShown("four");
}

TEST("A malicious server can't use up the client's memory with huge replies, texts or lists") {
    constexpr int MANY = 1'000'000;
    std::string answer;
    for (int i = 0; i < MANY; ++i) Frames::AddRecord(answer, {.msgId = UpdataItemMsgSC::MESSAGE});
    CHECK(!XwProtocol::ParseRspCmd(answer));
    CHECK(TextLayout::Make(std::string(MANY, '['), {.markup = true})->letters.size() < MANY / 50);

    Object &list = Object::Create("list"), &row = Object::Create("row");
    CHECK_THROWS([&] {
        for (int i = 0; i < MANY; ++i) Copy(row, list);
        return 0;
    }());
    Destroy(list);
    CHECK_THROWS(Copy(row));  // destroyed objects count until their memory is freed
    Engine::Frame(0.02f);
    CHECK(Copy(row));
}

TEST("A malicious server can't make the client send thousands of requests at once") {
    Game game;
    game.skipsSyncCheck = true;
    for (int i = 0; i < 1000; ++i)  // the client answers each of these with a request that covers the screen
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL,
                             RspMsgCntx{PlayerSC::MESSAGE, 0, rec::Encode(PlayerSC())});
    CHECK(HttpMgr::CountRequests() < 100, HttpMgr::CountRequests());
}

TEST("A player has to log in again when a friend's server fills the memory of the client") {
    Game game;
    game.skipsSyncCheck = true;
    HttpMgr::maxMemoryGrowth = 200;
    game.Poll();
    CHECK(XwAppManager::m_staHadLogined);
    {
        const std::string kept(300'000'000, 'x');
        game.Poll();
        CHECK(!XwAppManager::m_staHadLogined && game.ShowsText("SESSION_EXPIRED"), kept.size());
    }
    game.TapText("CONFIRM");
    CHECK(game.Until([&] { return game.ShowsText("LOGIN_ENTER"); }));
    game.LogIn();
    game.Poll();
    CHECK(XwAppManager::m_staHadLogined && !game.ShowsText("SESSION_EXPIRED"));
}

TEST("A malicious server can't keep the client busy for minutes with a reply of many records") {
    constexpr int MANY = 1000;
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    GetCardsSC creatures;  // records take longer for players with many of them
    for (int i = 1; i <= int(rec::MAX_ROWS); ++i) creatures.cards.push_back({.id = CreatureId(i), .cardId = 1});
    player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, creatures);
    game.Poll();

    HttpMgr::maxSecondsPerReply = 0.1;
    for (int i = 0; i < MANY; ++i) player.Push(UpdataItemMsgSC{});
    player.Push(ResetNameSC{.playerId = player.info.id, .resetName = "last"});
    game.Poll();
    CHECK(XwPlayer::Instance->m_name != "last");
}
