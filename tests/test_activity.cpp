// The events window, the daily sign-in, the targets of the first week and the season pass.
#include "Activities.h"
#include "ActivityAward.h"
#include "Buying.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitSprite.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "SecondClient.h"
#include "Settings.h"
#include "Tables.h"
#include "XwActivityIngMgr.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwQuarterlyPass.h"
#include "XwRegnMgr.h"
#include "XwSetRedPoint.h"
#include "XwSevenTargetWin.h"
#include "XwUISystem.h"
#include "XwWeal.h"
#include "activity.h"
#include "arena.h"
#include "battle_pass.h"
#include "battle_pass_tables.h"
#include "creature.h"
#include "daily_sign_in.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "prize_wheels.h"
#include "rec_table.h"
#include "send_task_root.h"
#include "seven_day_targets.h"
#include "vip.h"

namespace {

Activity Make(int id, int kind, int list, const std::vector<int>& required) {
    Activity activity{
        .activityId = id, .activityType = kind, .activityName = "a" + std::to_string(id), .activityClass = list};
    for (const int step : required) {
        activity.rewardRequire.push_back(step);
        activity.rewardDrops.push_back({.rewardItems = {{.itemId = Named::COPPER_BELL, .itemCount = 1}}});
    }
    return activity;
}

void Run(Game& game, const rec::List<Activity>& list, const rec::List<ActivityState>& states) {
    game.server.player.Get<GetActivityListSC>().activityList = list;
    game.server.player.Get<GetActivityStateSC>().activityState = states;
    game.LogIn();
}

}  // namespace

TEST("The action offered for an activity's reward depends on the kind of activity") {
    using enum ActivityAward::Offer;
    struct {
        int kind, award, limit, taken, points;
        ActivityAward::Offer offer;
        int left, most;
    } cases[] = {
        {1, 1, 0, 0, 0, TAKE, 0, 0},        {1, 2, 0, 0, 0, TAKEN, 0, 0},
        {1, 0, 0, 0, 0, NOT_YET, 0, 0},     {1, 4, 0, 0, 0, NEEDS_MONTH_CARD, 0, 0},
        {12, 2, 3, 1, 0, TAKE, 2, 3},       {12, 0, 3, 1, 0, NOT_YET, 2, 3},
        {12, 0, 3, 4, 0, TAKEN, 0, 3},      {12, 1, 100, 0, 0, TAKE, 0, 0},
        {14, 3, 5, 0, 0, EXCHANGE, 3, 5},   {14, 0, 5, 0, 0, TAKEN, 0, 5},
        {14, -1, 5, 0, 0, NO_TIMES, 0, 5},  {39, 0, 3, 1, 80, EXCHANGE, 2, 3},
        {39, 0, 3, 1, 79, TOO_FEW, 2, 3},   {40, 0, 3, 3, 99, NO_TIMES, 0, 3},
        {15, 1, 0, 0, 0, ONLY_SHOWN, 0, 0},
    };
    for (const auto& c : cases) {
        const ActivityState state{.isOpen = true,
                                  .awardState = {c.award},
                                  .ext = c.points,
                                  .awardTimesLimit = {c.limit},
                                  .hasaAwardTimes = {c.taken}};
        const ActivityAward award(Make(1, c.kind, 0, {80}), state, 0);
        CHECK_EQ(int(award.offer), int(c.offer), c.kind * 100 + c.award);
        CHECK_EQ(award.left, c.left);
        CHECK_EQ(award.most, c.most);
    }
    const ActivityState closed{.awardState = {1}};
    CHECK(!ActivityAward(Make(1, 1, 0, {80}), closed, 0).IsOpen());
    CHECK(!ActivityAward(Make(1, 1, 0, {80}), closed, 7).IsOpen());
    for (const auto& [kind, style] : {std::pair(19, ActivityAward::LINK),
                                      {20, ActivityAward::LIST},
                                      {25, ActivityAward::SINGLE},
                                      {28, ActivityAward::LINK},
                                      {3, ActivityAward::LINK},
                                      {7, ActivityAward::SINGLE},
                                      {0, ActivityAward::LIST},
                                      {6, ActivityAward::LIST},
                                      {40, ActivityAward::LIST},
                                      {-1, ActivityAward::SINGLE}})
        CHECK_EQ(int(ActivityAward::GetPageStyle(kind)), int(style), kind);
}

TEST("Activities are split into two lists; a reward can be taken once, which clears its red dots") {
    Game game;
    Run(game, {Make(1, 1, 0, {10, 0, 30}), Make(2, 5, 1, {1}), Make(3, 6, 0, {5})},
        {{.activityId = 1, .progress = 12, .isOpen = true, .awardState = {1, 0, 0}},
         {.activityId = 2, .isOpen = true, .awardState = {0}}});
    game.Open("XwActivityIng");
    CHECK_EQ(game.Texts("XwActivityIngList(Clone)/Text"), (Strings{"a1", "a3"}));
    CHECK_EQ(game.Count("XwActivityIngGet(Clone)"), 2);  // a step that requires 0 isn't shown
    CHECK(XwSetRedPoint::IsOn("ActivityBtn"));
    game.TapText("TAKE_IT");
    CHECK_EQ(game.server.Last<GetActivityAwardCS>().awardIndex, 1);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COPPER_BELL), 1);
    game.ExpectTextShown("HAD_RECEIVED");
    CHECK(!game.ShowsText("TAKE_IT") && !XwSetRedPoint::IsOn("ActivityBtn"));
    // Of an activity that begins during play, other servers only send the state.
    game.server.player.Push(
        UpdateActivityStateSC{.activityState = ActivityState{.activityId = 3, .isOpen = true, .awardState = {1}}});
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("ActivityBtn"));
}

TEST("The red dot of the daily activities is on while a meal can be eaten") {
    const FakeClock morning(DateTime(2026, 3, 3, 10, 30));  // between two meals
    Game game;
    game.LogIn();
    HttpMgr::HttpCmdRequest(GetLoginAwardCS{});  // takes the other rewards of the first day
    HttpMgr::HttpCmdRequest(GetActivityAwardCS{.activityId = 3});
    game.Settle();
    const auto waits = [&](int hour) {
        FakeClock::Set(DateTime(2026, 3, 3, hour, 0, 5));
        game.Poll();
        return XwSetRedPoint::IsOn("WearBtn");
    };
    CHECK(waits(11));
    HttpMgr::HttpCmdRequest(GetActivityAwardCS{.activityId = 4});
    game.Settle();
    CHECK(!waits(12));
    CHECK(waits(23));
}

TEST("Exchanges ask for confirmation until the player turns that off") {
    Settings::SetInt(XwPerferKeys::IsCheckNo, 0);
    Game game;
    Run(game, {Make(1, 39, 0, {50})},
        {{.activityId = 1,
          .isOpen = true,
          .awardState = {0},
          .ext = 120,
          .awardTimesLimit = {3},
          .hasaAwardTimes = {0}}});
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_EXCHANGE");
    game.ExpectTextShown("ACTIVITY_EXCHANGE_TIP");
    game.TapAt("CheckBox/Toggle");
    game.TapText("CONFIRM");
    game.ExpectShown(Text("ACTIVE_CAN_USE_JIFEN") + "70");
    game.server.movesReplies = true;  // the new state arrives before the reply, and counts this exchange
    game.TapText("ACTIVITY_EXCHANGE");
    game.ExpectShown(Text("ACTIVE_CAN_USE_JIFEN") + "20");
    game.TapText("ACTIVITY_EXCHANGE");  // too few points for a third
    game.ExpectTextShown("ACTIVITY_NOT_YET");
    CHECK_EQ(game.server.Count(IntegrationExchangeCS::MESSAGE), 2);
    Settings::SetInt(XwPerferKeys::IsCheckNo, 0);
}

TEST("An exchange that the player can't pay for asks nothing and sends no request") {
    Game game;
    game.server.player.items = {};
    game.LogIn();
    game.Open("XwActivityIng");
    game.Tap("换着用");
    game.TapText("ACTIVITY_EXCHANGE");
    CHECK(!game.ShowsText("ACTIVITY_EXCHANGE_TIP"));
    CHECK_EQ(game.server.Count(IntegrationExchangeCS::MESSAGE), 0);
}

TEST("An exchange may cost a single item") {
    Game game;
    game.server.player.AddItem({.itemId = Named::COPPER_BELL, .itemCount = 3});
    game.LogIn();
    Activity& exchange = game.server.player.Get<GetActivityListSC>().activityList.at(0);
    exchange.requireStr.at(0) = std::to_string(Named::COPPER_BELL) + "_3;1";  // as on other servers
    game.server.player.Push(GetActivityListSC{.activityList = {exchange}});
    game.Poll();
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_EXCHANGE");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Count(GetActivityAwardCS::MESSAGE), 1);
}

TEST("A used-up exchange keeps its place in the list, so that more taps don't make another one") {
    Game game;
    game.server.player.items = {{.itemId = Named::GRASS_BELL, .itemCount = 50}};
    game.LogIn();
    game.Open("XwActivityIng");
    game.Tap("换着用");
    Settings::SetInt(XwPerferKeys::IsCheckNo, 1);
    for (int tap = 0; tap < 3; ++tap) game.TapText("ACTIVITY_EXCHANGE");
    Settings::SetInt(XwPerferKeys::IsCheckNo, 0);
    CHECK_EQ(game.Texts("XwActivityIngGet(Clone)/GreenButton/Label").at(0), Text("ACTIVE_TITLE_READY_DUIHUAN"));
}

TEST("The activity for daily logins is in the second list and can be opened directly") {
    Game game;
    Run(game, {Make(1, 1, 0, {10}), Make(2, 1, 1, {10}), Make(3, 5, 1, {1})},
        {{.activityId = 3, .isOpen = true, .awardState = {1}}});
    XwActivityIngMgr::OpenActityToContinuLogin();
    game.Settle();
    game.ExpectShown(Text("ACTIVITY_DAYS_COME", 1));
    game.server.player.Push(HeroGetStateSC{.playerGetTime = 0});  // some servers don't send it again afterwards
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("CityRewardBtn"));
    game.TapText("TAKE_IT");
    CHECK(!XwSetRedPoint::IsOn("CityRewardBtn"));
    game.TapAt("CloseButton");
    game.Open("XwActivityIng");
    CHECK_EQ(game.Texts("XwActivityIngList(Clone)/Text"), Strings{"a1"});
}

TEST("The button for VIP bags opens their page, not the first one of the list") {
    Game game;
    OpenPayments(game);
    Run(game, {Make(1, 1, 2, {10}), Make(2, 53, 2, {9})},
        {{.activityId = 1, .isOpen = true}, {.activityId = 2, .isOpen = true, .other = "0"}});
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_TAB_DAILY");
    game.Tap("a2");
    game.TapText("TASK_GO");
    game.ExpectShown(Text("VIP_Activity_PACK", 0));
}

TEST("Below the level of the rankings, an event's button to them is gray and opens nothing") {
    for (const bool isOpen : {false, true}) {
        Game game;
        const int level = GetOpeningLevel(SystemType::E_System_RankList);
        game.server.player.info.level = isOpen ? level : level - 1;
        Run(game, {Make(1, ActivityType::E_RANKING, 0, {1})}, {{.activityId = 1, .isOpen = true, .other = "1_0"}});
        game.Open("XwActivityIng");
        CHECK_EQ(game.Find("BlueButton").at(0)->Get<KitSprite>()->IsGray(), !isOpen);
        game.TapText("HUD_RANKING");
        CHECK_EQ(XwUISystem::Instance->IsOpen("XwArenaChart"), isOpen);
    }
}

TEST("The events window presents only new creatures, and only while it is on top") {
    Game game;
    game.skipsSyncCheck = true;
    Run(game, {Make(1, 1, 0, {10})}, {});
    const auto shows = [&](bool isNew) {
        game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401,
                                GetCardsSC{.cards = {SampleCreature(Named::LEAFWRAP, 5, 1)}, .isAdd = isNew});
        game.Poll();
        return game.ShowsText("GETPET_TITLE");
    };
    game.Open("XwActivityIng");
    CHECK(!shows(false));
    game.Open("XwRegn");
    CHECK(!shows(true) && !shows(false));
    game.TapAt("CloseButton");
    CHECK(shows(true));
}

TEST("The activity for spent dew counts all dew spent in its week, whatever is gained meanwhile") {
    constexpr int SPENDING = 121;
    DateTime monday(2026, 3, 2, 12);
    FakeClock now(monday);
    while (GetActivitiesOfTheWeek()[0].activityId != SPENDING) FakeClock::Set(monday = monday.AddDays(7));
    Game game;
    Player& player = game.server.player;
    for (int turn = 0; turn < 2; ++turn) {
        game.LogIn();
        game.Settle();
        player.AddItem({.itemId = Named::DEW, .itemCount = 1000});
        HttpMgr::HttpCmdRequest(TurntableCS{});
        game.Settle();
    }
    const auto& states = player.Get<GetActivityStateSC>().activityState;
    CHECK_EQ(std::ranges::find(states, SPENDING, &ActivityState::activityId)->progress, 40);
}

TEST("The activity for won fights counts arena wins, but no defeats") {
    constexpr int WON = 123;
    DateTime monday(2026, 3, 2, 12);
    FakeClock now(monday);
    while (GetActivitiesOfTheWeek()[0].activityId != WON) FakeClock::Set(monday = monday.AddDays(7));
    Game game;
    game.server.player.cards = {SampleCreature(Named::LEAFWRAP, 20)};
    game.LogIn();
    for (const bool isWin : {true, false, true}) {
        FakeClock::Set(monday = monday.AddSeconds(600));  // the arena's waiting time
        HttpMgr::HttpCmdRequest(StartChallengeCS{.targetId = 5});
        game.Settle();
        HttpMgr::HttpCmdRequest(EndChallengeCS{.isWin = isWin});
        game.Settle();
    }
    const auto& states = game.server.player.Get<GetActivityStateSC>().activityState;
    CHECK_EQ(std::ranges::find(states, WON, &ActivityState::activityId)->ext, 2);
}

TEST("In the activity for the strongest team, stronger friends are ahead, too") {
    constexpr int STRONGEST = 122;
    DateTime monday(2026, 3, 2, 12);
    FakeClock now(monday);
    while (GetActivitiesOfTheWeek()[0].activityId != STRONGEST) FakeClock::Set(monday = monday.AddDays(7));
    Game game;
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    const auto getPlace = [&] {
        game.Poll();
        const auto& states = game.server.player.Get<GetActivityStateSC>().activityState;
        return std::stoi(std::ranges::find(states, STRONGEST, &ActivityState::activityId)->other);
    };
    const int before = getPlace();
    GiveTeam(game.server, other, 21, {1});
    CHECK_EQ(getPlace(), before + 1);
}

TEST("The daily sign-in pays once a day, and VIP players get twice as much") {
    for (const auto& [vip, day] : {std::pair(0, 3), {2, 24}}) {  // on both days, the second half needs VIP level 2
        Game game;
        game.server.player.vipLv = vip;
        game.server.player.Get<GetVipInfoSC>().vipLv = vip;
        game.server.player.Get<GetLoginCountSC>() = {.loginCount = day};
        game.Open("XwRegn");
        game.ExpectShown(Text("SIGN_IN_DAYS_LEFT", 29 - day));
        const RengnXmlData& gift = *XwRegnMgr::GetToday();
        const int before = game.server.player.CountItem(gift.signInItems), ticked = game.Count("Done");
        game.Tap(Text("SIGN_IN_DAY", day));
        CHECK_EQ(game.server.player.CountItem(gift.signInItems) - before, gift.signInItemCount * (vip ? 2 : 1));
        game.TapText("CONFIRM");
        game.ExpectShown(Text("SIGN_IN_DONE", day));
        game.ExpectShown(Text("SIGN_IN_DAYS_LEFT", 28 - day));
        CHECK_EQ(game.Count("Done"), ticked + 1);
        game.Tap(Text("SIGN_IN_DAY", day));
        if (vip) game.ExpectTextShown("SIGN_IN_COME_TOMORROW");
        else game.ExpectShown(Text("SIGN_IN_NEEDS_VIP", 2));
        CHECK_EQ(game.server.Count(GetLoginAwardCS::MESSAGE), 1);
    }
}

TEST("Players who become VIPs after signing in learn that the second half of the day's reward waits for them") {
    Game game;
    game.server.player.Get<GetLoginCountSC>() = {.loginCount = 3, .getState = 1};
    XwWeal::CreatWindow();
    game.Settle();
    game.ExpectShown(Text("SIGN_IN_DONE", 3));
    const int others = game.Count("Tabs/*/RedPoint");
    game.server.player.vipLv = game.server.player.Get<GetVipInfoSC>().vipLv = 2;
    HttpMgr::HttpCmdRequest(GetVipInfoCS{});
    game.Settle();
    game.ExpectTextShown("SIGN_IN_ONCE_MORE");
    CHECK_EQ(game.Count("Tabs/*/RedPoint"), others + 1);
    game.Tap(Text("SIGN_IN_DAY", 3));
    game.TapText("CONFIRM");
    game.ExpectShown(Text("SIGN_IN_DONE", 3));
    CHECK_EQ(game.Count("Tabs/*/RedPoint"), others);
}

TEST("Targets of the first week: later days are locked; finished targets come first and pay") {
    Game game;
    auto& week = game.server.player.Get<TargetActivityInfoSC>();
    const auto task = [](int id, int progress, int target) {
        return TaskData{.id = id,
                        .taskId = id,
                        .progress = progress,
                        .target = target,
                        .item = DropItems{.rewardItems = {{.itemId = Named::COPPER_BELL, .itemCount = 2}}}};
    };
    week.tasks = {{.day = 1, .tasks = {task(200800003, 2, 10), task(200800013, 20, 20)}},
                  {.day = 2, .tasks = {task(200800002, 1, 6)}}};
    week.date = 1;
    week.remainTime = 90061;
    week.topRewardInfo = TargetActivityTopRewardInfo{.rewards = {{.count = 1}}};
    XwSevenTargetWin::CreateWindow();
    game.Settle();
    CHECK_EQ(game.Texts("SevenTaskItem(Clone)/Text"), (Strings{"赢二十场", "打赢十场"}));
    game.Tap(Text("SEVEN_DAYS_SHOW", 2));
    game.ExpectTextShown("SEVEN_DAYS_UN_OPEN");
    game.TapText("RECEIVE_REWARD");
    game.ExpectTextShown("HAD_RECEIVED");
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COPPER_BELL), 2);

    game.TapText("SEVEN_END_GIFT");
    game.ExpectShown("1/1");
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(game.server.Count(TargetActivityGetRewardCS::MESSAGE), 0);
    week.date = 8;  // the week is over
    game.TapAt("CloseButton");
    XwSevenTargetWin::CreateWindow();
    game.Settle();
    game.TapText("SEVEN_END_GIFT");
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(game.server.Count(TargetActivityGetRewardCS::MESSAGE), 1);
    game.ExpectTextShown("HAD_RECEIVED");
}

TEST("Windows that are open at midnight switch to the new day") {
    FakeClock now(DateTime(2026, 6, 3, 23, 59));  // the last day of a season
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapText("PASS_TAB_TASKS");
    game.ExpectShown(Text("PASS_TASKS_OF_DAY", 28));
    FakeClock::Set(DateTime(2026, 6, 4, 0, 1));
    game.Poll();
    game.ExpectShown(Text("PASS_TASKS_OF_DAY", 1));
    XwSevenTargetWin::CreateWindow();
    game.Settle();
    game.Tap(Text("SEVEN_DAYS_SHOW", 3));
    game.ExpectTextShown("SEVEN_DAYS_UN_OPEN");
    game.Wait(5);
    FakeClock::Set(DateTime(2026, 6, 5, 0, 1));
    game.Poll();
    game.Tap(Text("SEVEN_DAYS_SHOW", 3));
    CHECK(!game.ShowsText("SEVEN_DAYS_UN_OPEN"));
}

TEST("The selected event and list stay selected when other events change") {
    FakeClock now(DateTime(2026, 6, 7, 23, 59));  // a Sunday
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_TAB_DAILY");
    game.Tap(game.Texts("XwActivityIngList(Clone)/Text").at(1));
    const std::string about = game.Text("ActivityShow/Node/Note");
    FakeClock::Set(DateTime(2026, 6, 8, 0, 1));
    game.Poll();
    CHECK_EQ(game.Text("ActivityShow/Node/Note"), about);

    game.TapAt("CloseButton");  // the same with a list in which nothing was selected
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_TAB_DAILY");
    const Strings daily = game.Texts("XwActivityIngList(Clone)/Text");
    FakeClock::Set(DateTime(2026, 6, 15, 0, 1));
    game.Poll();
    CHECK_EQ(game.Texts("XwActivityIngList(Clone)/Text"), daily);
}

TEST("A season's tasks suffice for all levels of the pass, even if 5 % of them are left out") {
    Game game;
    int earned = 0, needed = 0, tasks = 0;
    for (const BattlePassTaskInfo& day : game.server.player.Get<BattlePassInfoSC>().taskInfos)
        for (const TaskData& task : day.tasks) {
            earned += task.item->rewardItems.at(0).itemCount;
            ++tasks;
        }
    for (const XwQuarterlyPassData& level : GetTable<XwSendInfo>("SendTask").m_QuarterlyPasslList)
        needed += level.m_levelExp;
    CHECK(tasks > 0 && earned * 19 / 20 > needed, earned);
}

TEST("At the highest level of the pass, no more levels are sold and tasks show no red dot") {
    Game game;
    OpenPayments(game);
    game.server.player.info.level = 20;
    auto& pass = game.server.player.Get<BattlePassInfoSC>();
    pass.info->level = pass.maxLevel;
    TaskData& task = pass.taskInfos[0].tasks[0];
    task.progress = task.target;
    game.LogIn();
    CHECK(!XwSetRedPoint::IsOn("QuarterlyPassBtn"));
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapText("PASS_EXP_SHOP");
    game.ExpectTextShown("LEVEL_TOP");
    CHECK(!game.ShowsText("PASS_BACK"));
}

TEST("Tasks of the pass raise its level, and all its gifts can be taken at once") {
    Game game;
    OpenPayments(game);
    game.server.player.info.level = 20;
    game.LogIn();
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    auto& pass = game.server.player.Get<BattlePassInfoSC>();
    TaskData& task = pass.taskInfos[size_t(pass.missionDate - 1)].tasks[0];
    task.progress = task.target;
    task.item->rewardItems[0].itemCount = 300;  // levels 1 and 2 take 120 and 140
    game.TapAt("CloseButton");
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapText("PASS_TAB_TASKS");
    game.TapText("RECEIVE_REWARD");
    CHECK_EQ(pass.info->level, 2);
    game.ExpectShown(Text("LEVEL", 2));
    game.ExpectShown("40/160");
    game.TapText("PASS_TAB_LEVELS");
    game.Find("XwQuarterlyPageItem(Clone)/*/XwItemIcon(Clone)").at(2)->GetBelow<KitBox>()->Click();
    game.TapText("PASS_TAKE_ALL");
    CHECK_EQ(pass.info->rewards[1].state, 2);
    game.ExpectShown(XwItemDataMgr::GetLocalItemInfo(pass.info->rewards[1].item->itemId)->m_desc);  // still selected
    CHECK(pass.info->passRewards[0].state != 2);  // the pass isn't bought
    game.TapText("PASS_SHOP");
    CHECK_EQ(game.Count("XwQuarterlyExpShopSan(Clone)/*/BgSprite"), 0);
    CHECK_EQ(game.Count("XwQuarterlyExpShopSan(Clone)"), 1);
    Keys::Press("Escape");
    game.Settle();
    CHECK(game.ShowsText("PASS_TAB_LEVELS"));
}

TEST("A pass whose tasks are for fewer days than the season shows the last ones") {
    Game game;
    game.server.player.info.level = 20;
    game.LogIn();
    BattlePassInfoSC pass = game.server.player.Get<BattlePassInfoSC>();
    pass.missionDate = 20;
    pass.taskInfos.resize(3);
    game.server.NextReply(pass, BattlePassInfoCS::MESSAGE);
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.TapText("PASS_TAB_TASKS");
    game.ExpectShown(Text("PASS_TASKS_OF_DAY", 3));
    CHECK(game.Count("XwQuarterlyTask(Clone)") > 0);
}

TEST("A pass with INT_MAX levels opens") {
    Game game;
    game.skipsSyncCheck = true;
    auto& pass = game.server.player.Get<BattlePassInfoSC>();
    pass.maxLevel = pass.info.make().level = std::numeric_limits<int>::max();
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    game.ExpectShown(Text("LEVEL", rec::MAX_LEVEL));
}

TEST("New rewards of an activity appear for players who know it, and taken ones stay taken") {
    Game game;
    auto& states = game.server.player.Get<GetActivityStateSC>().activityState;
    const rec::List<int32_t> all = states[0].awardState;
    states[0].awardState = {1};
    RenewActivities(game.server, game.server.player);
    rec::List<int32_t> now = all;
    now[0] = 1;
    CHECK(all.size() > 1 && states[0].awardState == now);
}
