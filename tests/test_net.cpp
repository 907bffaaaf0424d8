#include "Engine.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Platform.h"
#include "Scramble.h"
#include "Server.h"
#include "Test.h"
#include "TestLog.h"
#include "TestServer.h"
#include "XwProtocol.h"
#include "game_session.h"

namespace {

struct Net {
    Server server;
    Net() {
        HttpMgr::m_staCmdUrl = server.Url();
        HttpMgr::m_staSessionId = Frames::NO_SESSION;
        Object::Create("net").Add<HttpMgr>();
    }
    ~Net() { Engine::Reset(); Platform::Stop(); }
    void Settle() {
        CHECK(Until([] { return HttpMgr::CountRequests() == 0; }, [] { Platform::Pump(); Engine::Frame(0); }));
    }
    void LogIn() {
        HttpMgr::HttpCmdRequest(ProtocolId::E_LOGIN_GAME_SERVER_1001, LoginCS{.account = server.MakeLoginCode(server.player)});
        Settle();
    }
};

Strings s_heard;
class NetEar : public Component {
protected:
    void Created() override {
        OnReply(ProtocolId::E_CREATE_PLAYER_1002, &NetEar::OnPlayer);
        OnReply(ProtocolId::E_GET_SETTING_PUSH_MSG_6005, &NetEar::OnSettings);
        OnReply(ProtocolId::E_HEART_BEAT_1000, &NetEar::OnBeat);
    }
    void OnPlayer(const PlayerSC& p) { s_heard.push_back("player " + p.name); }
    void OnSettings(GetSettingInfoSC p) { s_heard.push_back("settings " + std::to_string(p.actPush)); }
    void OnBeat() { s_heard.push_back("beat"); }
    XW_TEMPLATE(NetEar, Component)
};
XW_COMPONENT(NetEar)

}  // namespace

#include "Game.h"
#include "XwPopupWindow.h"
TEST("game smoke") {
    Game game;
    CHECK(HttpMgr::m_staSessionId.size() == 32);
    XwPopupWindow::ShowPopupWindow("hello");
    game.Frames(3);
    CHECK(game.Shows("hello"));
}
TEST("net smoke") {
    Net net;
    Object::Create("ear").Add<NetEar>();
    net.LogIn();
    CHECK(HttpMgr::m_staSessionId.size() == 32);
    HttpMgr::HttpCmdRequest(ProtocolId::E_GET_SETTING_PUSH_MSG_6005, 0);
    HttpMgr::HttpCmdRequest(ProtocolId::E_HEART_BEAT_1000, HeartBeatCS{});
    net.Settle();
    CHECK_EQ(s_heard, (Strings{"player 阿麦", "settings 1", "beat"}));
}
