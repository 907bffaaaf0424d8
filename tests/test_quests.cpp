// The story of the first hour: who gives tasks, what counts, what it brings; and dialogues that are played out.
#include "Creatures.h"
#include "DialogueMgr.h"
#include "Game.h"
#include "PixelSceneMgr.h"
#include "ProtocolId.h"
#include "TestLog.h"
#include "Touch.h"
#include "Tasks.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwTaskController.h"
#include "XwTopDialog.h"
#include "tasks.h"
#include "world_encounters.h"

namespace {

constexpr int TOWN = 110600001, SLOPE = 110600003;
constexpr int JI = 110300101, XU = 110300103, DOU = 110300303;
constexpr int LEAFWRAP = 170101011, CHESTNUT = 170101041;

struct Story : Game {
    explicit Story(const World& at) : Game(IN_THE_GAME) {
        server.player.Get<World>() = at;
        LogIn();
        Wait(3), Settle();
    }
    // Walks to wherever the row on the main screen led, and listens to the end.
    void Arrive() {
        for (int i = 0; i < 60 && XwTopDialog::IsInIdle(); ++i) Wait(0.5f), Settle();
        Listen();
    }
    void Listen() {
        for (int i = 0; i < 40 && !XwTopDialog::IsInIdle() && !Visible("Cheers"); ++i) {
            Touch::Down({640, 300});
            Frames();
            Touch::Up({640, 300});
            Wait(0.2f), Settle();
        }
    }
    int At() {
        const TaskData* task = XwTaskController::GetMainTask();
        return task ? task->taskId - 200100000 : 0;
    }
};

}  // namespace

TEST("The first task leads to old Ji, he talks, and the next one begins") {
    Story game({.area = TOWN, .column = 20, .row = 12});
    CHECK_EQ(game.At(), 1);
    game.See("听铃课");
    game.Tap("听铃课");
    game.Arrive();
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.server.Last<CompleteTaskCS>().id, 200100001);
    CHECK_EQ(game.At(), 2);
    CHECK(XwPlayer::Instance->m_lv > 1);
    game.TapAt("CloseBtn");
    game.See("挑一只铃");
}
