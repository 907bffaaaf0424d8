// The login, up to the entry into the world.
#include "KitInput.h"
#include "SampleServers.h"
#include "Scenes.h"
#include "Show.h"
#include "Showcase.h"
#include "XwLoginNotice.h"
#include "XwLoginWindow.h"
#include "XwMarqueeWindow.h"
#include "XwNoticeWindowData.h"
#include "XwNoticesWindow.h"
#include "XwPlatformDataMgr.h"
#include "XwPrivacyWindow.h"
#include "XwUserCertificationWindow.h"

static void FillRegister(Show& show) {
    Scenes::Load("LoginWindow");
    show.Settle();
    show.TapText("LOGIN_TO_REGISTER");
    show.Type("RegisterPanel/UserName", "ahe");
    show.Type("RegisterPanel/Password", "lingling");
    show.Type("RegisterPanel/ConfirmPw", "lingling");
}

// Logs in with an account that has an avatar on the first server, up to the start button.
static void LogIn(Show& show) {
    ListSampleServers(show.server);
    Player& role = show.server.GetPlayer("ahe");
    show.server.CreateAvatar(role, "阿禾", "VN2_Hero_He");
    FillRegister(show);
    show.TapAt("RegisterPanel/*/ConfirmBtn");
    while (show.Visible("Agree")) {
        show.TapAt("Agree");
        show.TapText("PRIVACY_AGREE");
    }
}

SHOWCASE("login-own-server", "the login screen of players with a server of their own") {
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = true;
    Scenes::Load("LoginWindow");
    show.Settle();
}
SHOWCASE("login", "the login screen") {
    Scenes::Load("LoginWindow");
    show.Settle();
    show.Type("LoginPanel/UserName", "阿禾");
}
SHOWCASE("login-register", "creating an account") { FillRegister(show); }
SHOWCASE("login-servers", "the list of game servers; the player has an avatar on one") {
    LogIn(show);
    show.TapAt("ServerListBtn");
}
SHOWCASE("login-start", "the login screen after the login") { LogIn(show); }
SHOWCASE("login-privacy", "the user agreement") { XwPrivacyWindow::Create({}, XwPrivacyWindow::BOTH); }
SHOWCASE("login-real-name", "entering the player's real name") { XwUserCertificationWindow::Create(); }
SHOWCASE("marquee", "news that scroll across the screen") {
    XwMarqueeWindow::Create("老纪的铃铛丢了一只，看见的人请别摇它。", 3);
}
SHOWCASE("login-news", "the login server's notice") {
    Scenes::Load("LoginWindow");
    show.Settle();
    XwLoginNotice::Create({.notice = "响麦地的麦子熟了，走路请靠边。", .noticeImgs = {"map_01_01"}}, {});
}
SHOWCASE("login-role", "creating an avatar") {
    XwLoginWindow::ReadTables();
    Make("Windows/CreateRole");
    show.Wait(1);
}
SHOWCASE("notices", "notices with pictures") {
    XwNoticeWindowData::SetNoticeList({{.url = "notice_fair", .desplayType = 1}});
    XwNoticesWindow::Create();
}
