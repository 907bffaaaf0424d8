// The tutorial, the signposts to features, and the study books.
#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "Keys.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "MythicalAnimalTrial.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "TaskKind.h"
#include "Tasks.h"
#include "Template.h"
#include "TestClient.h"
#include "Travel.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwLastEvolutionPanel.h"
#include "XwLearningMachine.h"
#include "XwMainPlayerController.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTopDialog.h"
#include "XwTutorialDataMgr.h"
#include "XwTutorialMgr.h"
#include "XwUISystem.h"
#include "XwUnasked.h"
#include "creature_growth.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "named_tasks.h"
#include "task.h"
#include "tutorials.h"

namespace {

// A new player on the first map, with one creature and no tutorial done.
struct Newcomer : Game {
    Newcomer() : Game(IN_THE_WORLD) {
        server.player.Get<World>() = {.area = Named::SOFT_SLOPE, .column = 14, .row = 20};
        server.player.info.level = 6;
        server.player.cards = {MakeCreature(server, Named::LEAFWRAP, 5)};
        server.player.formations = {
            {.type = TeamType::E_TYPE_PVE, .info = std::to_string(server.player.cards[0].id) + ",0,0,0,0,0"}};
        LogIn();
        Wait(4);
        Settle();
        XwTutorialDataMgr::Instance->IsSkipTutorial = false;
    }
    bool WaitUntil(const std::function<bool()>& holds) {
        for (int i = 0; i < 400 && !holds(); ++i) {
            Wait(0.25f);
            Settle();
        }
        return holds();
    }
    void StartEncounter() {
        XwBattleDataMgr::m_staIsAutoPlay = false;
        XwBattleManager::OnTriggerVN(301);
        AwaitTurn();
    }
    void AwaitTurn() {
        CHECK(WaitUntil(
            [] { return XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill; }));
        Wait(1);
    }
    // Goes into the grass for the first catch, while a new level is announced.
    void StartCatchingTutorial() {
        constexpr int FIRST_CATCH_TASK = Named::COMPANY_FOR_GRANNY;
        skipsSyncCheck = true;
        for (const int known : {11, 13}) XwTutorialDataMgr::Instance->AddFinishedTrlId(known);
        server.player.Push(
            ProtocolId::E_GET_TASKLIST_8001,
            GetTaskListSC{.taskList = {{.id = FIRST_CATCH_TASK, .type = 1, .taskId = FIRST_CATCH_TASK, .target = 1}}});
        Poll();
        XwBattleDataMgr::m_staIsAutoPlay = false;
        XwUnasked::Open(XwUnasked::LEVEL,
                        Callback<>([] { XwQueryWindow::ShowQueryWindow("", "a new level", "yes", "no", {}, {}); }));
        FinishDialogue(*this);  // the text of this task
        Wait(1);
        CHECK(!ShowsText("TUTORIAL_SKIP"));
        Tap("yes");
        CHECK(WaitUntil([&] { return Shows(XwTutorialDataMgr::GetStep(1201)->m_desc); }));
        Wait(1);
        TapAt("CityTaskItem(Clone)/Go");
        AwaitTurn();
    }
    // Follows a step of the tutorial. Everything but the highlighted target is locked.
    void FollowStep(int stepId, bool byKey = false) {
        const XwTutorialStep& step = *XwTutorialDataMgr::GetStep(stepId);
        CHECK(WaitUntil([&] { return Shows(step.m_desc); }), stepId);
        Wait(1);
        if (!step.m_offsetCollideX && !step.m_offsetCollideY) {
            const auto getPlace = [](const Object& object) {
                return object.GetAbove<KitCamera>()->WorldToScreen(object.GetPosition()).Flat();
            };
            const Vec2 lit = getPlace(*Find("Highlight").at(0)), target = getPlace(*Engine::Find(step.m_compenontPath));
            CHECK((lit - target).Length() < 2, stepId);
        }
        if (byKey) {
            Keys::Press("Enter");
            return Wait(0.5f);
        }
        const size_t last = step.m_compenontPath.rfind('/', step.m_compenontPath.rfind('/') - 1);
        TapAt(step.m_compenontPath.substr(last + 1));
        Wait(0.5f);
    }
};

}  // namespace

TEST("The tutorial explains the first move, and feeding after the first fight") {
    Newcomer game;
    game.StartEncounter();
    game.FollowStep(1101);
    XwBattleDataMgr::m_staIsAutoPlay = true;
    CHECK(game.WaitUntil([&] { return game.ShowsText("BATTLE_RS_BACK"); }));
    game.Wait(4);
    CHECK(!game.ShowsText("TUTORIAL_SKIP"));  // the tutorial doesn't cover the first victory
    game.TapText("BATTLE_RS_BACK");
    for (const int step : {1301, 1302, 1303, 1304, 1305}) game.FollowStep(step, true);
    game.Settle();
    CHECK_EQ(game.server.Count(CardUpgradeCS::MESSAGE), 1);
    CHECK_EQ(game.server.Last<GuideCompleteCS>().guideId, 13);
    CHECK(XwUnasked::m_isTutorialIdle);
}

TEST("The feeding tutorial isn't shown without food, while food gives no level, or to players who have fed before") {
    Newcomer game;
    const auto isShown = [] {
        XwTutorialDataMgr::Instance->AddFinishedTrlId(11);
        const auto next = XwTutorialDataMgr::GetCityCanDoInfo(true);
        return next && next->m_id == 13;
    };
    CHECK(isShown());
    Card& card = game.server.player.cards[0];
    card.level = 6;
    game.LogIn();
    CHECK(!isShown());
    card.level = 5;
    std::erase_if(game.server.player.items.Own(), [](const ItemMsg& item) { return item.itemId == Named::BEAN_BUN; });
    game.LogIn();
    CHECK(!isShown());
    game.server.player.AddItem({.itemId = Named::BEAN_BUN, .itemCount = 1});
    game.LogIn();
    CHECK(isShown());
    CountTask(game.server.player, TaskKind::FEED);
    game.Poll();
    CHECK(!isShown());  // the player knows how to feed
}

TEST("The feeding tutorial isn't chosen before the reward for the first fight, which may fill the creature") {
    Newcomer game;
    XwTutorialDataMgr::Instance->AddFinishedTrlId(11);
    XwTopDialog::Show({}, {"行，你醒得比我早。"});
    Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr);
    game.Wait(1);
    game.server.player.cards[0].level = 6;
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.server.player.cards});
    game.Poll();
    FinishDialogue(game);
    game.Wait(1);
    CHECK(!game.ShowsText("TUTORIAL_SKIP"));
}

TEST("The catching tutorial isn't shown without a bell, after the first catch, or in fights with NPCs") {
    constexpr int FIRST_CATCH_TASK = Named::COMPANY_FOR_GRANNY;
    Newcomer game;
    game.skipsSyncCheck = true;
    const auto isShown = [&](int found = 0) {
        game.server.player.Push(
            ProtocolId::E_GET_TASKLIST_8001,
            GetTaskListSC{
                .taskList = {
                    {.id = FIRST_CATCH_TASK, .type = 1, .taskId = FIRST_CATCH_TASK, .progress = found, .target = 1}}});
        game.Poll();
        XwTutorialDataMgr::Instance->AddFinishedTrlId(11);
        return XwTutorialDataMgr::GetBattleStartCanDoInfo(0, true) != nullptr;
    };
    CHECK(!isShown());
    XwBattleDataMgr::m_currInstanceInfo.m_isCanCatch = true;
    CHECK(isShown());
    CHECK(!isShown(1));
    std::erase_if(game.server.player.items.Own(), [](const ItemMsg& item) { return item.itemId == Named::GRASS_BELL; });
    game.LogIn();
    CHECK(!isShown());
}

TEST("The catching tutorial leads into the grass, starts an encounter and explains the bells") {
    Newcomer game;
    game.StartCatchingTutorial();
    game.FollowStep(1401);
    game.AwaitTurn();
    for (const int step : {1402, 1403, 1404}) game.FollowStep(step);
    CHECK(game.WaitUntil([&] { return game.server.Count(CatchPetCS::MESSAGE) == 1; }));
    CHECK_EQ(game.server.Last<GuideCompleteCS>().guideId, 14);  // the player is free to do something else now
}

TEST("If the creature falls before the catching tutorial ends, it starts again with the next wild creature") {
    Newcomer game;
    game.StartCatchingTutorial();
    game.FollowStep(1401);
    XwBattleDataMgr::GetCharacterListByCamp(XwCharacterEntity::CampType::E_ENEMY)[0]->SetCurrHp(1);
    XwBattleDataMgr::m_staIsAutoPlay = true;
    CHECK(game.WaitUntil([&] { return game.ShowsText("BATTLE_RS_BACK"); }));
    game.Wait(4);
    game.TapText("BATTLE_RS_BACK");
    game.Wait(3);
    game.Settle();
    XwBattleDataMgr::m_staIsAutoPlay = false;
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::A_DOU)));
    game.AwaitTurn();
    CHECK(!game.ShowsText("TUTORIAL_SKIP"));
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    game.Wait(3);
    game.Settle();
    game.StartEncounter();
    game.FollowStep(1401);
}

TEST("Skipping the tutorial is remembered at the next login") {
    Newcomer game;
    game.StartEncounter();
    game.TapText("TUTORIAL_SKIP");
    game.Wait(1);
    CHECK(XwUnasked::m_isTutorialIdle && !game.ShowsText("TUTORIAL_SKIP"));
    CHECK(!Keys::highlighted);
    game.LogIn();
    CHECK(XwTutorialDataMgr::Instance->IsSkipTutorial);
    TestClient other{game.server, game.server.player};  // turns tutorials off only when the server says so
    other.LogIn();
    CHECK(Read<GuideInfoSC>(other.Ask(GuideCompleteCS{.guideId = -1}), GuideInfoSC::MESSAGE).skipGuide);
}

TEST("A guided walk across maps keeps the screen locked until the player arrives") {
    constexpr int MEETING = 200100005;
    Newcomer game;
    EndStory(game.server.player);  // on the server only: the client is sent a task below
    game.skipsSyncCheck = true;
    Travel::TransmitToArea(Named::TOWN);
    game.Wait(3);
    game.Settle();
    game.server.player.Push(ProtocolId::E_GET_TASKLIST_8001,
                            GetTaskListSC{.taskList = {{.id = MEETING, .type = 1, .taskId = MEETING, .target = 1}}});
    game.Poll();
    FinishDialogue(game);        // the text of this task
    static XwTutorialInfo rest;  // the end of the catching tutorial, which is a guided walk
    rest = *XwTutorialDataMgr::GetInfo(14);
    rest.m_startStepId = 1405;
    XwTutorialMgr::StartGuide(&rest);
    const XwTutorialStep& step = *XwTutorialDataMgr::GetStep(rest.m_startStepId);
    CHECK(game.WaitUntil([&] { return game.Shows(step.m_desc); }));
    game.Wait(1);
    game.TapAt("CityTaskItem(Clone)/Go");
    using State = XwCharacterControllerBase::CharacterState;
    const auto walks = [] { return XwMainPlayerController::m_self->CheckState(State::ASTAR_PATH_FINDING); };
    CHECK(game.WaitUntil(walks));
    game.Wait(0.1f);
    CHECK(game.Visible("LockScreenWindow_UI Root(Clone)"));
    CHECK(game.WaitUntil([&] { return XwSceneDataMgr::Instance->m_CurrentSceneId == Named::SOFT_SLOPE && !walks(); }));
    CHECK(game.WaitUntil([&] { return !game.Visible("LockScreenWindow_UI Root(Clone)"); }));
}

TEST("Signposts unfold, and those of a higher level tell that level") {
    Game game;
    game.server.player.info.level = 11;
    game.LogIn();
    game.Open("XwLearningMachine");
    game.ExpectShown("进草里走走");

    game.Tap("打不过");
    const auto below = [&] { return game.Find("XwLearningMachineSan1(Clone)").back()->GetLocalPosition().y; };
    const float folded = below();
    CHECK(!game.Shows("换成色"));
    game.TapAt("Fold");
    game.Wait(0.3f);
    game.ExpectShown("换成色");
    CHECK(below() < folded);
    game.TapAt("Fold");
    game.Wait(0.3f);
    CHECK_EQ(below(), folded);

    game.Tap("想再往上");
    game.TapAt("GoBtn");
    game.ExpectShown(Text("COME_BACK_AT_LEVEL", 28));
    game.Tap("每天");
    game.TapAt("GoBtn");
    CHECK(game.Visible("TaskWindow(Clone)"));
}

TEST("The signposts open at materials for a player who lacks some, and at the top the next time") {
    Game game;
    game.LogIn();
    XwLearningMachine::OpenFor(XwLearningMachine::MATERIALS);
    game.Settle();
    game.ExpectShown("换麦币");
    XwUISystem::Instance->DelUI("XwLearningMachine");
    game.Open("XwLearningMachine");
    game.ExpectShown("进草里走走");
}

constexpr struct {
    const char* above;  // the open window, which would cover the place it leads to
    void (*ask)(Game&);
} MISSING_ITEM_WINDOWS[] = {
    {"GainAndComposeWindow(Clone)",
     [](Game& game) {
         MythicalAnimalTrial::CreatWindow();
         game.Settle();
         game.TapText("TRIAL_GO");
     }},
    {"XwPropertyStudy(Clone)",
     [](Game& game) {
         Make("Windows/XwPropertyStudy");
         game.TapAt("HeapSlot(Clone)");
     }},
    {"XwPeculiarityActivate(Clone)",
     [](Game& game) {
         Make("Windows/XwPeculiarityActivate");
         game.TapText("STONE_EXTRACT_GO");
     }},
    {"LastEvoNodeLv(Clone)",
     [](Game& game) {
         Make("Characters/LastEvoNodeLv")->Get<XwLastEvoNodeLvPanel>()->SetWebData({.nodeId = 1}, 100, 1);
         game.TapAt("XwItemIcon(Clone)");
     }},
    {"LastEvoNodeLv(Clone)",
     [](Game& game) {
         Make("Characters/LastEvoNodeLv")->Get<XwLastEvoNodeLvPanel>()->SetWebData({.nodeId = 1}, 100, 1);
         game.TapText("LAST_EVOLUTION_AUTO");
     }},
};
TEST("A window that lacks an item leads to its sources and closes on the way there") {
    for (const auto& [above, ask] : MISSING_ITEM_WINDOWS) {
        Game game;
        game.server.player.info.level = 80;
        game.LogIn();
        ask(game);
        CHECK(game.Visible(above), above);
        game.Tap(game.Texts("CompoundStageShortcutItem(Clone)/*").at(0));
        CHECK(!game.Visible(above), above);
    }
}

TEST("Study books are sorted by quality, found by name, and show which creatures can learn from them") {
    Game game;
    game.server.player.cards = {SampleCreature(Named::FINCH, 20)};
    game.LogIn();
    game.Open("XwLearningMachine");
    game.TapText("STUDY_BOX");
    const auto all = game.Texts("XwLearningMachineSan(Clone)/*");
    CHECK(all.size() > 3);

    game.TapAt("FindBtn");
    game.ExpectShown(Text("STUDY_FIND_EMPTY"));
    game.Type("InputField", "没有的书");
    game.TapAt("FindBtn");
    game.ExpectShown(Text("STUDY_NOT_FOUND"));
    for (const char* name : {"《", "回礼"}) {
        game.Type("InputField", name);
        Keys::Press("Enter");
        game.Settle();
    }
    CHECK_EQ(game.Texts("XwLearningMachineSan(Clone)/*"), Strings{"《回礼大全》"});
    game.ExpectShown("红巾雏");  // can learn it
    game.TapAt("BackBtn");
    CHECK_EQ(game.Texts("XwLearningMachineSan(Clone)/*"), all);
}
