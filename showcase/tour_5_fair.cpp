// What a player does between two fights: collecting daily rewards, and looking for something to do.
#include "Texts.h"
#include "Tour.h"

STATION("the reward for the first daily sign-in") {
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.5f);
    game.TapText("HUD_SIGN_IN");
    game.Tap(Text("SIGN_IN_DAY", 1));
    game.Wait(0.5f);
}
STATION("the events window") {
    game.TapAway("CloseBtn");
    game.TapAway("CloseButton");
    game.TapText("HUD_EVENTS");
    game.Wait(0.3f);
}
STATION("the signposts, which suggest what to do") {
    game.TapAt("CloseButton");
    game.TapText("HUD_LEARN");
    game.Wait(0.3f);
    game.ExpectShown("进草里走走");
}
STATION("the list of tasks") {
    game.TapAt("CloseButton");
    game.TapAt("Beside");
    game.TapAt("TaskColumn/Slide/All");
    game.Tap("软草坡归你看");
}
STATION("walking to a task") {
    game.Tap("秤叔的秤");
    game.TapText("TASK_GO");
    game.Wait(0.5f);
}
