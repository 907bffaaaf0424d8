// Tasks: in their windows, on the main screen, beside the NPCs who give them, and when they are finished. Also scripted
// dialogues.
#include "DialogueMgr.h"
#include "PixelSceneDataMgr.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "TaskFinishWindow.h"
#include "Tasks.h"
#include "World.h"
#include "XwMainTaskPanel.h"
#include "XwSceneNpcInfo.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskListPanel.h"
#include "XwTaskSubmitWindow.h"
#include "XwTaskWindow.h"
#include "XwTopDialog.h"
#include "XwUIWindowMgr.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"
#include "named_tasks.h"
#include "task.h"

namespace {

GetTaskListSC Tasks(int type) {
    GetTaskListSC list{.taskCount = 4, .achCount = 30};
    int index = 0;
    for (const XwLocalTaskInfo& row : XwTaskDataMgr::m_questCntx->m_taskList) {
        if (row.questType != type) continue;
        const int target = std::max(1, int(row.conditionArgsNum)), step = index++ % 4;
        TaskData task{.id = row.questId, .type = type, .taskId = row.questId, .target = target};
        if (type == XwTaskItem::TASK_TYPE_REWARD && step != 1) {
            task.state = XwTaskItem::TASK_STATE_NOTRECEIVE;
        } else {
            task.state = step == 0 ? XwTaskItem::TASK_STATE_COMPLETE : XwTaskItem::TASK_STATE_RUN;
            task.progress = step < 2 ? target : target / 2;
        }
        list.taskList.push_back(task);
    }
    return list;
}

void OpenWindow(Show& show, XwTaskWindow::Tab tab, int type) {
    show.player.info.level = 30;
    show.LogIn();
    show.player.Push(ProtocolId::E_GET_TASKLIST_8001, Tasks(type));
    show.Poll();
    XwTaskWindow::Open(tab);
}

}  // namespace

SHOWCASE("tasks-day", "the daily tasks") { OpenWindow(show, XwTaskWindow::DAY_TASK_TAB, XwTaskItem::TASK_TYPE_DAY); }
SHOWCASE("tasks-board", "the notice board") {
    OpenWindow(show, XwTaskWindow::REWARD_TASK_TAB, XwTaskItem::TASK_TYPE_REWARD);
}
SHOWCASE("tasks-achievements", "the achievements") {
    OpenWindow(show, XwTaskWindow::ACH_TASK_TAB, XwTaskItem::TASK_TYPE_ACH);
}
SHOWCASE("tasks-all", "the main, side, world and area tasks") {
    show.player.info.level = 20;
    show.LogIn();
    CountTask(show.player, TaskKind::TALK, Named::OLD_CHI);
    show.Poll();
    XwMainTaskPanel::Create();
    show.Settle();
    show.Tap("软草坡归你看");
}
SHOWCASE("task-finished", "the rewards of a finished task") {
    TaskFinishWindow::Create({}, XwTaskDataMgr::GetTaskItemInfo(200100007)->questDrop);
}
SHOWCASE("task-hand-over", "choosing a creature to hand in for a task") {
    for (int i = 0; i < 3; ++i) show.player.cards.push_back(SampleCreature(Named::BURRBALL, 3 + i));
    show.LogIn();
    XwTaskSubmitWindow::Create(Named::BURRBALL, 1, Named::COMPANY_FOR_GRANNY);
}

namespace {

void StandBy(Show& show, int column, int row) {
    show.player.Get<World>() = {.area = Named::TOWN, .column = column, .row = row};
    show.LogIn();
    show.Wait(3);
}

}  // namespace

SHOWCASE("task-hint", "a hint points to the first task") {
    StandBy(show, 24, 19);
    show.Wait(1);
}
SHOWCASE("dialogue-scene", "a scripted dialogue at the great bell") {
    StandBy(show, 24, 19);
    DialogueMgr::F_Start(
        "UICinema(true)\nCameraMove((24.5*-16*0),0.5)\nNPCDialogue(Self,去年冬天它打了个喷嚏，就不说话了。)\n"
        "NPCDialogue(Self,……它刚才是不是想说什么？)\nUICinema(false)\n");
    show.Wait(1);
}
static void PlayOut(Show& show, const World& place, int task, int dialogue) {
    show.player.Get<World>() = place;
    show.LogIn();
    show.Wait(3);
    show.player.Push(
        ProtocolId::E_GET_TASKLIST_8001,
        GetTaskListSC{.taskList = {{.id = task, .type = XwTaskItem::TASK_TYPE_MAIN, .taskId = task, .target = 1}}});
    show.Poll();
    DialogueMgr::F_Start(dialogue);
    show.Wait(5);
}
SHOWCASE("bell-wakes", "the scene in which the great bell wakes up, from inside") {
    PlayOut(show, {.area = Named::INSIDE_THE_BELL, .column = 12, .row = 8}, Named::FIVE_MORE_MINUTES,
            Named::FIVE_MORE_MINUTES);
}
SHOWCASE("bell-rings", "the scene in which the whole town hears the great bell") {
    constexpr int HEARD = 4;
    PlayOut(show, {.area = Named::TOWN, .column = 23, .row = 20}, Named::HOME_FOR_SUPPER, HEARD);
}
SHOWCASE("task-list", "an NPC with several tasks") {
    StandBy(show, 12, 8);
    std::vector<TaskData> tasks;
    for (const int id : {200100001, 200100003, 200100006})
        tasks.push_back({.id = id, .type = XwTaskItem::TASK_TYPE_MAIN, .taskId = id, .target = 1});
    XwTopDialog::ShowTaskListDialogPanel(PixelSceneDataMgr::Instance->m_currNpcList.at(0)->GetNpcController(),
                                         {"钟没坏，它在想事情。"}, tasks, [] {});
}
SHOWCASE("task-description", "the details of a task") {
    StandBy(show, 12, 8);
    XwTaskDescPanel::Create(*XwTaskController::GetMainTask(), XwUIWindowMgr::SharedInstance()->m_wndRoot, {});
}
