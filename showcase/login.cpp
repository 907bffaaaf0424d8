// From the start to the world.
#include "KitInput.h"
#include "LoginDesk.h"
#include "Scenes.h"
#include "Show.h"
#include "Showcase.h"
#include "XwMarqueeWindow.h"
#include "XwPrivacyWindow.h"
#include "XwUserCertificationWindow.h"
#include "XwUserDataMgr.h"

// With an account, as far as the choice of a server.
static void LogIn(Show& show) {
    show.server.Get<LoginDesk>().readNews["ahe"] = 1;
    XwUserDataMgr::SavePrivacyConfirm();
    Scenes::Load("LoginWindow");
    show.Settle();
    show.TapText("LOGIN_TO_REGISTER");
    show.Type("RegisterPanel/UserName", "ahe");
    show.Type("RegisterPanel/Password", "lingling");
    show.Type("RegisterPanel/ConfirmPw", "lingling");
}

SHOWCASE("login", "the first thing that anybody sees") {
    Scenes::Load("LoginWindow");
    show.Settle();
    show.Type("LoginPanel/UserName", "阿禾");
}
SHOWCASE("login-register", "a new account") { LogIn(show); }
SHOWCASE("login-servers", "where to go, with a role on one server") {
    LogIn(show);
    show.TapAt("RegisterPanel/*/ConfirmBtn");
    show.TapAt("ServerListBtn");
}
SHOWCASE("login-start", "logged in") {
    LogIn(show);
    show.TapAt("RegisterPanel/*/ConfirmBtn");
}
SHOWCASE("login-privacy", "the agreement") { XwPrivacyWindow::Create({}, XwPrivacyWindow::BOTH); }
SHOWCASE("login-real-name", "who are you really") { XwUserCertificationWindow::Create(); }
SHOWCASE("marquee", "news run across the screen") { XwMarqueeWindow::Create("老纪的铃铛丢了一只，看见的人请别摇它。", 3); }
