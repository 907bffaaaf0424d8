// Tasks: the story of the first hour, what counts for tasks, their rewards, and scripted dialogues.
#include "Battles.h"
#include "CameraMgr.h"
#include "Clock.h"
#include "Creatures.h"
#include "DialogueMgr.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "GuildScience.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PixelSceneMgr.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "Tables.h"
#include "Tasks.h"
#include "Template.h"
#include "TestLog.h"
#include "Touch.h"
#include "Travel.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMainTaskPanel.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQuarterlyPass.h"
#include "XwSceneDataMgr.h"
#include "XwServerTime.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskFinishTips.h"
#include "XwTaskItem.h"
#include "XwTaskWindow.h"
#include "XwTopDialog.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"
#include "XwUserDataMgr.h"
#include "areas.h"
#include "arena.h"
#include "battle_pass.h"
#include "creature_growth.h"
#include "game_session.h"
#include "guild_science.h"
#include "item_shops.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_neighbours.h"
#include "named_people.h"
#include "named_places.h"
#include "named_tasks.h"
#include "player_talents.h"
#include "property_root.h"
#include "scene_root.h"
#include "task.h"
#include "task_tables.h"
#include "treasure_hunt.h"
#include "tutorials.h"
#include "wild_encounters.h"

namespace {

constexpr int CREATURE_TASK = Named::COMPANY_FOR_GRANNY;  // a story task that asks for a creature

struct Story : FightingGame {
    explicit Story(const World& at) {
        server.player.Get<World>() = at;
        LogIn();
        Wait(3);
        Settle();
    }
    // Taps the task on the main screen, walks to its NPC, and reads the dialogue to its end.
    void FollowTask() {
        TapAt("CityTaskItem(Clone)/Go");
        ArriveAndRead();
    }
    void ArriveAndRead() {
        WaitForDialogue(*this);
        FinishDialogue(*this);
    }
    void CloseLevelUp() {
        for (; Visible("TeamUpgrade_UI Root(Clone)"); Wait(0.2f)) TapAt("TeamUpgrade_UI Root(Clone)/*/*/Cover");
    }
    void CloseRewards() {  // closes the rewards and the windows that follow them
        TapAt("CloseBtn");
        CloseLevelUp();
        FinishDialogue(*this);
        for (; Visible("FunctionOpenRoot(Clone)"); Wait(0.2f)) TapAt("FunctionOpenRoot(Clone)/*/*/Cover");
    }
    int GetStep() {
        const auto task = XwTaskController::GetMainTask();
        return task ? task->taskId - 200100000 : 0;
    }
};

void CountWinAgainst(Game& game, int person) {
    ++game.server.player.Get<Battles>().wins[person];
    CountTask(game.server.player, TaskKind::BEAT, person);
    game.Poll();
}
void GiveTo(Game& game, SpeciesId species) {
    game.server.player.cards.push_back(MakeCreature(game.server, species, 5));
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.server.player.cards});
    RecountCreatures(game.server.player);
    game.Poll();
}

}  // namespace

TEST("In the first hour, each story task leads to the next and pays its reward") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.server.movesReplies = true;  // tasks may change before the reply that they belong to
    const auto handIn = [&](int task) {
        CHECK_EQ(game.GetStep(), task);
        game.FollowTask();
        CHECK(game.Visible("Cheers"), task);
        CHECK_EQ(game.server.Last<CompleteTaskCS>().id, 200100000 + task);
        game.CloseRewards();
        CHECK_EQ(game.GetStep(), task + 1);
    };
    const int level = XwPlayer::Instance->m_lv;
    game.ExpectShown("点这里，脚自己认路。");
    handIn(1);
    CHECK_EQ(game.server.Last<GuideCompleteCS>().guideId, 1);
    CHECK(XwPlayer::Instance->m_lv > level);

    GiveTo(game, Named::NIGHTCUP);  // not chosen at the bench, so the task isn't done
    CHECK(!XwTaskItem::CheckTaskComponent(*XwTaskController::GetMainTask()));
    GiveTo(game, Named::LEAFWRAP);  // as if it had been chosen from the bench
    handIn(2);

    // Declining a challenge changes nothing.
    game.TapAt("CityTaskItem(Clone)/Go");
    WaitForDialogue(game);
    game.ExpectTextShown("TALK_LEAVE");
    Keys::Press("Escape");
    game.Wait(3);
    game.Settle();
    CHECK(XwTopDialog::IsInIdle() && !XwBattleDataMgr::IsInBattleScene());
    CountWinAgainst(game, Named::A_DOU);
    handIn(3);

    GiveTo(game, Named::BURRBALL);
    game.FollowTask();
    game.TapText("CONFIRM");
    game.ExpectTextShown("No_Choice_Pet");
    const CreatureId given = game.server.player.cards.back().id;
    Keys::Press("1");
    for (int i = 0; i < 2; ++i) game.TapAt("TaskSubmitCardItem(Clone)/*/*/IconSprite");  // off and on again
    game.TapText("CONFIRM");
    CHECK(!XwCharacterDataMgr::GetPbCard(given) && !game.server.player.FindCard(given));
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.GetStep(), 5);
    game.CloseRewards();

    const auto beat = [&](int task, int person) {
        CountWinAgainst(game, person);
        handIn(task);
    };
    beat(5, Named::XIAO_MAN);

    // Three wheat knots lie in different places. One tap makes the player collect them all and walk on to the NPC.
    game.TapAt("CityTaskItem(Clone)/Go");
    for (int i = 0; i < 100 && game.server.player.CountItem(Named::WHEAT_KNOT) < 3; ++i) {
        game.Wait(0.5f);
        game.Settle();
    }
    CHECK_EQ(game.server.player.CountItem(Named::WHEAT_KNOT), 3);
    game.ArriveAndRead();
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.server.player.CountItem(Named::WHEAT_KNOT), 0);
    game.CloseRewards();

    beat(7, Named::SUIZI);
    handIn(8);
    beat(9, Named::DA_JIANG);
    CountWinAgainst(game, Named::SHEN_DU);
    game.FollowTask();
    CHECK(game.Visible("Cheers"));
    CHECK_EQ(game.GetStep(), 11);
}

// ---- Scripts

using namespace CoreDialogue;

TEST("Invalid lines of a dialogue script are logged and skipped, all others are kept") {
    TestLog log;
    const DialogueMode script = ParseDialogueTxt::F_GetDialogue(
        "// a remark\r\n"
        "  UICinema(true)\r\n"
        "NPCMove(1001, (3*-4.5*0), 2)\r\n"
        "NPCDialogue(1001,Hello (friend)) and more\n"
        "NPCDialogue(1001,Hello, friend)\n"
        "npcmove(1,(0*0*0),0)\n"
        "CameraMove((1*2*3))\n"
        "CameraMove((1*2),1)\n"
        "CameraMove((x*2*3),1)\n"
        "UICinema\n"
        "UICinema(true\n"
        "CameraRecord(a,b)\n"
        "UICinema( true)\n");
    CHECK_EQ(script.size(), 4u);
    const auto& move = std::get<ActionMode_NPCMove>(script.at(0));
    CHECK(move.v_NpcName == "1001" && move.v_TargetPos.y == -4.5f && move.v_Dicretion == PXDirection::E_UP);
    CHECK_EQ(std::get<ActionMode_NPCDialogue>(script.at(1)).v_Context, "Hello (friend)");
    CHECK(std::holds_alternative<ActionMode_CameraRecord>(script.at(2)));
    CHECK(!std::get<ActionMode_UICinema>(script.at(3)).v_IsOpen);
    const Strings lines = log.Take();
    CHECK_EQ(
        std::ranges::count_if(lines, [](const std::string& line) { return line.find("解析指令有问题") != line.npos; }),
        7);
}

TEST("A scripted dialogue moves figures and the camera; its end and Skip restore everything") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.server.player.info.level = 20;
    game.LogIn();
    game.Wait(3);
    const auto eye = [] { return CameraMgr::SharedInstance()->GetObject().GetPosition(); };
    const auto place = [] { return XwMainPlayerController::m_self->GetObject().GetPosition(); };
    const auto& player = XwMainPlayerController::m_self;
    CHECK(player->MoveToTarget(12, 26));
    DialogueMgr::F_Start("UICinema(true)\nCameraMove((24.5*-16*0),1)\n");
    game.Wait(0.5f);
    CHECK(DialogueMgr::IsPlaying() && player->GetCurrCol() < 23, player->GetCurrCol());
    game.TapAt("Skip");
    game.Wait(0.2f);
    const Vec3 eyeBefore = eye(), placeBefore = place();
    const std::string script =
        "UICinema(true)\nNPCCreate(110300302,(18*-12*0),0)\nNPCMove(Self,(22*-12*0),1)\nCameraMove((24.5*-16*0),0.5)\n"
        "NPCDialogue(110300302,草今天高了一指。)\n";
    int ended = 0;
    const Callback<> tell([&] { ++ended; });
    DialogueMgr::F_Start(script, tell);
    bool isTold = false;  // whether a news window has opened, which would cover the dialogue
    XwUnasked::Open(XwUnasked::NEWS, Callback<>([&] { isTold = true; }));
    CountTask(game.server.player, TaskKind::FIGHT, 0, 3);
    game.Poll();
    game.Wait(1.2f);
    CHECK(game.Shows("草今天高了一指。") && game.Visible("Skip"));
    CHECK(!isTold && !game.Shows("三场热身"));
    CHECK(!KitCamera::All().empty() && eye() != eyeBefore && place() != placeBefore);
    game.TapAt("Skip");
    game.Wait(0.2f);
    CHECK(!game.Shows("草今天高了一指。") && !game.Visible("Skip") && !game.Visible("110300302"));
    CHECK(eye() == eyeBefore && place() == placeBefore);
    CHECK_EQ(ended, 1);
    CHECK(isTold);
    game.Wait(0.5f);
    CHECK(game.Shows("三场热身"));

    // A script without UICinema(false) ends all the same.
    DialogueMgr::F_Start(script, tell);
    game.Wait(6);
    CHECK(!DialogueMgr::IsPlaying() && !game.Visible("Skip"));
    CHECK_EQ(ended, 2);
    game.TapAt("MapBtn");
}

TEST("A dialogue area plays its script once per account, and only during its task") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.skipsSyncCheck = true;
    DialogueMgr::F_Start(1);
    CHECK(DialogueMgr::IsPlaying());
    DialogueMgr::F_Exit();
    game.Settle();
    DialogueMgr::F_Start(1);
    CHECK(!DialogueMgr::IsPlaying());
    DialogueMgr::F_SetHaveUnlockId({});
    GiveTo(game, Named::LEAFWRAP);
    game.server.player.Push(ProtocolId::E_GET_TASKLIST_8001, GetTaskListSC{});  // the main story is over
    game.Poll();
    DialogueMgr::F_Start(1);
    CHECK(!DialogueMgr::IsPlaying());
}

TEST("A scene on the map waits until the player has closed a window that opened during the last step") {
    Story game({.area = Named::TOWN, .column = 24, .row = 6});
    Keys::Hold("Up", true);
    while (XwMainPlayerController::m_self->GetCurrRow() == 6) game.Frames();
    game.Open("XwMailbox");
    Keys::ReleaseAll();
    game.Wait(1);
    CHECK(!DialogueMgr::IsPlaying());
    Keys::Press("Escape");
    game.Wait(0.2f);
    CHECK(DialogueMgr::IsPlaying());
    game.TapAt("Skip");
}

TEST("Once the great bell is awake, the way out of it leads to the last dialogue") {
    Story game({.area = Named::TOWN});
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.info.level = 69;
    EndStory(player);
    player.Get<World>() = {.area = Named::INSIDE_THE_BELL, .column = 12, .row = 12};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    player.Push(
        ProtocolId::E_GET_TASKLIST_8001,
        GetTaskListSC{
            .taskList = {{.id = Named::HOME_FOR_SUPPER, .type = 1, .taskId = Named::HOME_FOR_SUPPER, .target = 1}}});
    game.Poll();
    FinishDialogue(game);  // the text of this task
    game.TapAt("CityTaskItem(Clone)/Go");
    for (int i = 0; i < 60 && !game.Shows("当——"); ++i) {
        game.Wait(0.5f);
        game.Settle();
    }
    CHECK(DialogueMgr::IsPlaying());
}

TEST("After the story, the main screen shows the valley's tasks, which don't take creatures away") {
    constexpr int UNHEARD_SONG = 200700050;
    Story game({.area = Named::TOWN});
    game.skipsSyncCheck = true;  // the test adds a creature
    Player& player = game.server.player;
    player.info.level = 69;
    EndStory(player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const std::string name = XwTaskDataMgr::GetTaskItemInfo(UNHEARD_SONG)->questName;
    CHECK(game.Shows(name) && !game.Shows(::Text("CITY_TASK_NONE")));

    GiveTo(game, Named::BELLWHALE);
    Hero().MoveToTarget(Hero().GetCurrRow(), Hero().GetCurrCol() + 4);
    game.Frames();
    CHECK(Hero().CheckState(XwMainPlayerController::CharacterState::ASTAR_PATH_FINDING));
    game.TapAt("CityTaskItem(Clone)/Go");  // nobody has to be visited to collect the reward
    CHECK(!XwTaskController::GetTaskDataById(UNHEARD_SONG));
    CHECK_EQ(std::ranges::count(player.cards, Named::BELLWHALE, &Card::cardId), 1);
}

TEST("A new level is announced as soon as no other window is open") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.skipsSyncCheck = true;
    game.Open("XwMailbox");
    XwPlayer::Instance->LevelUp(1000);
    const AllianceTecInfoSC sciences{.tecs = {{.tecId = int(GuildScience::TEA), .level = 3}}};
    Replies::Dispatch(Replies::HTTP, {.msgType = AllianceTecInfoSC::MESSAGE, .cmd = rec::Encode(sciences)});
    game.Wait(1);
    CHECK(!game.Visible("TeamUpgrade_UI Root(Clone)"));
    game.TapAt("CloseButton");
    game.Wait(1);
    constexpr int GUILD_BONUS = 6;
    game.ExpectShown(std::to_string(XwUserDataMgr::GetCurrLvMaxAp(XwPlayer::Instance->m_lv) + GUILD_BONUS));
    game.TapAt("TeamUpgrade_UI Root(Clone)/*/*/Panel/Now/Opened");
    game.Wait(1);
    CHECK(!game.Visible("TeamUpgrade_UI Root(Clone)"));
}

// ---- The window

TEST("After midnight, the task window asks for the new tasks if the server hasn't sent them") {
    const DateTime midnight(2027, 5, 12);
    FakeClock now(midnight.AddSeconds(-60));
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    const auto getTasks = [] {
        std::set<int> ids;
        for (const TaskData& task : XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_DAY)) ids.insert(task.id);
        return ids;
    };
    const auto yesterday = getTasks();
    game.server.Withhold(GetTaskListCS::MESSAGE);
    FakeClock::Set(midnight.AddSeconds(60));
    game.Poll();
    CHECK(getTasks() == yesterday);
    game.server.edit = {};
    XwTaskWindow::Open(XwTaskWindow::ACH_TASK_TAB);
    game.Settle();
    CHECK(getTasks() != yesterday);
    XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);
    game.Settle();
    CHECK_EQ(game.server.Count(GetTaskListCS::MESSAGE), 1);
}

TEST("Daily tasks, achievements and notices of the board can be handed in for rewards") {
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    constexpr int FIGHT = TaskKind::FIGHT;
    CountTask(game.server.player, FIGHT, 0, 3);
    game.Poll();
    XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);
    const int coins = game.server.player.CountItem(Player::GOLD);
    game.TapText("RECEIVE_REWARD");
    game.ExpectTextShown("TASK_FINISH");
    CHECK_EQ(game.server.player.CountItem(Player::GOLD), coins + 300);
    CHECK_EQ(XwTaskController::Instance->taskCount, 1);

    const int steps = int(XwTaskDataMgr::m_questCntx->m_achievementList.size());
    CHECK(XwTaskController::CheckAchCanGet(1000000, steps - 1));
    CHECK(!XwTaskController::CheckAchCanGet(1000000, steps));  // all have been collected

    // A player can hold one notice at a time, and only later actions count for it.
    game.TapText("TASK_TAB_REWARD");
    game.TapText("TASK_REWARD_RECEIVE");
    auto notice = XwTaskController::GetHeldNotice();
    CHECK(notice && notice->progress == 0);
    const int first = notice->id;
    game.TapText("TASK_REWARD_RECEIVE");
    CHECK_EQ(XwTaskController::GetHeldNotice()->id, first);
    game.TapText("CONFIRM");  // the first goes back to the board
    notice = XwTaskController::GetHeldNotice();
    CHECK(notice->id != first);
    XwTaskController::SendAcquireTaskMessage(first, {});  // accepts tasks of NPCs, but no notices
    game.Settle();
    CHECK_EQ(XwTaskController::GetTaskDataById(first)->state, int(XwTaskItem::TASK_STATE_NOTRECEIVE));
    const auto row = XwTaskDataMgr::GetTaskItemInfo(notice->taskId);
    CountTask(game.server.player, XwTaskDataMgr::GetConditionType(*row), row->conditionArgs, notice->target);
    game.Poll();
    game.TapText("TASK_REWARD_RECEIVE");  // refused while a finished notice waits for its reward
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(XwTaskController::Instance->rewardTaskDoneCount, 1);
    CHECK(!XwTaskController::GetHeldNotice());
}

TEST("A notice taken from the board is kept over midnight, and pays its reward") {
    const DateTime monday(2026, 6, 22);
    const FakeClock evening(monday.AddSeconds(-60));
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
    game.TapText("TASK_REWARD_RECEIVE");
    const TaskData taken = *XwTaskController::GetHeldNotice();
    const auto row = XwTaskDataMgr::GetTaskItemInfo(taken.taskId);
    CountTask(game.server.player, XwTaskDataMgr::GetConditionType(*row), row->conditionArgs, taken.target);
    FakeClock::Set(monday);
    game.Poll();
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(XwTaskController::Instance->rewardTaskDoneCount, 1);
}

TEST("A tap on a finished notice on the main screen collects its reward") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.server.player.info.level = 30;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
    game.TapText("TASK_REWARD_RECEIVE");
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_TASK);
    const TaskData taken = *XwTaskController::GetHeldNotice();
    const auto row = XwTaskDataMgr::GetTaskItemInfo(taken.taskId);
    CountTask(game.server.player, XwTaskDataMgr::GetConditionType(*row), row->conditionArgs, taken.target);
    game.Poll();
    game.Wait(1);
    game.TapAt("CityPromise(Clone)/Go");
    CHECK_EQ(XwTaskController::Instance->rewardTaskDoneCount, 1);
    CHECK(!game.Visible("CityPromise(Clone)"));
}

TEST("Refreshing the notice board always changes it, even if few notices fit the player's level") {
    Game game;
    game.server.player.info.level = 19;
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 10'000});
    game.LogIn();
    XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB);
    for (int i = 0; i < 9; ++i) {
        const Strings before = game.Texts("TaskRewardItem(Clone)/Text");
        game.TapText("TASK_REFRESH");
        game.TapText("CONFIRM");
        CHECK(game.Texts("TaskRewardItem(Clone)/Text") != before, i);
    }
}

TEST("Refreshing the notice board is counted even if the reply also contains other task updates") {
    Game game;
    game.server.WithLock([&] { CountTask(game.server.player, TaskKind::FIGHT); });
    HttpMgr::HttpCmdRequest(RefreshOptionalTasksCS{});
    game.Settle();
    CHECK_EQ(XwTaskController::Instance->refreshCount, 1);
}

TEST("A finished achievement gives the task button a red dot, which leads to the reward") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    CHECK(!game.Visible("TaskBtn/RedPoint"));
    CountTask(game.server.player, TaskKind::FEED, 0, 50);
    game.Poll();
    game.Wait(1);  // the main screen checks its red dots once a second
    CHECK(game.Visible("TaskBtn/RedPoint"));
    game.TapAt("FoldBtn");
    game.Wait(1);
    game.TapAt("TaskBtn");
    game.TapText("RECEIVE_REWARD");
    game.ExpectTextShown("TASK_FINISH");
}

TEST("When all daily tasks and their rewards are collected, the task window doesn't ask for more") {
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);
    game.ExpectTextShown("TASK_UNENABLE");
    for (const TaskData& task : XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_DAY)) {
        const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
        CountTask(game.server.player, XwTaskDataMgr::GetConditionType(*row), row->conditionArgs, task.target,
                  row->questBlockId);
        game.Poll();
        XwTaskController::CompleteTask(task);
        game.Settle();
    }
    for (; XwTaskController::CheckDayCanGet(); game.Settle()) XwTaskController::GetTaskAward();
    CHECK(!game.ShowsText("TASK_UNENABLE"));
}

TEST("The page of badges shows a change of power only if badges have caused it") {
    Game game;
    game.skipsSyncCheck = true;  // the test makes a creature stronger
    Player& player = game.server.player;
    player.info.level = 30;
    player.Get<Battles>().wins[Named::SHEN_DU] = 1;
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 8)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
    game.LogIn();
    const auto isShown = [&] { return game.Visible("CombatPowerUpdateWindow_UI Root(Clone)"); };
    XwTaskWindow::Open(XwTaskWindow::BADGE_TASK_TAB);
    game.Settle();
    game.TapText("TASK_TAB_DAY");
    Card stronger = MakeCreature(game.server, Named::LEAFWRAP, 28);
    stronger.id = player.cards[0].id;
    player.cards = {stronger};
    player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player.cards});
    game.Poll();
    game.TapText("TASK_TAB_BADGE");
    CHECK(!isShown());
    game.Tap("听铃");
    game.TapText("BADGE_PUT_ON");
    CHECK(isShown());
}

TEST("The list of small tasks leads to the NPCs who offer them and pay the rewards") {
    constexpr int SCALES = 200600001, BUSY_GRASS = 200600004;
    Story game({.area = Named::TOWN, .column = 36, .row = 24});
    const auto open = [&](const std::string& task) {
        game.TapAt("TaskColumn/Slide/All");
        game.Tap(task);
    };
    const auto goToScales = [&] {
        open("秤叔的秤");
        game.ExpectTextShown("TASK_GO");
        Keys::Press("Enter");
        game.Settle();
        CHECK(!game.Visible("XwMainTaskPanel(Clone)"));
        game.ArriveAndRead();
        game.ExpectTextShown("TASK_REWARD_RECEIVE");
        game.Frames();
        const Object &line = *game.Find("Dialog").at(0), &task = *game.Find("TaskDescPanel(Clone)").at(0);
        const auto half = [](const Object& of) { return float(of.GetBelow<KitSprite>()->GetWidth()) / 2; };
        CHECK(line.GetLocalPosition().x + half(line) < task.GetLocalPosition().x - half(task));  // they don't overlap
    };
    goToScales();
    for (int i = 0; i < 3; ++i) ReadOn(game);  // taps that come too late for the last line don't decline the task
    game.TapText("TALK_LEAVE");                // and the NPC's shop opens
    CHECK(XwTopDialog::IsInIdle());
    game.TapAt("CloseButton");
    goToScales();
    Keys::Press("Enter");
    game.Settle();
    game.Wait(0.2f);
    game.Settle();
    CHECK_EQ(game.server.Last<CompleteTaskCS>().id, SCALES);
    CHECK(!XwTaskController::GetTaskDataById(SCALES));
    game.ExpectShown("那一钱我没昧下。改天细说。");
    FinishDialogue(game);
    CHECK(XwTopDialog::IsInIdle());

    // Fights only count in the area that the task names.
    CountTask(game.server.player, TaskKind::FIGHT, 0, 3);
    game.server.player.Get<World>().area = Named::SOFT_SLOPE;
    CountTask(game.server.player, TaskKind::FIGHT, 0, 2);
    Clock::Set(Clock::UtcNow().AddSeconds(60));
    game.Poll();
    CHECK_EQ(XwTaskController::GetTaskDataById(BUSY_GRASS)->progress, 2);
    CHECK(Clock::UnixMs() - XwServerTime::GetServerTime() < 10'000);  // a delayed push doesn't set the clock back
    CountTask(game.server.player, TaskKind::FIGHT);
    game.Poll();
    for (int i = 0; i < 10 && !game.Shows("草里热闹"); ++i) {
        game.Wait(0.5f);
        game.CloseLevelUp();
    }
    game.ExpectShown("草里热闹");  // in a message that fades away
    open("草里热闹" + Text("TXT_FINISH"));
    const auto list = game.Find("XwMainTaskPanel(Clone)/Scroll").at(0)->Get<KitScroll>();
    list->SetProgress(0.6f);
    XwTaskController::SendUpdataTaskList();
    game.Frames(3);
    CHECK(list->GetProgress() > 0.5f, list->GetProgress());  // an update keeps the scroll position
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(game.server.Last<CompleteTaskCS>().id, BUSY_GRASS);
    CHECK(!game.Shows("草里热闹" + Text("TXT_FINISH")));
}

TEST("The list of all tasks opens at the first one that can be handed in") {
    Game game;
    game.skipsSyncCheck = true;
    game.server.player.info.level = 30;
    EndStory(game.server.player);
    game.LogIn();
    TaskData last = XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_AREA).back();
    last.state = XwTaskItem::TASK_STATE_RUN;
    last.progress = last.target;
    game.server.player.Push(ProtocolId::E_UPDATE_TASKLIST_8003, GetTaskListSC{.taskList = {last}});
    game.Poll();
    XwMainTaskPanel::Create();
    game.Frames();
    game.Tap(XwTaskDataMgr::GetTaskItemInfo(last.taskId)->questName + Text("TXT_FINISH"));
}

TEST("An NPC with several tasks lets the player choose one; declining them opens the shop") {
    constexpr int PENNY = Named::MISSING_PENNY;
    Story game({.area = Named::TOWN, .column = 36, .row = 24});
    game.server.player.info.level = 18;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const int scales = XwTaskDataMgr::GetTaskItemInfo(PENNY)->completeNpc;
    const auto visit = [&] {
        CHECK(Hero().SeekNpc(scales));
        WaitForDialogue(game);
    };
    visit();
    game.TapText("TALK_LEAVE");
    CHECK(XwTopDialog::IsInIdle());
    game.TapAt("CloseButton");  // of the NPC's shop
    visit();
    for (int i = 0; i < 5; ++i) ReadOn(game);  // reads all lines, but declines nothing
    CHECK(!XwTopDialog::IsInIdle());
    game.Tap("少的那一钱" + Text("TASK_TO_ACCEPT"));
    FinishDialogue(game);
    game.TapText("TASK_REWARD_RECEIVE");
    game.Wait(0.2f);
    game.Settle();
    CHECK_EQ(XwTaskController::GetTaskDataById(PENNY)->state, int(XwTaskItem::TASK_STATE_RUN));
}

// ---- What the player does

TEST("Fights, meals, purchases and the like count for daily tasks") {
    constexpr int FIGHTS = 200200001, MEALS = 200200002;
    Game game;
    game.server.player.info.level = 30;
    game.server.player.AddItem({.itemId = Named::BEAN_BUN, .itemCount = 5});
    game.server.player.AddItem({.itemId = Player::GOLD, .itemCount = 1'000'000});
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1'000'000});
    GiveTo(game, Named::LEAFWRAP);
    game.LogIn();
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    const auto progress = [](int task) { return XwTaskController::GetTaskDataById(task)->progress; };

    for (const int left : {0, -1}) {  // won, lost
        BeginBattle(game.server.player, {.kind = XwInstanceType::E_TYPE_NORMAL, .opponent = 301});
        ask(PassLevelCS{.remainCardNum = left});
    }
    CHECK_EQ(progress(FIGHTS), 1);
    // Fights on a treasure hunt count, too.
    BeginBattle(game.server.player, {.kind = XwInstanceType::E_TREASURE_BATTLE, .opponent = 1});
    ask(TreasureFightResultCS{.isWin = true});
    CHECK_EQ(progress(FIGHTS), 2);

    CardUpgradeCS meal{.datalist = {{.cardId = game.server.player.cards.back().id,
                                     .usingItems = {{.itemId = Named::BEAN_BUN, .num = 1}}}}};
    ask(meal);
    CHECK_EQ(progress(MEALS), 1);

    const int firstId = int(game.server.NewId()) + 1;
    ask(AdventurerShopCS{});
    ask(BuyItemCS{.id = firstId, .num = 1});
    CHECK_EQ(CountDone(game.server.player, TaskKind::BUY), 1);  // only some days have such a task

    ask(StartChallengeCS{.targetId = 5});
    ask(EndChallengeCS{.isWin = true});
    CHECK_EQ(CountDone(game.server.player, TaskKind::ARENA), 1);
    CHECK_EQ(CountDone(game.server.player, TaskKind::FIGHT), 3);
}

TEST("A sweep counts for tasks about fights where the opponent lives, not where the player is") {
    constexpr int IN_THE_FIELDS = 200200012;
    const FakeClock morning(DateTime(2026, 5, 1, 9));
    Game game;
    game.server.player.info.level = 40;
    EndStory(game.server.player);
    game.LogIn();
    for (int day = 2; day < 28 && !XwTaskController::GetTaskDataById(IN_THE_FIELDS); ++day) {
        FakeClock::Set(DateTime(2026, 5, day, 9));
        game.Poll();
    }
    const int there = XwTaskDataMgr::GetTaskItemInfo(IN_THE_FIELDS)->questBlockId;
    const auto sweep = [&](int person) {
        game.server.player.Get<Battles>().wins[person] = 1;
        HttpMgr::HttpCmdRequest(StartWipeCS{.levelId = person, .n = 1});
        game.Settle();
        return XwTaskController::GetTaskDataById(IN_THE_FIELDS)->progress;
    };
    CHECK_EQ(sweep(XwSceneDataMgr::GetChapterNpcList(there).at(0)->m_id), 1);
    game.server.player.Get<World>().area = there;
    CHECK_EQ(sweep(Named::A_DOU), 1);
}

TEST("The button of every small task leads to a place or opens a window") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    game.server.player.info.level = 40;
    EndStory(game.server.player);  // opens all ways
    for (const int person : {Named::A_DOU, Named::XIAO_MAN, Named::SUIZI, Named::DA_JIANG, Named::SHEN_DU})
        game.server.player.Get<Battles>().wins[person] = 1;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto& player = XwMainPlayerController::m_self;
    for (const XwLocalTaskInfo& row : XwTaskDataMgr::m_questCntx->m_taskList) {
        using Item = XwTaskItem;
        const int type = row.questType;
        const bool hasButton = type == Item::TASK_TYPE_DAY || type == Item::TASK_TYPE_REWARD ||
                               type == Item::TASK_TYPE_AREA || type == Item::TASK_TYPE_SIDE ||
                               (type == Item::TASK_TYPE_WORLD && row.questBlockId);
        const int kind = XwTaskDataMgr::GetConditionType(row);
        const bool isOfGuild = kind == TaskKind::HELP_GUILD || kind == TaskKind::GIVE_GUILD;  // the player has none
        if (!hasButton || isOfGuild || kind == TaskKind::BUY_GOLD) continue;  // its window isn't on the stack
        const bool goes = player->TaskPathFinding({.type = type, .taskId = row.questId, .target = 1});
        game.Settle();
        CHECK(goes || !XwUIWindowMgr::SharedInstance()->IsEmpty(), row.questName);
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        player->ExitNavMesh();
        player->StopMove(XwCharacterControllerBase::CharacterState::IDLE);
        game.Settle();
    }
}

namespace {
struct OldTasks {  // the format of saved tasks before areas had any
    rec::List<TaskData> list;
    int64_t day = 0;
    SAVED("tasks", list, day)
};
struct SavedTasks {
    rec::List<TaskData> list;
    int level = 0;  // at which tasks were last unlocked
    int story = 0;  // the last task of the story that was handed in
    SAVED("tasks", list, level, story)
};
}  // namespace

TEST("An old saved game gets the new tasks once, but none that the player had before") {
    constexpr int MAIN = Named::COMPANY_FOR_GRANNY, SCALES = 200600001, WHOLE_SLOPE = 200700001;
    Game game;
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = MAIN, .type = 1, .taskId = MAIN, .target = 1}}, .day = 1};
    player.Load(player.Save());
    game.LogIn();
    CHECK_EQ(XwTaskController::GetMainTask()->taskId, MAIN);
    CHECK(XwTaskController::GetTaskDataById(SCALES) && XwTaskController::GetTaskDataById(WHOLE_SLOPE));
    CHECK(XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_ACH).empty());

    XwTaskController::SendAcquireTaskMessage(SCALES, {});
    game.Settle();
    CountTask(player, TaskKind::TALK, XwTaskDataMgr::GetTaskItemInfo(SCALES)->conditionArgs);
    game.Poll();
    XwTaskController::CompleteTask(*XwTaskController::GetTaskDataById(SCALES));
    game.Settle();
    player.Load(player.Save());
    game.LogIn();
    CHECK(!XwTaskController::GetTaskDataById(SCALES));
}

TEST("A creature that the story asks for appears often in the grass, and joins at the first bell") {
    constexpr int GRASS = 301, TIMES = 30;
    Game game;
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = CREATURE_TASK, .type = 1, .taskId = CREATURE_TASK, .target = 1}},
                              .day = 1};
    player.Load(player.Save());
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 8)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
    player.items = {{.itemId = Player::TIRED, .itemCount = 200},
                    {.itemId = Player::CAPACITY, .itemCount = 9},
                    {.itemId = Named::GRASS_BELL, .itemCount = 1}};
    player.Get<World>().area = Named::SOFT_SLOPE;
    game.LogIn();
    const auto countMeetings = [&] {
        int met = 0;
        for (int i = 0; i < TIMES; ++i) {
            HttpMgr::HttpCmdRequest(EnemyAppearedCS{.grassId = GRASS});
            game.Settle();
            met += player.Get<Battles>().now.enemies.at(0).petId == Named::BURRBALL;
        }
        return met;
    };
    CHECK(countMeetings() > TIMES / 2);
    const Enemy met = player.Get<Battles>().now.enemies.at(0);
    HttpMgr::HttpCmdRequest(CatchPetCS{.itemId = Named::GRASS_BELL, .petId = met.petId, .hp = 999});
    game.Settle();
    CHECK_EQ(player.cards.size(), 2u);
    game.skipsSyncCheck = true;
    player.cards = {player.cards[0], MakeCreature(game.server, Named::BURRBALL, 2)};
    CHECK(countMeetings() < TIMES * 2 / 3);  // no more than usual

    // Members of the team aren't asked for.
    const auto lineUp = [&](size_t count) {
        std::string team;
        for (size_t i = 0; i < count; ++i) team += std::to_string(player.cards[i].id) + ",";
        HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVE, .info = team},
                                                                 {.type = TeamType::E_TYPE_REAL_PVP, .info = team}}});
        game.Settle();
        return int(XwTaskController::GetMainTask()->progress);
    };
    CHECK_EQ(lineUp(2), 0);
    CHECK(countMeetings() > TIMES / 2);
    CHECK_EQ(lineUp(1), 1);
}

TEST("If the creature that the story asks for is in the team, the player is told so") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = CREATURE_TASK, .type = 1, .taskId = CREATURE_TASK, .target = 1}},
                              .day = 1};
    player.Load(player.Save());
    player.cards = {MakeCreature(game.server, Named::BURRBALL, 4)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    FinishDialogue(game);  // the text of this task
    CHECK(Hero().SeekNpc(XwTaskDataMgr::GetTaskItemInfo(CREATURE_TASK)->completeNpc));
    WaitForDialogue(game);
    game.ExpectTextShown("SUBMIT_PET_NONE");
    FinishDialogue(game);
    game.Wait(5);
    CHECK(!game.ShowsText("SUBMIT_PET_NONE"));
    for (const int place : {Named::TOWN, Named::SOFT_SLOPE}) {
        CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, place);
        game.TapAt("CityTaskItem(Clone)/Go");
        game.ExpectTextShown("SUBMIT_PET_NONE");
        game.Wait(20);  // until the player stands in the grass
    }
}

TEST("After a refused hand-in, a task of the season pass doesn't take the offered creature") {
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {
        .list = {{.id = CREATURE_TASK, .type = 1, .taskId = CREATURE_TASK, .target = 1, .targetId = Named::BURRBALL}},
        .day = 1};
    player.Load(player.Save());
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 8), MakeCreature(game.server, Named::BURRBALL, 2)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
    const CreatureId brought = player.cards[1].id;
    RecountCreatures(player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    FinishDialogue(game);  // the text of this task
    game.FollowTask();
    game.server.NextError("锁着的走不开。", CompleteTaskCS::MESSAGE);
    game.TapAt("TaskSubmitCardItem(Clone)/*/*/IconSprite");
    game.TapText("CONFIRM");
    game.ExpectShown("锁着的走不开。");

    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapAt("CloseButton");
    auto& pass = player.Get<BattlePassInfoSC>();
    TaskData& task = pass.taskInfos[size_t(pass.missionDate - 1)].tasks[0];
    task.progress = task.target;
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapText("PASS_TAB_TASKS");
    game.TapText("RECEIVE_REWARD");
    CHECK(task.state);
    CHECK(XwCharacterDataMgr::GetPbCard(brought));
    CHECK(!game.Visible("Cheers"));
}

TEST("A task that sends the player to an NPC counts only where the NPC lives, then leads on") {
    constexpr int PENNY = Named::MISSING_PENNY, NEXT = PENNY + 1;
    Story game({.area = Named::FERRY, .column = 20, .row = 20});
    game.server.player.info.level = 18;
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(!game.Visible("Promise/*"));
    XwTaskController::SendAcquireTaskMessage(PENNY, {});
    game.Settle();
    CHECK_EQ(game.Texts("Promise/*/*"), (Strings{Text("TASK_CITY_DES_6"), "少的那一钱", "0/1"}));
    const auto visit = [&](int area) {
        game.server.player.Get<World>().area = area;
        HttpMgr::HttpCmdRequest(VisitNPCCS{.npcId = Named::LUO_SAN});
        game.Settle();
        return XwTaskController::GetTaskDataById(PENNY)->progress;
    };
    CHECK_EQ(visit(Named::TOWN), 0);
    CHECK_EQ(visit(Named::FERRY), 1);
    constexpr int WRONG_WAY = 200200013;  // a daily task that leads to the same NPC
    game.server.player.Push(
        ProtocolId::E_UPDATE_TASKLIST_8003,
        GetTaskListSC{.taskList = {{.id = WRONG_WAY, .type = 2, .taskId = WRONG_WAY, .target = 1}}});
    game.Poll();
    CHECK(Hero().SeekNpc(Named::LUO_SAN));
    WaitForDialogue(game);
    game.ExpectShown("桥在背后？那我倒着走，正好。");
    for (int i = 0; i < 2; ++i) ReadOn(game);          // completes the line, then shows the next one
    game.ExpectShown("信封破了个口，里头就一把尺。");  // belongs to the task
    XwTaskController::SendUpdataTaskList();
    XwTaskController::CompleteTask(*XwTaskController::GetTaskDataById(PENNY));
    game.Settle();
    CHECK(!XwTaskController::GetTaskDataById(PENNY) && XwTaskController::GetTaskDataById(NEXT));
}

TEST("An NPC who waits for a creature still has the dialogue of another task that leads there") {
    constexpr int LIGHT = 200100015, MISCOUNTED = 200600023;
    Story game({.area = Named::MIRROR_LAKE, .column = 20, .row = 20});
    Player& player = game.server.player;
    player.info.level = 24;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = LIGHT, .type = 1, .taskId = LIGHT, .target = 1}}, .day = 1};
    player.Load(player.Save());
    game.LogIn();
    game.Wait(3);
    game.Settle();
    FinishDialogue(game);  // the text of this task
    XwTaskController::SendAcquireTaskMessage(MISCOUNTED, {});
    game.Settle();

    // The way of the main story leads to this NPC even if the player has accepted other tasks.
    using State = XwMainPlayerController::CharacterState;
    const auto& walker = XwMainPlayerController::m_self;
    Messenger::Broadcast(XwMacro::CST_DO_MAIN_TASK_GO);
    game.Wait(1);
    game.Settle();
    CHECK(walker->CheckState(State::ASTAR_PATH_FINDING));
    walker->ExitNavMesh();
    walker->StopMove(State::IDLE);

    CHECK(Hero().SeekNpc(XwTaskDataMgr::GetTaskItemInfo(LIGHT)->completeNpc));
    WaitForDialogue(game);
    game.ExpectShown("往上走的那滴？我也数到了，它碰了我鼻子。");
}

TEST("An NPC who waits for a task can be challenged meanwhile, and still talks afterwards") {
    constexpr int ON_THE_LID = 200100029;
    const int person = XwTaskDataMgr::GetTaskItemInfo(ON_THE_LID)->completeNpc;
    Story game({.area = Named::OLD_CELLAR});
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.info.level = 60;
    EndStory(player);  // for the server; the client gets a story task below
    player.Get<Battles>().wins[person] = 1;
    player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 90)};
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    player.Push(ProtocolId::E_GET_TASKLIST_8001,
                GetTaskListSC{.taskList = {{.id = ON_THE_LID, .type = 1, .taskId = ON_THE_LID, .target = 1}}});
    game.Poll();
    FinishDialogue(game);  // the text of this task
    TalkTo(game, person);
    game.Wait(1);
    game.TapText("CONFIRM");
    game.FightToTheEnd();
    game.Wait(1);
    game.Settle();
    CHECK(Hero().SeekNpc(person));
    WaitForDialogue(game);
    CHECK(!XwTopDialog::IsInIdle());
}

TEST("On each way down from the great quilt, the player hears the song from above") {
    constexpr int TASK = Named::NOT_THE_WIND, OBSTACLE = 110601201;
    for (const auto& [row, column] : {std::pair{24, 33}, {25, 62}}) {
        Story game({.area = Named::QUILT_RIDGE, .column = column, .row = row, .barriers = {OBSTACLE}});
        game.skipsSyncCheck = true;
        EndStory(game.server.player);  // for the server; the client gets the task below
        game.server.player.info.level = 60;
        game.LogIn();
        game.Wait(3);
        game.Settle();
        game.server.player.Push(ProtocolId::E_GET_TASKLIST_8001,
                                GetTaskListSC{.taskList = {{.id = TASK, .type = 1, .taskId = TASK, .target = 1}}});
        game.Poll();
        FinishDialogue(game);  // the text of this task
        game.TapAt("CityTaskItem(Clone)/Go");
        for (int i = 0; i < 99 && !DialogueMgr::IsPlaying() && XwTopDialog::IsInIdle(); ++i) game.Wait(0.1f);
        CHECK(DialogueMgr::IsPlaying(), row, column, Hero().GetCurrRow(), Hero().GetCurrCol());
    }
}

TEST("An NPC has other lines once the player has beaten them") {
    Story game({.area = Named::CLOUD_MILL, .column = 23, .row = 10});
    const auto hears = [&](const char* line) {
        CHECK(Hero().SeekNpc(Named::YUN_SAO));
        WaitForDialogue(game);
        game.ExpectShown(line);
        FinishDialogue(game);
    };
    hears("风大的时候，我们往下讲价。");
    CountWinAgainst(game, Named::YUN_SAO);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    hears("风记得你，到你跟前就小了。");
}

TEST("A line of dialogue waits while another window covers it") {
    Story game({.area = Named::FERRY, .column = 20, .row = 20});
    CHECK(Hero().SeekNpc(Named::LUO_SAN));
    WaitForDialogue(game);
    Templates::Add("Windows/Gift",
                   "<FreeWindow depth='90'><Scroll size='300 300'><Sprite size='90 90' "
                   "sprite='Common/slot_1'/></Scroll></FreeWindow>");
    const Ref<Object> gift = Make("Windows/Gift");
    game.Wait(0.1f);
    for (int i = 0; i < 9; ++i, game.Wait(0.2f)) {
        Touch::Down({40, 40});
        game.Frames();
        Touch::Up({40, 40});
    }
    CHECK(!XwTopDialog::IsInIdle());
    Destroy(gift);
    game.Wait(0.1f);
    FinishDialogue(game);
    CHECK(XwTopDialog::IsInIdle());
}

TEST("An NPC whom the player reaches while chatting waits until the chat is closed") {
    Story game({.area = Named::FERRY, .column = 20, .row = 20});
    CHECK(Hero().SeekNpc(Named::LUO_SAN));
    game.TapAt("ChatBtn");  // the only window that doesn't stop the player
    WaitForDialogue(game);
    const std::string bubble = "TaskDialogWindow_UI_Root(Clone)/*/*/Dialog";
    game.Wait(0.2f);
    CHECK(!game.Visible(bubble));
    Keys::Press("Escape");
    game.Wait(0.5f);
    CHECK(game.Visible(bubble) && !game.Visible("ChatPanel(Clone)"));
}

TEST("A task that a talk finishes isn't announced just before the talk") {
    constexpr int MIANMIAN = 110300402;  // a task in the fields asks for a talk with her
    Story game({.area = Named::BARLEY_FIELD});
    CHECK(Hero().SeekNpc(MIANMIAN));
    bool isAnnounced = false;
    for (int i = 0; i < 2000 && XwTopDialog::IsInIdle(); ++i) {
        game.Frames();
        game.Poll();
        isAnnounced |= XwTaskFinishTips::SharedInstance->IsDisPlay();
    }
    CHECK(!XwTopDialog::IsInIdle() && !isAnnounced);
}

TEST("The story goes on for players who had reached its former end, once their level allows") {
    constexpr int NEXT = 200100011, ACHIEVEMENT = 200300001;
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = ACHIEVEMENT, .type = 3, .taskId = ACHIEVEMENT, .target = 5}}, .day = 1};
    player.Load(player.Save());
    game.LogIn();
    CHECK_EQ(XwTaskController::GetMainTask()->taskId, NEXT);
    CHECK_EQ(XwTaskController::GetMainTask()->state, XwTaskItem::TASK_STATE_LOCK);
    CHECK(!XwTaskController::CheckMainTaskFinish(NEXT));  // its barriers stay in place
    player.info.level = XwTaskDataMgr::GetTaskItemInfo(NEXT)->questNeedLv;
    game.Poll();
    CHECK_EQ(XwTaskController::GetMainTask()->state, XwTaskItem::TASK_STATE_RUN);

    // An opponent who was beaten before the task began has to be beaten again.
    const int person = XwTaskDataMgr::GetTaskItemInfo(NEXT)->conditionArgs;
    player.Get<Battles>().wins[person] = 1;
    BeginBattle(player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = person});
    HttpMgr::HttpCmdRequest(PassLevelCS{.useTime = 20, .remainCardNum = 1});
    game.Settle();
    CHECK(XwTaskItem::CheckTaskComponent(*XwTaskController::GetMainTask()));
}

TEST("Each step of the story is told once, or again if a fight or a new map interrupts it") {
    constexpr int SECOND = 200100002, LOCKED = 200100011;
    const auto textOf = [](int task) { return std::string(XwTaskDataMgr::GetTaskItemInfo(task)->questDescription); };
    Story game({.area = Named::TOWN, .column = 20, .row = 12});
    const auto logIn = [&] {
        game.LogIn();
        game.Wait(3);
        game.Settle();
        CHECK(XwTopDialog::IsInIdle());
    };
    game.FollowTask();
    game.TapAt("CloseBtn");
    game.CloseLevelUp();
    CHECK(!XwTopDialog::IsInIdle() && !game.Shows(textOf(SECOND)));
    for (int i = 0; i < 9 && !game.Shows(textOf(SECOND)); ++i) ReadOn(game);
    game.ExpectShown(textOf(SECOND));
    FinishDialogue(game);
    logIn();

    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    GiveTeam(game.server, player, XwTaskDataMgr::GetTaskItemInfo(LOCKED)->questNeedLv - 1, {1});
    player.Load(player.Save());
    player.Get<SavedTasks>() = {
        .list = {{.id = LOCKED, .type = 1, .taskId = LOCKED, .state = XwTaskItem::TASK_STATE_LOCK, .target = 1}},
        .level = player.info.level};
    player.Load(player.Save());
    logIn();
    game.Open("XwMailbox");
    ++player.info.level;
    game.Poll();
    game.Wait(1);
    CHECK(XwTopDialog::IsInIdle());  // it waits until the window is closed
    game.TapAt("CloseButton");
    game.Wait(1);
    game.ExpectShown(textOf(LOCKED));

    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
    game.WaitFor([&] { return game.ShowsText("BATTLE_RUN"); });
    CHECK(XwTopDialog::IsInIdle());
    game.FightToTheEnd();
    game.WaitFor([&] { return game.Shows(textOf(LOCKED)); });
    CHECK(Travel::TransmitToArea(Named::SOFT_SLOPE));
    game.Wait(5);
    CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, Named::SOFT_SLOPE);
    game.ExpectShown(textOf(LOCKED));
    FinishDialogue(game);
}

TEST("Players of older versions keep their place in the story, and get the added tasks if they haven't passed them") {
    constexpr int BASE = 200100000, FORMER_LAST = 43, ACHIEVEMENT = 200300001;
    struct Place {
        int task, progress;
        const char* now;
    };
    Game game;
    Player& player = game.server.player;
    player.info.level = 40;
    for (const Place place : {Place{15, 0, "水里那口钟"},
                              {16, 0, "粗了一指"},  // the first of five added tasks
                              {16, 1, "头道茶"},
                              {17, 0, "一个字"},
                              {20, 0, "谁先起的头"},
                              {21, 0, "醒了三棵"},
                              {22, 0, "头一声"},    // no task was added before this one
                              {23, 1, "半生不熟"},  // the task that has this id now is another one
                              {24, 0, "第一页"},
                              {37, 0, "多了八十斤"},
                              {37, 1, "还是热身"},
                              {FORMER_LAST, 1, "第五回热汤"}}) {
        player.Load(player.Save());
        const int task = BASE + place.task;
        player.Get<SavedTasks>() = {
            .list = {{.id = task, .type = 1, .taskId = task, .progress = place.progress, .target = 1}},
            .level = 40,
            .story = task - 1};
        player.Load(player.Save());
        RecountCreatures(player);  // on a new day, this comes before the player enters the valley
        for (int logins = 0; logins < 2; ++logins) {
            game.LogIn();
            const auto now = XwTaskController::GetMainTask();
            CHECK_EQ(std::string(XwTaskDataMgr::GetTaskItemInfo(now->taskId)->questName), place.now);
            CHECK_EQ(now->progress, place.progress);
            CHECK_EQ(now->state, XwTaskItem::TASK_STATE_RUN);
        }
    }

    // The new version asks for a higher level, but the player's own task stays open, too.
    constexpr int ROAD = BASE + 18, LEVEL = 30;
    player.info.level = LEVEL;
    player.Load(player.Save());
    player.Get<SavedTasks>() = {.list = {{.id = ROAD, .type = 1, .taskId = ROAD, .target = 1}}, .level = LEVEL};
    player.Load(player.Save());
    game.LogIn();
    const TaskData added = *XwTaskController::GetMainTask();
    HttpMgr::HttpCmdRequest(VisitNPCCS{.npcId = int(added.targetId)});
    game.Settle();
    HttpMgr::HttpCmdRequest(CompleteTaskCS{.id = added.id});
    game.Settle();
    const auto own = XwTaskController::GetMainTask();
    CHECK_EQ(own->taskId, added.taskId + 1);
    CHECK(XwTaskDataMgr::GetTaskItemInfo(own->taskId)->questNeedLv > LEVEL);
    CHECK_EQ(own->state, XwTaskItem::TASK_STATE_RUN);

    player.Load(player.Save());
    player.Get<SavedTasks>() = {.list = {{.id = ACHIEVEMENT, .type = 3, .taskId = ACHIEVEMENT, .target = 5}},
                                .level = 40,
                                .story = BASE + FORMER_LAST};
    player.Load(player.Save());
    game.LogIn();
    CHECK(!XwTaskController::GetMainTask());
}

TEST("Tasks of saved games require no higher level and no more than the new version") {
    constexpr int TASK = 200100011, NOTICE = 200400005;
    Game game;
    Player& player = game.server.player;
    player.info.level = XwTaskDataMgr::GetTaskItemInfo(TASK)->questNeedLv;
    player.Load(player.Save());
    player.Get<SavedTasks>() = {
        .list = {{.id = TASK, .type = 1, .taskId = TASK, .state = XwTaskItem::TASK_STATE_LOCK, .target = 1},
                 {.id = NOTICE, .type = 4, .taskId = NOTICE, .progress = 3, .target = 4}},
        .level = player.info.level};
    player.Load(player.Save());
    game.LogIn();
    CHECK_EQ(XwTaskController::GetMainTask()->state, XwTaskItem::TASK_STATE_RUN);
    CHECK(XwTaskItem::CheckTaskComponent(*XwTaskController::GetTaskDataById(NOTICE)));
}

TEST("A new player begins the story, and only gets daily tasks that fit the level") {
    Game game;
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    Player& newcomer = game.server.GetPlayer("newcomer");
    ask(LoginCS{.account = game.server.MakeLoginCode(newcomer)});
    ask(CreatePlayerCS{.name = "小禾", .gender = 2, .modelName = "VN2_Hero_He"});
    const auto countAt = [&](int level) {
        XwPlayer::Instance->m_lv = newcomer.info.level = level;
        ask(GetPlayerDataCS{});
        return XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_DAY).size();
    };
    constexpr int AT_THE_LAKE = 200600009;
    const size_t early = countAt(11);
    CHECK_EQ(XwTaskController::GetTaskDataById(AT_THE_LAKE)->state, XwTaskItem::TASK_STATE_LOCK);
    const size_t late = countAt(30);
    CHECK_EQ(XwTaskController::GetTaskDataById(AT_THE_LAKE)->state, XwTaskItem::TASK_STATE_RUN);
    CHECK(XwTaskController::GetMainTask() && early > 0 && early < late, early, late);
}

TEST("Rewards of daily tasks that the player hasn't collected arrive by mail on the next day, once") {
    constexpr int FIGHTS = 200200001, MEALS = 200200002;
    const FakeClock today(DateTime(2026, 5, 31, 12));
    Game game;
    Player& player = game.server.player;
    const auto findLetters = [&] {
        rec::List<MailMsg> letters;
        for (const MailMsg& mail : player.mails)
            if (mail.title == "上回落下的") letters.push_back(mail);
        return letters;
    };
    player.info.level = GetOpeningLevel(SystemType::E_DAYTASK) - 1;  // the player can't see them yet
    game.LogIn();
    CountTask(player, TaskKind::FIGHT, 0, 3);
    FakeClock::Set(DateTime(2026, 6, 1, 12));
    game.Poll();
    CHECK(findLetters().empty());

    player.info.level = 30;
    game.LogIn();
    CountTask(player, TaskKind::FIGHT, 0, 3);
    CountTask(player, TaskKind::FEED, 0, 1);
    game.Poll();
    XwTaskController::CompleteTask(*XwTaskController::GetTaskDataById(FIGHTS));
    game.Settle();
    CHECK(XwTaskItem::CheckTaskComponent(*XwTaskController::GetTaskDataById(MEALS)));

    for (int day = 2; day <= 3; ++day) {
        FakeClock::Set(DateTime(2026, 6, day, 12));
        game.Poll();
        CHECK_EQ(findLetters().size(), 1u);
    }
    // For the meal, and for two tasks on one day
    const auto items = findLetters().at(0).award_list;
    for (const int drop : {int(XwTaskDataMgr::GetTaskItemInfo(MEALS)->questDrop),
                           int(XwTaskDataMgr::m_questCntx->m_dailyList.at(0).dailyQuestSpeDrop_1)})
        for (const ItemMsg& item : RollDrop(game.server, drop))
            CHECK(std::ranges::count(items, item.itemId, &ItemMsg::itemId), drop, item.itemId);
}

TEST("No daily task asks for another talent once the player has learned all of them") {
    constexpr int LEARN = 200200025, DAYS_FOR_ALL_TASKS = 8;  // days until every daily task has come up
    const FakeClock first(DateTime(2026, 6, 1, 12));
    Game game;
    game.server.player.info.level = 60;
    game.LogIn();
    rec::List<Talent> all;
    for (const auto& skill : GetTable<XwPropertyInfo>("Property").m_PlayerSkillSysList)
        all.push_back({skill.m_playerSkillId, skill.m_playerSkillMax});
    int asked[2] = {};
    for (int day = 1; day <= 2 * DAYS_FOR_ALL_TASKS; ++day) {
        if (day > DAYS_FOR_ALL_TASKS) game.server.player.Get<TalentsSC>().talents = all;
        FakeClock::Set(DateTime(2026, 6, day, 12));
        game.Poll();
        asked[day > DAYS_FOR_ALL_TASKS] += XwTaskController::GetTaskDataById(LEARN) != nullptr;
    }
    CHECK(asked[0] > 0 && asked[1] == 0, asked[0], asked[1]);
}

TEST("The tasks are grouped by area") {
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    std::set<int> areas;
    size_t count = 0;
    for (const auto& tasks : XwTaskController::GetAreaTaskDataList()) {
        const int area = XwTaskDataMgr::GetTaskItemInfo(tasks[0].taskId)->questBlockId;
        CHECK(areas.insert(area).second && tasks.size() == XwTaskController::GetAreaTaskByAreaId(area).size(), area);
        count += tasks.size();
    }
    CHECK(areas.size() > 1 && count == XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_AREA).size(), count);
}

TEST("Tasks whose text names an area only count there") {
    const auto is = [](const XwLocalTaskInfo& task, int kind) {
        return task.conditionType == "QuestType_" + std::to_string(kind);
    };
    for (const XwLocalTaskInfo& task : GetTable<XwLocalQuestCntx>("allQuest").m_taskList)
        for (const auto& area : GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList) {
            if (task.questTarget.find(area.m_areaName) == std::string::npos) continue;
            if (is(task, TaskKind::ARRIVE)) CHECK_EQ(task.conditionArgs, area.m_id, task.questTarget);
            if (is(task, TaskKind::FIGHT)) CHECK_EQ(task.questBlockId, area.m_id, task.questTarget);
        }
}

TEST("A reward that raises the player to the level of the next story task opens that task") {
    constexpr int CLAPPER = 200100012, NEXT = 200100013;
    Game game;
    Player& player = game.server.player;
    player.Load(player.Save());
    player.Get<OldTasks>() = {.list = {{.id = CLAPPER, .type = 1, .taskId = CLAPPER, .progress = 1, .target = 1}},
                              .day = 1};
    player.Load(player.Save());
    player.info.level = XwTaskDataMgr::GetTaskItemInfo(NEXT)->questNeedLv - 1;
    player.AddItem({.itemId = Player::EXPERIENCE, .itemCount = 165 - player.CountItem(Player::EXPERIENCE)});
    game.LogIn();
    XwTaskController::CompleteTask(*XwTaskController::GetMainTask());
    game.Settle();
    game.Poll();
    CHECK_EQ(XwTaskController::GetMainTask()->taskId, NEXT);
    CHECK_EQ(XwTaskController::GetMainTask()->state, XwTaskItem::TASK_STATE_RUN);
}
