// Signposts and study books.
#include "Game.h"
#include "SampleCreatures.h"
#include "XwLearningMachine.h"
#include "XwUISystem.h"

TEST("Signposts unfold, and lead on from their level on") {
    Game game;
    game.server.player.info.level = 6;
    game.LogIn();
    game.Open("XwLearningMachine");
    game.See("进草里走走");

    game.Tap("打不过");
    const auto below = [&] { return game.Find("XwLearningMachineSan1(Clone)").back()->GetLocalPosition().y; };
    const float folded = below();
    CHECK(!game.Shows("换成色"));
    game.TapAt("Fold");
    game.Wait(0.3f);
    game.See("换成色");
    CHECK(below() < folded);
    game.TapAt("Fold");
    game.Wait(0.3f);
    CHECK_EQ(below(), folded);

    game.Tap("想再往上");
    game.TapAt("GoBtn");
    game.See(Text("ACTIVITY_TITLE_181", 20));
    game.Tap("每天");
    game.TapAt("GoBtn");
    CHECK(game.Visible("TaskWindow(Clone)"));
}

TEST("Whoever lacks materials is shown where they are, once") {
    Game game;
    game.LogIn();
    XwLearningMachine::OpenFor(XwLearningMachine::MATERIALS);
    game.Settle();
    game.See("换麦币");
    XwUISystem::Instance->DelUI("XwLearningMachine");
    game.Open("XwLearningMachine");
    game.See("进草里走走");
}

TEST("Study books are listed by quality, found by name, and tell who could learn") {
    Game game;
    game.server.player.cards = {SampleCreature(170101061, 20)};
    game.LogIn();
    game.Open("XwLearningMachine");
    game.TapText("STUDY_BOX");
    const auto all = game.Texts("XwLearningMachineSan(Clone)/*");
    CHECK(all.size() > 3);

    game.TapAt("FindBtn");
    game.See(Text("ACTIVITY_TITLE_610"));
    game.Type("InputField", "没有的书");
    game.TapAt("FindBtn");
    game.See(Text("ACTIVITY_TITLE_611"));
    game.Type("InputField", "回礼");
    game.TapAt("FindBtn");
    CHECK_EQ(game.Texts("XwLearningMachineSan(Clone)/*"), Strings{"《回礼大全》"});
    game.See("红巾雏");  // a fighter
    game.TapAt("BackBtn");
    CHECK_EQ(game.Texts("XwLearningMachineSan(Clone)/*"), all);
}
