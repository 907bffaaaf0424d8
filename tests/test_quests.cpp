// The story of the first hour: who gives tasks, what counts, what it brings; and dialogues that are played out.
#include "Creatures.h"
#include "DialogueMgr.h"
#include "Game.h"
#include "PixelSceneMgr.h"
#include "ProtocolId.h"
#include "Tasks.h"
#include "TestLog.h"
#include "Touch.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwTaskController.h"
#include "XwTopDialog.h"
#include "tasks.h"
#include "tutorial_guide.h"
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
    // Touches the row on the main screen, or the hint over it; walks there and listens to the end.
    void Follow() {
        for (; Visible("Highlight") && !Shows("点这里，脚自己认路。"); Wait(0.2f)) TapAt("Highlight");
        TapAt(Visible("Highlight") ? "Highlight" : "CityTaskItem(Clone)/Go");
        Arrive();
    }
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

void GiveTo(Game& game, int species) {
    game.server.player.cards.push_back(MakeCreature(game.server, species, 5));
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.server.player.cards});
    RecountCreatures(game.server.player);
    game.Poll();
}

}  // namespace

TEST("The first hour: each task leads to the next, is thanked for and paid") {
    Story game({.area = TOWN, .column = 20, .row = 12});
    const auto handIn = [&](int task) {
        CHECK_EQ(game.At(), task);
        game.Follow();
        CHECK(game.Visible("Cheers"), task);
        CHECK_EQ(game.server.Last<CompleteTaskCS>().id, 200100000 + task);
        game.TapAt("CloseBtn");
        game.Listen();
        while (game.Visible("FunctionOpenRoot(Clone)"))
            game.TapAt("FunctionOpenRoot(Clone)/*/*/Cover"), game.Wait(0.2f);
        CHECK_EQ(game.At(), task + 1);
    };
    const int level = XwPlayer::Instance->m_lv;
    game.See("点这里，脚自己认路。");  // the hint hands the touch on
    handIn(1);
    CHECK_EQ(game.server.Last<GuideCompleteCS>().guideId, 1);
    CHECK(XwPlayer::Instance->m_lv > level);

    GiveTo(game, LEAFWRAP);  // as if it had been chosen from the bench
    handIn(2);

    BeatPerson(game.server.player, DOU);
    game.Poll();
    handIn(3);

    GiveTo(game, CHESTNUT);
    game.Follow();
    game.TapText("CONFIRM");
    game.SeeText("No_Choice_Pet");
    const int64_t given = game.server.player.cards.back().id;
    game.TapAt("TaskSubmitCardItem(Clone)");
    game.TapText("CONFIRM");
    CHECK(!XwCharacterDataMgr::GetPbCard(given) && !game.server.player.FindCard(given));
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.At(), 5);
}
