// From the first start of the game into the world, and again on the next day.
#include "LoginData.h"
#include "MakeZip.h"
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

STATION("the first thing anybody sees") {
    game.server.Get<LoginData>().passwords["阿麦"] = "taken";
    game.Wait(1.5f);
    game.SeeText("LOGIN_ENTER");
}
STATION("nobody knows this account") {
    Fill(game, "LoginPanel", "小禾", "lingling");
    game.TapText("LOGIN_ENTER");
    game.See("账号或密码不对。");
}
STATION("a new account, whose name is taken") {
    game.TapText("CONFIRM");
    game.TapText("LOGIN_TO_REGISTER");
    Fill(game, "RegisterPanel", "阿麦", "lingling");
    game.TapAt("RegisterPanel/*/ConfirmBtn");
    game.See("这个账号已经有人用了。");
}
STATION("the agreement") {
    game.Wait(3);
    Fill(game, "RegisterPanel", "小禾", "lingling");
    game.TapAt("RegisterPanel/*/ConfirmBtn");
    game.SeeText("PRIVACY_USER");
}
STATION("the privacy policy") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
    game.SeeText("PRIVACY");
}
STATION("news") {
    game.TapAt("Agree");
    game.TapText("PRIVACY_AGREE");
    game.SeeText("NOTICE_TITLE");
}
STATION("where to go") {
    game.TapAt("CloseButton");
    game.TapAt("ServerListBtn");
    game.SeeText("SERVER_CHOOSE");
}
STATION("all servers of a section") {
    game.Tap("老山谷");
    game.See("镜湖");
}
STATION("a full server sends one on") {
    game.Tap("雾杉林");
    game.TapText("START_GAME");
    game.See("这里一张凳子都不剩了，换一边吧。");
}
STATION("the way breaks off") {
    game.TapText("CONFIRM");
    game.TapAt("ServerListBtn");
    game.Tap("云磨镇");
    std::string pictures(3 << 20, 0);
    for (size_t i = 0; i < pictures.size(); ++i) pictures[i] = char(i * i >> 7);
    game.server.Offer(1, ZipBytes({{"News/", ""}, {"News/pictures", pictures}}));
    game.server.Next(Server::VANISHED, Server::PACKAGE);
    game.TapText("START_GAME");
    game.Wait(1.5f);
    game.SeeText("UPDATE_RES_RETRY_ASK");
}
STATION("the opening, once all resources are there") {
    game.TapText("RETRY");
    game.WaitFor(Text("LOGIN_DIALOG_FIRST_4"));
    game.Wait(1.5f);
}
STATION("somebody at the gate") {
    game.TapText("LOGIN_SKIP");
    game.Wait(1);
    game.SeeText("LOGIN_DIALOG_SECOND_1");
}
STATION("he lends one a creature") {
    game.TapText("LOGIN_SKIP");
    game.Wait(2.2f);
    game.See("先别看我，看它的耳朵。");
}
STATION("a fight with it") {
    game.Wait(6);
    if (!XwBattleEntityManager::m_self) Driver::fail("nobody fights");
}
STATION("what was the name again?") {
    XwBattleDataMgr::m_staIsAutoPlay = true;
    for (int i = 0; i < 400 && !game.Shows("行了，它困了。你叫什么来着？"); ++i) game.Wait(0.25f);
    XwBattleDataMgr::m_staIsAutoPlay = false;
    game.Wait(1.5f);
}
STATION("who wants to come in") {
    game.TapAt("Arrow");
    game.WaitFor(Text("ROLE_TITLE"));
    game.Wait(2);
}
STATION("another one, with a name") {
    game.Tap("青禾");
    game.Type("PlayerNameInput", "小禾");
    game.Wait(4);
}
STATION("into the world") {
    game.TapText("ROLE_CONFIRM");
    game.Wait(6);
    if (Scenes::GetActiveName() != "Map") Driver::fail("this is the scene " + Scenes::GetActiveName());
}
STATION("the next day the game remembers the account") {
    game.StartAgain();
    game.See("小禾");
}
STATION("the second tap leads to where one was") {
    game.TapText("LOGIN_ENTER");
    game.Wait(1);
    game.SeeText("START_GAME");
}
STATION("in the world again") {
    game.TapText("START_GAME");
    game.Wait(6);
    if (Scenes::GetActiveName() != "Map") Driver::fail("this is the scene " + Scenes::GetActiveName());
}
