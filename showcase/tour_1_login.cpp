// From the first start of the game into the world, and again on the next day.
#include "LoginData.h"
#include "MakeZip.h"
#include "SampleServers.h"
#include "Scenes.h"
#include "Texts.h"
#include "Tour.h"
#include "XwAndroidSdkMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"

static void Fill(Driver& game, const std::string& panel, const std::string& account, const std::string& password) {
    game.Type(panel + "/UserName", account);
    game.Type(panel + "/Password", password);
    if (panel == "RegisterPanel") game.Type(panel + "/ConfirmPw", password);
}

STATION("the login screen") {
    ListSampleServers(game.server);
    game.server.Get<LoginData>().passwords["阿麦"] = "taken";
    game.Wait(1.5f);
    game.ExpectTextShown("LOGIN_ENTER");
}
STATION("logging in to an account that doesn't exist") {
    Fill(game, "LoginPanel", "小禾", "lingling");
    game.TapText("LOGIN_ENTER");
    game.ExpectShown("账号或密码不对。");
}
STATION("creating an account whose name is taken") {
    game.TapText("CONFIRM");
    game.TapText("LOGIN_TO_REGISTER");
    Fill(game, "RegisterPanel", "阿麦", "lingling");
    game.TapAt("RegisterPanel/*/ConfirmBtn");
    game.ExpectShown("这个账号已经有人用了。");
}
STATION("the user agreement") {
    game.Wait(3);
    Fill(game, "RegisterPanel", "小禾", "lingling");
    game.TapAt("RegisterPanel/*/ConfirmBtn");
    game.ExpectTextShown("PRIVACY_USER");
}
STATION("the privacy policy") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
    game.ExpectTextShown("PRIVACY");
}
STATION("the list of game servers") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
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
    game.server.Next(Server::VANISHED, Server::PACKAGE);
    game.TapText("START_GAME");
    game.Wait(1.5f);
    game.ExpectTextShown("UPDATE_RES_RETRY_ASK");
}
STATION("the opening after the download") {
    game.TapText("RETRY");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_4"));
    game.Wait(1.5f);
}
STATION("the opening: an NPC at the gate") {
    game.TapText("LOGIN_SKIP");
    game.Wait(1);
    game.ExpectTextShown("LOGIN_DIALOG_SECOND_1");
}
STATION("the opening: the player borrows a creature") {
    game.TapText("LOGIN_SKIP");
    game.Wait(2.2f);
    game.ExpectShown("先别看我，看它的耳朵。");
}
STATION("the opening: a fight with that creature") {
    game.TapAt("Arrow");
    game.Wait(6);
    if (!XwBattleEntityManager::m_self) Driver::fail("no fight has started");
}
STATION("the opening: the player is asked for a name") {
    XwBattleDataMgr::m_staIsAutoPlay = true;
    for (int i = 0; i < 400 && !game.Shows("行了，它困了。你叫什么来着？"); ++i) game.Wait(0.25f);
    XwBattleDataMgr::m_staIsAutoPlay = false;
    game.Wait(1.5f);
}
STATION("creating an avatar") {
    game.TapAt("Arrow");
    game.WaitFor(Text("ROLE_TITLE"));
    game.Wait(2);
}
STATION("choosing another avatar and a name") {
    game.Tap("青禾");
    game.Type("PlayerNameInput", "小禾");
    game.Wait(4);
}
STATION("entering the world") {
    game.TapText("ROLE_CONFIRM");
    game.Wait(6);
    if (Scenes::GetActiveName() != "Map") Driver::fail("the map isn't open, but the scene " + Scenes::GetActiveName());
}
STATION("after a restart, the account's name is filled in") {
    game.StartAgain();
    game.ExpectShown("小禾");
}
STATION("news since the player's last visit") {
    LoginData& logins = game.server.Get<LoginData>();
    logins.news = "响麦地的麦子熟了，走路请靠边。";
    ++logins.newsNumber;
    game.TapText("LOGIN_ENTER");
    game.ExpectTextShown("NOTICE_TITLE");
}
STATION("after the login, the last server is selected") {
    game.TapAt("CloseButton");
    game.Wait(1);
    game.ExpectTextShown("START_GAME");
}
STATION("back in the world") {
    game.TapText("START_GAME");
    game.Wait(6);
    if (Scenes::GetActiveName() != "Map") Driver::fail("the map isn't open, but the scene " + Scenes::GetActiveName());
}
