// From the start to the login scene, into the game, and back.
#include "AsyncLoadingScene.h"
#include "DialogueMgr.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "Scenes.h"
#include "Screen.h"
#include "Settings.h"
#include "TestLog.h"
#include "Transfer.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwComeResourceWindow.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGame.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSystemInfo.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwWaitingWindow.h"
#include "battle_pass.h"
#include "chat.h"
#include "creature.h"
#include "game_session.h"
#include "login_server.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_items.h"

namespace {

std::string Domain(const TestServer& server) { return server.Url("").substr(0, server.Url("").find('/', 8)); }

}  // namespace

TEST("A first start registers the device once and leads to the login scene") {
    Game game;
    XwPlatformDataMgr::m_platformInfo.m_domain = Domain(game.server);
    for (int start = 0; start < 2; ++start) {
        Scenes::Load("main");
        XwGame::Begin();
        CHECK_EQ(Scenes::GetActiveName(), "LoginWindow");
        game.server.Next(TestServer::HANGING);  // the login scene shows no waiting window for it
        HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
        game.Frames(3);
        CHECK(!IsActive(Engine::FindOne<XwWaitingWindow>()));
        game.server.Release();
        game.Wait(0.2f);
        game.Settle();
    }
    CHECK_EQ(game.server.Count(RegisterDeviceWCS::MESSAGE), 1);
    const auto device = game.server.Last<RegisterDeviceWCS>();
    CHECK_EQ(device.md5, XwUtils::GetMD5(XwSystemInfo::GetInfo() + std::to_string(device.regTime) + "bellwildstart"));
    XwPlatformDataMgr::m_platformInfo = {};
}

TEST("If the login server has to be asked first, the start waits for its reply") {
    Game game;
    XwPlatformDataMgr::m_platformInfo.m_domain = Domain(game.server);
    XwPlatformDataMgr::m_platformInfo.m_checkServerSwitchOnLaunch = true;
    XwGame::CancelHeartBeat();
    Scenes::Load("main");
    game.server.Stop();
    XwGame::Begin();
    TestLog log;
    game.Settle();
    CHECK(game.ShowsText("NETWORK_CONNECT_FAILED") && !game.Visible("RetryButton"));
    game.Wait(5);
    CHECK(game.Visible("RetryButton"));
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(Scenes::GetActiveName(), "main");

    game.server.Start();
    game.server.NextReply(CheckShieldSysWSC{.shieldSys = {3, 6}}, CheckShieldSysWCS::MESSAGE);
    game.TapText("PLEASE_TRY_AGAIN");
    CHECK_EQ(Scenes::GetActiveName(), "LoginWindow");
    CHECK(!XwFunctionOpenDataMgr::IsFuncOpen(3) && XwFunctionOpenDataMgr::IsFuncOpen(4) && XwAppManager::IsApCheck());

    XwAppManager::SetForApCheck(false);
    XwFunctionOpenDataMgr::m_unopenBtnList.clear();
    XwPlatformDataMgr::m_platformInfo = {};
}

TEST("Entering the game requests the data for red dots once") {
    Game game(Game::IN_THE_WORLD);
    CHECK_EQ(game.server.Count(BattlePassRedPointCS::MESSAGE), 1);
}

TEST("Heartbeats carry the server's time; the chat of all servers is polled") {
    Game game;
    const auto beats = [&] { return game.server.Count(HeartBeatCS::MESSAGE); };
    const auto polls = [&] { return game.server.Count(SendWordChatCS::MESSAGE); };
    game.server.player.Push(SyncServerTimeSC{.serverSyncTimestamp = 1000000});
    HttpMgr::HttpCmdWaitingRequest(GetSettingInfoCS{});
    game.Settle();
    game.Wait(9);
    game.Settle();
    CHECK(beats() == 0 && polls() == 1);
    game.Wait(1);
    game.Settle();
    CHECK_EQ(beats(), 1);
    const int64_t told = game.server.Last<HeartBeatCS>().serverSyncTimestamp;
    CHECK(told > 1008000 && told < 1010000);
    game.Wait(10);
    game.Settle();
    CHECK(beats() == 2 && polls() == 2);
    game.server.Next(TestServer::CUT_OFF, GetSettingInfoCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
    game.Settle();  // an additional heartbeat fetches the reply
    CHECK(beats() == 3 && game.server.Last<HeartBeatCS>().serverSyncTimestamp > told);

    XwGame::CancelHeartBeat();
    game.Wait(20);
    game.Settle();
    CHECK(beats() == 3 && polls() == 2);
}

TEST("When a session ends, the game says why and returns to the login") {
    const struct {
        const char* text;
        void (*end)(Game&);
    } cases[] = {
        {"SESSION_EXPIRED",
         [](Game& game) {
             game.server.EndSession(game.server.player);
             HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
         }},
        {"SPEED_UP_TIPS",
         [](Game& game) {
             game.server.NextError("too fast", HeartBeatCS::MESSAGE);
             game.Wait(10);
         }},
    };
    for (const auto& c : cases) {
        Game game;
        Scenes::Load("City");
        c.end(game);
        game.Settle();
        CHECK(game.ShowsText(c.text) && !XwAppManager::m_staHadLogined);
        game.Wait(0.3f);
        game.server.EndSession(game.server.player);
        HttpMgr::HttpCmdRequest(GetSettingInfoCS{});  // periodic requests go on
        game.Settle();
        Keys::Press("Enter");
        game.Wait(3);
        CHECK_EQ(Scenes::GetActiveName(), "LoginWindow", c.text);
        CHECK(game.ShowsText("LOGIN_ENTER") && !XwAppManager::m_needAutoRelogin);
    }
}

TEST("Logging in on a second client ends the session of the first, which doesn't log in again") {
    Game game;
    // The other client: what it sends, and the first record that comes back.
    std::string session(Frames::NO_SESSION);
    const auto ask = [&](const AnyRequest& request) {
        Frames::Record reply;
        HttpMgr::HttpRequest(
            game.server.Url(),
            [&](const Transfer& transfer) {
                std::string_view bytes = transfer.Body();
                Frames::TakeRecord(bytes, reply, bytes.size());
            },
            Frames::PackRequest({session, request.msgId, request.body}), false);
        game.Settle();
        return reply;
    };
    const std::string code = game.server.MakeLoginCode(game.server.player);
    const Frames::Record entered = ask(LoginCS{.account = code});
    session = rec::Decode<LoginSC>(entered.body).sessionId;
    game.Poll();
    CHECK(game.ShowsText("SESSION_EXPIRED"));
    game.TapText("CONFIRM");
    game.Until([] { return Scenes::GetActiveName() == "LoginWindow"; });
    game.Wait(60);
    game.Settle();
    CHECK(game.ShowsText("LOGIN_ENTER"));
    CHECK_EQ(ask(HeartBeatCS{}).msgId, HeartBeatCS::MESSAGE);
}

TEST("A damaged reply to a heartbeat isn't taken for cheating") {
    Game game;
    for (const TestServer::Fault fault : {TestServer::CUT_OFF, TestServer::WRONG_LENGTH}) {
        game.server.Next(fault, HeartBeatCS::MESSAGE);
        game.Wait(10);
        game.Settle();
        CHECK(!game.ShowsText("SPEED_UP_TIPS") && XwAppManager::m_staHadLogined, int(fault));
    }
}

TEST("A second player on the same client has their own avatar and sees their windows") {
    Game game(Game::IN_THE_WORLD);
    game.Wait(3);
    game.Settle();
    game.Open("XwMailbox");
    DialogueMgr::F_Start("UICinema(true)\nCameraMove((24.5*-16*0),9)\n");  // hides all windows
    game.Wait(1);
    game.server.EndSession(game.server.player);
    HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
    game.Settle();
    game.TapText("CONFIRM");
    game.Until([] { return !XwPlayer::Instance->GetId(); });
    CHECK(!game.Visible("XwMailbox"));  // its player is logged out
    game.Wait(3);
    Player& next = game.server.GetPlayer("next");
    game.server.CreateAvatar(next, "石头", "VN2_Hero_Du");
    game.LogIn(game.server.MakeLoginCode(next));
    game.Wait(5);
    game.Settle();
    CHECK(XwMainPlayerController::m_self && XwMainPlayerController::m_self->GetPlayerId() == next.info.id);
    CHECK(XwUIWindowMgr::m_self->GetObject().GetBelow<KitCamera>(true)->IsEnabled());
}

TEST("The next player gets no data of the one who has logged out") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.Push(StartLevelSC{.reward = {{.itemId = Named::GRASS_BELL}}});  // for a fight that won't begin
    game.Poll();
    CHECK(!XwBattleDataMgr::m_battleRewardList.empty());
    XwGame::GobackToLoginWindow();
    game.Wait(3);
    CHECK(XwBattleDataMgr::m_battleRewardList.empty());
    CHECK_EQ(HttpMgr::MakeHeartBeat().serverSyncTimestamp, 0);  // the next server has a clock of its own
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401,
                            GetCardsSC{.cards = {{.id = 7, .cardId = Named::LEAFWRAP, .level = 9}}});
    Player& next = game.server.GetPlayer("next");
    game.server.CreateAvatar(next, "石头", "VN2_Hero_Du");
    game.LogIn(game.server.MakeLoginCode(next));
    CHECK(XwPlayer::Instance->GetId() == next.info.id && XwCharacterDataMgr::Instance->m_pbCharacterList.empty());
}

TEST("Returning to the login works while another scene is loading") {
    Game game(Game::AT_THE_START);
    game.LogIn();
    CHECK(game.Until([] { return AsyncLoadingScene::mStaIsLoadingNow; }));
    game.server.Next(TestServer::HANGING);  // the login scene shows no waiting window for it
    HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
    XwGame::GobackToLoginWindow();
    game.Wait(3);
    CHECK(Scenes::GetActiveName() == "LoginWindow" && !AsyncLoadingScene::mStaIsLoadingNow);
    CHECK(!IsActive(Engine::FindOne<XwWaitingWindow>()));
    game.server.Release();

    game.LogIn();
    CHECK(game.Until([] { return AsyncLoadingScene::mStaIsLoadingNow; }));
    game.server.EndSession(game.server.player);
    HttpMgr::HttpCmdRequest(GetSettingInfoCS{});
    game.Settle();
    // other requests open the window again
    game.Wait(5);
    game.Settle();
    game.TapText("CONFIRM");
    game.Wait(5);
    CHECK_EQ(Scenes::GetActiveName(), "LoginWindow");

    game.LogIn();
    bool isThere = false;
    const Callback<> arrive([&] { isThere = true; });
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE_FINISH, arrive);
    CHECK(game.Until([&] { return isThere; }));
    Messenger::RemoveListener(XwMacro::CST_SWITCH_SCENE_FINISH, arrive);
    game.Wait(0.1f);
    CHECK(AsyncLoadingScene::mStaIsLoadingNow);  // the loading window is still fading out
    XwGame::GobackToLoginWindow();
    game.Wait(5);
    CHECK_EQ(Scenes::GetActiveName(), "LoginWindow");
}

TEST("Config tables stay loaded when a player logs out and in again") {
    Game game(Game::AT_THE_START);
    game.Wait(2);
    const auto bell = XwItemDataMgr::GetLocalItemInfo(Named::GRASS_BELL);
    game.LogIn();
    game.Wait(5);
    game.Settle();
    XwGame::GobackToLoginWindow();
    game.Wait(5);
    CHECK(Scenes::GetActiveName() == "LoginWindow" && XwItemDataMgr::GetLocalItemInfo(Named::GRASS_BELL) == bell);
}

TEST("The countdown to a server's stop and the list of received items end at the logout") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.Push(ServerStopSC{.count_down = 12});
    game.Poll();
    game.Wait(1);
    CHECK(game.Visible("ComeUpTipsWindow_UI Root(Clone)"));
    for (int i = 0; i < 20; ++i) XwComeResourceWindow::AddTipContent("蜂蜜 1", 0);
    game.Wait(1);
    game.ExpectShown("蜂蜜 1");
    XwGame::GobackToLoginWindow();
    game.Wait(3);
    CHECK(!game.Shows("蜂蜜 1"));
    game.LogIn();
    CHECK(!game.Visible("ComeUpTipsWindow_UI Root(Clone)"));
    game.Wait(12);
    game.Settle();
    CHECK(XwAppManager::m_staHadLogined && Scenes::GetActiveName() != "LoginWindow");
}

TEST("Every screen shows the view of 16:9, and more on its longer side, up to a limit") {
    const struct {
        Size screen;
        Rect picture;
        Vec2 half;  // half the size of the visible area, in units
    } cases[] = {{{1920, 1080}, {0, 0, 1920, 1080}, {16, 9}},       {{1024, 768}, {0, 0, 1024, 768}, {16, 12}},
                 {{1440, 960}, {0, 0, 1440, 960}, {16, 10.66667f}}, {{1600, 720}, {0, 0, 1600, 720}, {20, 9}},
                 {{1080, 1920}, {0, 555, 1080, 810}, {16, 12}},     {{3840, 1080}, {624, 0, 2592, 1080}, {21.6f, 9}}};
    Object& eye = Object::Create("eye");
    KitCamera& camera = eye.Add<KitCamera>();
    camera.SetOrthoSize(9);
    XwAppManager::SetCameraViewportRect(eye, false);
    for (const auto& c : cases) {
        Screen::SetSize(c.screen);
        CHECK(camera.GetPixels() == c.picture);
        CHECK((camera.GetHalfView() - c.half).Length() < 0.001f);
    }
    Screen::SetSize({1280, 720});
    Engine::Reset();
}
