// From the first start of the game into the world, and again on the next day.
#include "Scenes.h"
#include "Texts.h"
#include "Tour.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwPlatformDataMgr.h"

STATION("the title screen") {
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = true;  // as when started with ./play
    game.StartAgain();
    game.Wait(1.5f);
    game.ExpectTextShown("START_GAME");
}
STATION("the opening") {
    game.TapText("START_GAME");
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
    game.ExpectShown("先别看我，看它的脸色。");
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
STATION("after a restart, one button continues the game") {
    game.StartAgain();
    game.ExpectTextShown("START_GAME");
}
STATION("back in the world") {
    game.TapText("START_GAME");
    game.Wait(6);
    if (Scenes::GetActiveName() != "Map") Driver::fail("the map isn't open, but the scene " + Scenes::GetActiveName());
}
