// Rewards for purchases, for signing in and for staying online.
#include "Buying.h"
#include "Clock.h"
#include "SharedTables.h"
#include "Show.h"
#include "Showcase.h"
#include "StageActivityWin.h"
#include "XwCityMainUICtrl.h"
#include "XwEveryPackageWindow.h"
#include "XwFirstRechargeWindow.h"
#include "XwFlickerThemeWindow.h"
#include "XwFlickerWin.h"
#include "XwGroupBuyWindow.h"
#include "XwOnLineRewardBtn.h"
#include "XwUIVIPActivityPopup.h"
#include "XwWeal.h"
#include "ability_tables.h"
#include "daily_packs.h"
#include "group_purchase.h"
#include "mall_catalogue.h"
#include "named_currencies.h"
#include "named_items.h"
#include "payment_rewards.h"
#include "property_root.h"
#include "stage_activity.h"
#include "xwGetItemWindRun.h"

namespace {

constexpr int FOXLET = 101101071, UMBRELLA = 101101101, WHALE = 101101131;

void Enter(Show& show, int level = 20, int vipLv = 0) {
    OpenPayments(show);
    show.player.info.level = level;
    show.player.vipLv = vipLv;
    show.LogIn();
}
DropItems Gifts(const rec::List<ItemMsg>& items) { return {.rewardItems = items}; }

}  // namespace

// ---- Welfare

SHOWCASE("welfare", "the welfare window without payments: the daily sign-in") {
    show.LogIn();
    XwWeal::CreatWindow();
    show.Settle();
}
SHOWCASE("welfare-cards", "the welfare window: month cards; one reward is ready, the other card isn't bought") {
    show.player.Get<MallInfoSC>().monthcard = 12;
    Enter(show);
    XwWeal::CreatWindow();
    show.Settle();
    show.TapText("WEAL_CARDS");
}
SHOWCASE("welfare-fund", "the welfare window: a fund that pays out as the player's level rises") {
    Enter(show);
    XwWeal::CreatWindow();
    show.Settle();
    show.Tap("长高基金");
}
SHOWCASE("welfare-newcomer", "the welfare window: a pack for the first three days") {
    Enter(show);
    XwWeal::CreatWindow();
    show.Settle();
    show.TapText("WEAL_NEWCOMER");
}

// ---- Rewards for purchases

static void FirstGifts(Show& show) {
    show.player.Get<FristPayEventSC>() = {
        .fristpayMoney = 4000,
        .fristpay = {2, 0, 1},
        .fristpayNeedMoney = {600, 3000, 9800},
        .dropList = {Gifts({{FOXLET, 1}, {Named::COPPER_BELL, 5}}),
                     Gifts({{UMBRELLA, 1}, {Named::SUMMON_TICKET, 3}, {Named::MEAT_BUN, 5}}),
                     Gifts({{WHALE, 1}, {Named::HEART_BELL, 1}, {Named::DEW, 300}})}};
    Enter(show);
    XwFirstRechargeWindow::Create();
}
SHOWCASE("first-gifts", "the gifts for the first purchases; the second one can be collected") { FirstGifts(show); }
SHOWCASE("first-gifts-missing", "the gifts for the first purchases; the third one isn't reached") {
    FirstGifts(show);
    show.TapText("FirstRecharge_desc_2");
}
SHOWCASE("paid-gifts", "rewards for the total purchases of a week") {
    Enter(show);
    Buy(show, 200100012);
    XwFlickerWin::Create();
}
SHOWCASE("daily-bags", "a bag for each day with enough purchases") {
    DdGiftPackSC& bags = show.player.Get<DdGiftPackSC>();
    bags = {.rechargeCount = 2, .tdRechargeNum = 300, .actTime = "月圆到月缺", .minAmount = 600};
    for (const int state : {2, 1, 0, 0, 0})
        bags.packInfo.push_back(
            {.award = {{Named::COPPER_BELL, 2}, {Named::MEAT_BUN, 2}, {Named::GOLD, 1000}}, .collectState = state});
    bags.packInfo[4].award = {{FOXLET, 1}, {Named::SUMMON_TICKET, 2}};
    Enter(show);
    XwEveryPackageWindow::CreateWindow(bags);
}
SHOWCASE("theme", "an event with shining creatures, one of which is the reward for purchases") {
    Enter(show);
    Buy(show, 200100012);
    XwFlickerThemeWindow::Create();
    show.Settle();
}
SHOWCASE("group-buy", "the group purchase after seventeen players have bought the bag") {
    show.player.Get<ServerGiftInfoSC>() = {
        .state = 1,
        .num = 17,
        .giftState = {{1, 5, 2, {{Named::GOLD, 3000}}},
                      {2, 15, 1, {{Named::SILVER_BELL, 5}, {Named::MEAT_BUN, 2}}},
                      {3, 30, 0, {{Named::HEART_BELL, 1}}}},
        .surplusTime = 200000,
        .goodsId = 1,
        .goodsName = "拼单包",
        .goodsPrice = 600,
        .reward = {{Named::COPPER_BELL, 5}, {Named::MEAT_BUN, 5}, {Named::SUMMON_TICKET, 1}},
        .allNum = 30,
        .activityInfo = "一人一包。"};
    Enter(show);
    XwGroupBuyWindow::Create();
    show.Settle();
}
SHOWCASE("stages", "an event with stages and a ranking") {
    StageActivityInfoSC& event = show.player.Get<StageActivityInfoSC>();
    event = {.isRank = true,
             .curPro = 34,
             .totalNum = 60,
             .leftTime = 200000,
             .oweRank = StageRankItemInfo{3, "阿麦", 6},
             .activityDesc = "数到台阶上，人人有份。"};
    for (const int need : {10, 30, 60})
        event.activitys.push_back({.staItems = {{.type = 1,
                                                 .isCanGet = need < 30   ? 0
                                                             : need < 60 ? 1
                                                                         : 2,
                                                 .rewards = {{Named::GOLD, need * 50}}},
                                                {.type = 2,
                                                 .isCanGet = need < 60 ? 0 : 2,
                                                 .rewards = {{Named::MEAT_BUN, 5}, {Named::COPPER_BELL, 2}}},
                                                {.type = 3,
                                                 .isCanGet = need < 30   ? 0
                                                             : need < 60 ? 1
                                                                         : 2,
                                                 .rewards = {{Named::SILVER_BELL, 2}}}},
                                   .targetNum = need});
    for (const char* name : {"大江", "方方", "阿麦", "穗子"})
        event.rankItems.push_back({int(event.rankItems.size()) + 1, name, 14 - 4 * int(event.rankItems.size())});
    Enter(show);
    StageActivityWin::CreateWindow();
    show.Settle();
}

SHOWCASE("endless-gifts", "rewards for purchases in rounds; the second of five rounds") {
    Enter(show);
    for (const int goods : {200100013, 200100012}) Buy(show, goods);
    show.Open("XwActivityIng");
    show.Tap("充了又充");
}

// ---- VIPs, and rewards for staying online

SHOWCASE("guests", "VIP rewards for purchases") {
    Enter(show, 20, 1);
    Buy(show, 200100012);
    XwUIVIPActivityPopup::F_Create();
}
SHOWCASE("guests-single", "VIP rewards for a purchase of a certain price") {
    Enter(show, 20, 1);
    Buy(show, 200100012);
    XwUIVIPActivityPopup::F_Create();
    show.Tap("一笔一礼");
}
SHOWCASE("guests-points", "VIP rewards that are bought with points") {
    Enter(show, 20, 1);
    Buy(show, 200100012);
    XwUIVIPActivityPopup::F_Create();
    show.Tap("攒分换礼");
}
SHOWCASE("guests-rounds", "VIP rewards that start over after the last one") {
    Enter(show, 20, 1);
    Buy(show, 200100012);
    XwUIVIPActivityPopup::F_Create();
    show.Tap("熟客轮着拿");
}
SHOWCASE("guests-bags", "a pack for each VIP level") {
    Enter(show, 20, 1);
    XwUIVIPActivityPopup::F_Create();
    show.Tap("熟客包");
}
SHOWCASE("online-gifts", "rewards for staying online") {
    Enter(show);
    Make("Windows/CityMainUI");
    show.Settle();
    XwOnLineRewardWindow::Create();
}
SHOWCASE("ability-stone", "a new ability stone") {
    int stone = Named::RED_PEBBLE;
    for (const XwVnAbilityData& ability : SharedTables::Property->m_VnAbilityList)
        if (ability.m_vnAbilityStoneId) stone = ability.m_vnAbilityStoneId;
    show.player.AddItem({.itemId = stone, .itemCount = 1});
    Enter(show);
    xwGetItemWindRun::Create(stone);
}
