// The first tasks, with old Ji, and the first creature.
#include "Tour.h"
#include "Walks.h"
#include "XwCharacterDataMgr.h"

static void FollowTask(Driver& game) {
    game.TapAt("CityTaskItem(Clone)/Go");
    WaitForDialogue(game);
}
static void CloseRewards(Driver& game) {
    game.TapAt("CloseBtn");
    game.TapAway("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    FinishDialogue(game);
    game.TapAway("FunctionOpenRoot(Clone)/*/*/Cover");
}

STATION("a hint points to the first task") { game.WaitFor("点这里，脚自己认路。"); }
STATION("talking to old Ji") { FollowTask(game); }
STATION("the first task is finished") {
    FinishDialogue(game);
    game.Wait(0.5f);
    game.ExpectTextShown("TASK_FINISH_TITLE");
}
STATION("three bells on the bench") {
    CloseRewards(game);
    FollowTask(game);
    FinishDialogue(game);
    for (int i = 0; i < 100 && game.Count("TaskSelectBall(Clone)") < 3; ++i) game.Wait(0.1f);
    if (game.Count("TaskSelectBall(Clone)") != 3) Driver::fail("the three bells don't appear");
}
STATION("choosing the first creature") {
    game.Wait(1);
    game.ExpectTextShown("PET_SELECT_TITLE");
    game.TapAt("Bell1");
}
STATION("the player has the first creature") {
    game.TapText("PET_SELECT_CHOOSE");
    game.Wait(3.5f);
    if (XwCharacterDataMgr::Instance->m_pbCharacterList.size() != 1) Driver::fail("the player has no creature");
}
STATION("old Ji explains more") {
    game.TapAt("Story");
    WaitForDialogue(game);
}
STATION("the next task is finished") {
    FinishDialogue(game);
    game.Wait(0.5f);
    game.ExpectTextShown("TASK_FINISH_TITLE");
}
STATION("the next task on the main screen") {
    CloseRewards(game);
    game.Wait(1);
}
