// What players see who want another account, or play on a friend's server.
#include "LoginData.h"
#include "MakeZip.h"
#include "SampleServers.h"
#include "Texts.h"
#include "Tour.h"
#include "XwPlatformDataMgr.h"

static void Fill(Driver& game, const std::string& panel, const std::string& account, const std::string& password) {
    game.Type(panel + "/UserName", account);
    game.Type(panel + "/Password", password);
    if (panel == "RegisterPanel") game.Type(panel + "/ConfirmPw", password);
}

STATION("the player's profile, with the button to log out") {
    game.TapAt("PortraitBtn");
    game.ExpectTextShown("SETTING_LEAVE");
}
STATION("the login form") {
    game.TapText("SETTING_LEAVE");
    game.TapText("CONFIRM");
    game.Wait(3);
    game.ExpectTextShown("LOGIN_ENTER");
}
STATION("logging in to an account that doesn't exist") {
    Fill(game, "LoginPanel", "小禾", "lingling");
    game.TapText("LOGIN_ENTER");
    game.ExpectShown("账号或密码不对。");
}
STATION("creating an account whose name is taken") {
    game.server.Get<LoginData>().passwords["阿麦"] = "taken";
    game.TapText("CONFIRM");
    game.TapText("LOGIN_TO_REGISTER");
    Fill(game, "RegisterPanel", "阿麦", "lingling");
    game.TapAt("RegisterPanel/*/ConfirmBtn");
    game.ExpectShown("这个账号已经有人用了。");
}
STATION("the user agreement, for players on a friend's server") {
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = false;
    LoginData& logins = game.server.Get<LoginData>();
    logins.news = "响麦地的麦子熟了，走路请靠边。";
    ++logins.newsNumber;
    ListSampleServers(game.server);
    game.StartAgain();
    game.TapAt("GuestBtn");
    game.ExpectTextShown("PRIVACY_USER");
}
STATION("the privacy policy") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
    game.ExpectTextShown("PRIVACY");
}
STATION("news since the player's last visit") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
    game.ExpectTextShown("NOTICE_TITLE");
}
STATION("the list of game servers") {
    game.TapAt("CloseButton");
    game.TapAt("ServerListBtn");
    game.ExpectTextShown("SERVER_CHOOSE");
}
STATION("all servers of a section") {
    game.Tap("老山谷");
    game.ExpectShown("镜湖");
}
STATION("a full server refuses the player") {
    game.Tap("雾杉林");
    game.TapText("START_GAME");
    game.ExpectShown("这里一张凳子都不剩了，换一边吧。");
}
STATION("a download breaks off") {
    game.TapText("CONFIRM");
    game.TapAt("ServerListBtn");
    game.Tap("云磨镇");
    std::string pictures(3 << 20, 0);
    for (size_t i = 0; i < pictures.size(); ++i) pictures[i] = char(i * i >> 7);
    game.server.OfferPackage(1, ZipBytes({{"News/", ""}, {"News/pictures", pictures}}));
    game.server.Next(TestServer::VANISHED, TestServer::PACKAGE);
    game.TapText("START_GAME");
    game.WaitFor(Text("UPDATE_RES_RETRY_ASK"));
}
STATION("the opening after the download") {
    game.TapText("RETRY");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_1"));
}
