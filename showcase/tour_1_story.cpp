// The first tasks, with old Ji, and the first creature.
#include "Tour.h"
#include "Walks.h"
#include "XwCharacterDataMgr.h"

static void FollowTask(Driver& game) {
    game.TapAt("CityTaskItem(Clone)/Go");
    UntilSomebodyTalks(game);
}
static void Thank(Driver& game) {
    game.TapAt("CloseBtn");
    game.TapAway("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    Listen(game);
    game.TapAway("FunctionOpenRoot(Clone)/*/*/Cover");
}

STATION("a hint at the first task") { game.WaitFor("点这里，脚自己认路。"); }
STATION("old Ji beside the bench") { FollowTask(game); }
STATION("the first task is done") {
    Listen(game);
    game.Wait(0.5f);
    game.SeeText("TASK_FINISH_TITLE");
}
STATION("three bells on the bench") {
    Thank(game);
    FollowTask(game);
    Listen(game);
    for (int i = 0; i < 100 && game.Count("TaskSelectBall(Clone)") < 3; ++i) game.Wait(0.1f);
    if (game.Count("TaskSelectBall(Clone)") != 3) Driver::fail("the bells don't come");
}
STATION("the choice") {
    game.Wait(1);
    game.SeeText("PET_SELECT_TITLE");
    game.TapAt("Bell1");
}
STATION("it comes along") {
    game.TapText("PET_SELECT_CHOOSE");
    game.Wait(3.5f);
    if (XwCharacterDataMgr::Instance->m_pbCharacterList.size() != 1) Driver::fail("no creature has come along");
}
STATION("old Ji knows more") {
    game.TapAt("Story");
    UntilSomebodyTalks(game);
}
STATION("a task for a creature's company") {
    Listen(game);
    game.Wait(0.5f);
    game.SeeText("TASK_FINISH_TITLE");
}
STATION("where creatures live") {
    Thank(game);
    game.Wait(1);
}
