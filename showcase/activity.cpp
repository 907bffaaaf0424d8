// Activities and live events: lists, the first week, the pass, the mine, wheels, rankings.
#include "activity.h"

#include "Buying.h"
#include "Clock.h"
#include "HttpMgr.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Spending.h"
#include "Tasks.h"
#include "World.h"
#include "XwActivityIngMgr.h"
#include "XwDefendCrystalPanel.h"
#include "XwDepTreasureWin.h"
#include "XwInviteRewardWin.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMysticgGift.h"
#include "XwMythicalAnimalsWindow.h"
#include "XwQuarterlyPass.h"
#include "XwRechargeRankRun.h"
#include "XwRechargeShopRun.h"
#include "XwSevenTargetWin.h"
#include "XwluckWheel.h"
#include "daily_sign_in.h"
#include "deposit_treasure_lottery.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"

namespace {

void Enter(Show& show, int level) {
    show.player.info.level = level;
    show.player.AddItem({.itemId = Named::DEW, .itemCount = 5000});
    show.LogIn();
}

// ---- Activities

Activity MakeActivity(int id, int kind, int list, const char* name, const char* intro) {
    return {.activityId = id,
            .activityType = kind,
            .activityName = name,
            .activityIcon = "activity_banner_0" + std::to_string(id % 4 + 1),
            .activityDateDescription = "月圆到月缺",
            .timeInDay_1 = "0.0",
            .timeInDay_2 = "0.0",
            .timeInDay_3 = "0.0",
            .activityIntro = intro,
            .activityClass = list};
}
void AddTier(Activity& activity, int required, const rec::List<ItemMsg>& items, const std::string& text = "") {
    activity.rewardRequire.push_back(required);
    activity.requireText.push_back(text);
    activity.rewardDrops.push_back({.rewardItems = items});
}

void OpenActivities(Show& show, int which) {
    OpenPayments(show);
    auto& list = show.player.Get<GetActivityListSC>().activityList;
    auto& states = show.player.Get<GetActivityStateSC>().activityState;
    list.clear();
    states.clear();
    Activity spending = MakeActivity(11, ActivityType::E_TOTAL_SPENDING, 0, "花花露珠", "花出去的，换个样子回来。");
    for (const int step : {100, 500, 1000, 3000})
        AddTier(spending, step,
                {{.itemId = Named::GOLD, .itemCount = step * 10}, {.itemId = Named::COPPER_BELL, .itemCount = 2}});
    Activity points = MakeActivity(12, ActivityType::E_RECHARGE_SCORE_EXCHANGE, 0, "攒分换礼", "分不会过期，礼会。");
    for (const int step : {50, 120, 300})
        AddTier(points, step,
                {{.itemId = Named::MEAT_BUN, .itemCount = 2}, {.itemId = Named::GRASS_BELL, .itemCount = 5}});
    Activity ranking = MakeActivity(13, ActivityType::E_RANKING, 0, "谁的队最壮", "站得直的加不了分。");
    for (const int step : {1, 3, 10})
        AddTier(ranking, step,
                {{.itemId = Named::HEART_BELL, .itemCount = 1}, {.itemId = Named::DEW, .itemCount = 100}});
    Activity fund = MakeActivity(14, ActivityType::E_FUND, 0, "长高基金", "先存着，长高了取。");
    fund.goodsName = "长高基金";
    fund.goodsPrice = 9800;
    for (const int step : {10, 20, 30})
        AddTier(fund, step, {{.itemId = Named::DEW, .itemCount = step * 20}}, "长到" + std::to_string(step) + "级");
    Activity way = MakeActivity(15, ActivityType::E_MORE_FROM_MASTERS, 0, "四季师傅招手", "今天去，茶是热的。");
    Activity rounds = MakeActivity(16, ActivityType::E_LOOP_CHARGING, 0, "转圈攒露珠", "一圈又一圈。");
    rounds.activitySpeArgs = 3;
    for (const int step : {60, 300}) AddTier(rounds, step, {{.itemId = Named::GOLD, .itemCount = step * 20}});
    list = {spending, points, ranking, fund, way, rounds};
    states = {{.activityId = 11, .progress = 620, .isOpen = true, .awardState = {2, 1, 0, 0}},
              {.activityId = 12,
               .isOpen = true,
               .awardState = {3, 3, 3},
               .ext = 130,
               .awardTimesLimit = {3, 3, 3},
               .hasaAwardTimes = {3, 1, 0}},
              {.activityId = 13, .isOpen = true, .other = "4_0"},
              {.activityId = 14, .isOpen = true, .awardState = {0, 0, 0}},
              {.activityId = 15, .isOpen = true},
              {.activityId = 16, .progress = 420, .isOpen = true, .awardState = {1, 0}, .ext = 2}};
    Enter(show, 30);
    show.Open("XwActivityIng");
    if (which) show.Tap(list[size_t(which)].activityName);
}

}  // namespace

SHOWCASE("sign-in", "the daily sign-in; today's reward isn't collected yet") {
    show.player.Get<GetLoginCountSC>() = {.loginCount = 10};
    show.Open("XwRegn");
}
SHOWCASE("activities", "the events window: rewards for spending dew") { OpenActivities(show, 0); }
SHOWCASE("activities-points", "the events window: rewards that are bought with points") { OpenActivities(show, 1); }
SHOWCASE("activities-ranking", "the events window: rewards for the ranks of a ranking") { OpenActivities(show, 2); }
SHOWCASE("activities-fund", "the events window: a fund that pays out as the player's level rises") {
    OpenActivities(show, 3);
}
SHOWCASE("activities-way", "the events window: an event whose button leads to another window") {
    OpenActivities(show, 4);
}
SHOWCASE("activities-rounds", "the events window: rewards that start over after the last one") {
    OpenActivities(show, 5);
}
SHOWCASE("activities-usual", "the events window with the permanent events") {
    Enter(show, 12);
    show.Open("XwActivityIng");
}
SHOWCASE("activities-meals", "the events window: free meals three times a day") {
    OpenPayments(show);
    Enter(show, 12);
    show.Open("XwActivityIng");
    show.TapText("ACTIVITY_TAB_DAILY");
    show.Tap("开饭了");
}

// ---- The first week and the pass

SHOWCASE("seven-days", "the tasks of a new player's first seven days") {
    Enter(show, 12);
    XwSevenTargetWin::CreateWindow();
    show.Settle();
    show.Tap("养铃兽");
}
SHOWCASE("seven-days-gift", "the final reward of the first seven days") {
    Enter(show, 12);
    XwSevenTargetWin::CreateWindow();
    show.Settle();
    show.TapText("SEVEN_END_GIFT");
}
static void OpenPass(Show& show) {
    Enter(show, 20);
    HttpMgr::HttpCmdRequest(BattlePassInfoCS{});
    show.Settle();
    BattlePassInfo& info = *show.player.Get<BattlePassInfoSC>().info;
    info.level = 4;
    info.exp = 75;
    for (int i = 0; i < 4; ++i) info.rewards[size_t(i)].state = i < 2 ? 2 : 1;
    XwQuarterlyPass::CreatWindow();
    show.Settle();
}
SHOWCASE("pass", "the season pass; some levels are reached") {
    OpenPayments(show);
    OpenPass(show);
}
SHOWCASE("pass-without-payments", "the season pass while it can't be bought") { OpenPass(show); }
SHOWCASE("pass-tasks", "the tasks that give experience for the season pass") {
    OpenPass(show);
    show.TapText("PASS_TAB_TASKS");
}
SHOWCASE("pass-shop", "the shop that sells experience for the season pass") {
    OpenPayments(show);
    Enter(show, 20);
    XwQuarterlyPass::CreatWindow();
    show.Settle();
    show.TapText("PASS_EXP_SHOP");
}

// ---- The mine

static void OpenMine(Show& show) {
    for (const SpeciesId species : {Named::LEAFWRAP, Named::BURRBALL, Named::FINCH, Named::CONE_FOX}) {
        Card card = SampleCreature(species, 20);
        card.id = CreatureId(900 + int(show.player.cards.size()));
        show.player.cards.push_back(card);
    }
    Enter(show, 30);
    XwDefendCrystalPanel::Create();
    show.Settle();
}
static void StartWork(Show& show) {
    const int wanted = show.player.Get<GetMinesSC>().mine.at(0).itemIdList.at(0);
    XwDefendCrystalMgr::StartExploit(1, wanted, {show.player.cards.back().id, show.player.cards[0].id});
    show.Settle();
}
SHOWCASE("mine", "the mine with three shafts: one working, one open, one locked") {
    OpenMine(show);
    StartWork(show);
}
SHOWCASE("mine-send", "choosing creatures for a shaft of the mine") {
    OpenMine(show);
    show.TapAt("Shaft(Clone)/UnLock/StartBtn");
}
SHOWCASE("mine-raid", "the shafts of other players that can be raided") {
    OpenMine(show);
    show.TapText("MINE_LOOT");
}
SHOWCASE("mine-found", "the result of a finished shaft") {
    OpenMine(show);
    StartWork(show);
    show.player.Get<GetMinesSC>().mine[0].state = XwDefendCrystalMgr::FINISHED;
    XwDefendCrystalMgr::GetMineCs();
    show.Settle();
    show.TapText("MINE_COLLECT");
}

// ---- Wheels

SHOWCASE("wheel", "the lucky wheel") {
    Enter(show, 40);
    show.Open("XwluckWheel");
}
SHOWCASE("wheel-ranks", "the ranking of the lucky wheel, after three turns") {
    Enter(show, 40);
    show.Open("XwluckWheel");
    for (int i = 0; i < 3; ++i) {
        show.TapAt("GoBtn");
        show.Wait(7);
    }
    show.Wait(11);
}
SHOWCASE("rebate-wheel", "the rebate wheel after three purchases") {
    Enter(show, 20);
    for (const int goods : {200100011, 200100011, 200100013}) Buy(show, goods);
    XwRechargeShopRun::Create();
}
SHOWCASE("rebate-wheel-none", "the rebate wheel before the first purchase") {
    Enter(show, 20);
    XwRechargeShopRun::Create();
}
SHOWCASE("treasure-ring", "the treasure ring: two of sixteen prizes are excluded, one is drawn") {
    OpenPayments(show);
    Enter(show, 20);
    XwDepTreasureWin::CreatWindow();
    show.Settle();
    for (const int index : {3, 9}) {
        HttpMgr::HttpCmdRequest(DepTreasureCloseOrOpenCS{.index = index, .isClose = true});
        show.Settle();
    }
    show.TapText("DEP_ONCE");
    show.Wait(12);
    show.TapText("CONFIRM");
}

// ---- Rankings, gifts, friends

SHOWCASE("money-ranking", "this week's ranking of players by purchases") {
    Enter(show, 20);
    Buy(show, 200100013);
    XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT);
    show.Settle();
}
SHOWCASE("spending-ranking", "the ranking of players by dew spent") {
    show.player.Get<Spending>().diamonds = 140;
    Enter(show, 20);
    XwRechargeRankRun::Open(XwRechargeRankRun::SPENT);
    show.Settle();
}
SHOWCASE("secret-gifts", "packs that can only be bought in order; the first one is bought") {
    Enter(show, 20);
    Buy(show, 200100061);
    XwMysticgGift::Create();
    show.Settle();
}
SHOWCASE("friends-code", "inviting friends: the player's own code, and the rewards") {
    Enter(show, 12);
    XwInviteRewardWin::CreatWindow();
    show.Settle();
}
SHOWCASE("friends-code-enter", "inviting friends: entering another player's code") {
    Enter(show, 12);
    XwInviteRewardWin::CreatWindow();
    show.Settle();
    show.TapText("INVITE_REWARD_ENTER");
}
SHOWCASE("friends-code-list", "inviting friends: the players who have entered the code") {
    InvCodeSC& codes = show.player.Get<InvCodeSC>();
    codes.myId = "BELL7";
    codes.isBound = true;
    codes.info1 = {{.name = "小满", .lv = 14, .vip = 0, .icon = "Npc_Xiaoman"},
                   {.name = "阿漏", .lv = 22, .vip = 3, .icon = "Npc_Lou"}};
    Enter(show, 12);
    XwInviteRewardWin::CreatWindow();
    show.Settle();
    show.TapText("INVITE_REWARD_LIST");
}
SHOWCASE("rare-guest", "the contest for a rare creature") {
    show.player.Get<CrPointsGainSC>().crPointsInfo = {{.type = 1, .count = 2}, {.type = 3, .count = 5}};
    show.player.Get<World>() = {};
    EndStory(show.player);
    Enter(show, 30);
    show.Wait(2);
    show.TapAt("TopBtnsHideBtn");
    show.Wait(1);
    show.TapAt("GodBtn");
    show.Settle();
}
SHOWCASE("rare-guest-points", "the ways to earn points in the contest for a rare creature") {
    show.player.Get<CrPointsGainSC>().crPointsInfo = {{.type = 1, .count = 2}, {.type = 3, .count = 5}};
    Enter(show, 20);
    XwMythAnGetScoresWindow::CreateWindow();
    show.Settle();
}
