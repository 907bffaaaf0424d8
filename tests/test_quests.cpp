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
constexpr int JI = 110300101, XU = 110300103, DOU = 110300303, XIAOMAN = 110300301, SUIZI = 110300401,
              DAJIANG = 110300202, SHEN = 110300201;
constexpr int KNOT = 100950002;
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
    void Thank() {  // closes the rewards and whatever they have opened
        TapAt("CloseBtn");
        Listen();
        for (; Visible("FunctionOpenRoot(Clone)"); Wait(0.2f)) TapAt("FunctionOpenRoot(Clone)/*/*/Cover");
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
        game.Thank();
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
    game.Thank();

    const auto beat = [&](int task, int person) {
        BeatPerson(game.server.player, person);
        game.Poll();
        handIn(task);
    };
    beat(5, XIAOMAN);

    // Three knots lie apart. He goes from one to the next and on to Flour by himself.
    game.TapAt("CityTaskItem(Clone)/Go");
    for (int i = 0; i < 100 && game.server.player.CountItem(KNOT) < 3; ++i) game.Wait(0.5f), game.Settle();
    game.Arrive();
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.server.player.CountItem(KNOT), 0);
    game.Thank();

    beat(7, SUIZI);
    handIn(8);
    beat(9, DAJIANG);
    BeatPerson(game.server.player, SHEN);
    game.Poll();
    game.Follow();
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.At(), 0);  // the main line is over
}
