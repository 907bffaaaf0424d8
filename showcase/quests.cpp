// Tasks: on the main screen, in their window, beside who gives them, and when they are done.
#include "HttpMgr.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "TaskFinishWindow.h"
#include "World.h"
#include "XwSceneDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskSubmitWindow.h"
#include "tasks.h"

namespace {

constexpr int TOWN = 110600001, CHESTNUT = 170101041;

GetTaskListSC Tasks(int type) {
    GetTaskListSC list{.taskCount = 4, .achCount = 30};
    int index = 0;
    for (const XwLocalTaskInfo& row : XwTaskDataMgr::m_questCntx->m_taskList) {
        if (row.questType != type) continue;
        const int target = std::max(1, int(row.conditionArgsNum)), step = index++ % 4;
        const int offered = type == 4 && step != 1 ? 3 : 0;
        list.taskList.push_back({.id = row.questId,
                                 .type = type,
                                 .taskId = row.questId,
                                 .progress = offered ? 0 : step < 2 ? target : target / 2,
                                 .state = offered ? offered : step == 0 ? 1 : 0,
                                 .target = target});
    }
    return list;
}

void OpenWindow(Show& show, int tab, int type) {
    show.player.info.level = 30;
    show.LogIn();
    show.player.Push(ProtocolId::E_GET_TASKLIST_8001, Tasks(type));
    show.Poll();
    XwTaskController::Open(tab);
}

}  // namespace

SHOWCASE("tasks-day", "what each day brings") { OpenWindow(show, 1, 2); }
SHOWCASE("tasks-board", "the notice board") { OpenWindow(show, 2, 4); }
SHOWCASE("tasks-achievements", "achievements") { OpenWindow(show, 3, 3); }
SHOWCASE("task-finished", "a task is done") {
    TaskFinishWindow::Create({}, XwTaskDataMgr::GetTaskItemInfo(200100007)->questDrop);
}
SHOWCASE("task-hand-over", "somebody wants a creature") {
    for (int i = 0; i < 3; ++i) show.player.cards.push_back(SampleCreature(CHESTNUT, 3 + i));
    show.LogIn();
    XwTaskSubmitWindow::Create(CHESTNUT, 1, 200100004);
}
