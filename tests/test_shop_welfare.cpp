// Rewards for buying, for logging in and for staying online.
#include <malloc.h>

#include "Buying.h"
#include "Clock.h"
#include "Creatures.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitScroll.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Payments.h"
#include "StageActivityWin.h"
#include "Tasks.h"
#include "TestClient.h"
#include "World.h"
#include "XwCheckActivityPanelMgr.h"
#include "XwEveryPackageWindow.h"
#include "XwFirstRechargeData.h"
#include "XwFirstRechargeWindow.h"
#include "XwFlickerBtn.h"
#include "XwFlickerWin.h"
#include "XwGroupBuyWindow.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMysticgGift.h"
#include "XwOnLineRewardBtn.h"
#include "XwProtocol.h"
#include "XwQuarterlyPass.h"
#include "XwSetRedPoint.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwUIVIPActivityPopup.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"
#include "XwWeal.h"
#include "activity.h"
#include "battle_pass.h"
#include "game_session.h"
#include "group_purchase.h"
#include "invitations.h"
#include "mall_catalogue.h"
#include "named_creatures.h"
#include "named_items.h"
#include "online_gifts.h"
#include "privilege_gifts.h"
#include "secret_gifts.h"
#include "seven_day_targets.h"
#include "stage_activity.h"
#include "theme_creatures.h"
#include "vip.h"

namespace {

constexpr int MONTH_CARD = 200100021;
const DropItems GIFT{.rewardItems = {{.itemId = Named::COPPER_BELL, .itemCount = 1}}};

std::string GetPayText(int price) { return Text("PROMPTLY_PAY", XwStringUtils::GetRealCurrencyVal(price)); }

void LogInWithActivities(Game& game, const rec::List<Activity>& list, const rec::List<ActivityState>& states,
                         int vipLv = 0) {
    game.server.player.vipLv = vipLv;
    OpenPayments(game);
    game.server.player.Get<GetActivityListSC>().activityList = list;
    game.server.player.Get<GetActivityStateSC>().activityState = states;
    game.LogIn();
}

}  // namespace

TEST("Gifts for the first purchases are offered until all are taken, claimable ones first") {
    Game game;
    const auto isOffered = [](const rec::List<int32_t>& states) {
        XwFirstRechargeData::Instance->m_firstPaySC = FristPayEventSC{.fristpay = states};
        return XwFirstRechargeData::IsShowFirstBtn();
    };
    const auto opensByItself = [&](const rec::List<int32_t>& states) {  // false where payments don't work, as in tests
        return isOffered(states) && XwFirstRechargeData::CanBuyOrCollect();
    };
    CHECK(!opensByItself({1, 1, 1}) && opensByItself({2, 0, 1}) && !opensByItself({2, 2, 2}));
    CHECK(isOffered({}) && isOffered({2, 2}) && isOffered({2, 2, 0}) && isOffered({0, 2, 2}) && !isOffered({2, 2, 2}));

    game.server.player.info.level = 20;
    game.server.player.Get<FristPayEventSC>() = {.fristpayMoney = 4000,
                                                 .fristpay = {2, 0, 1},
                                                 .fristpayNeedMoney = {600, 3000, 9800},
                                                 .dropList = {GIFT, GIFT, GIFT}};
    game.LogIn();
    XwFirstRechargeWindow::Create();
    CHECK_EQ(game.Texts("Tabs/*/Label"),
             (Strings{Text("FirstRecharge_desc_1"), Text("FirstRecharge_desc_2"), Text("FirstRecharge_desc_0")}));
    game.TapText("FirstRecharge_desc_2");
    game.ExpectShown(GetPayText(5800));
    game.TapText("FirstRecharge_desc_1");
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Last<FristPayGetAwardCS>().index, 1);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COPPER_BELL), 1);
}

TEST("The window of purchase rewards opens at the highest one, and claimed ones stay claimed") {
    Game game;
    CHECK(!XwFlickerWin::Create());
    OpenPayments(game);
    game.server.player.info.level = 20;
    game.server.player.Get<AccPaGetEventSC>() = {
        .accpayMoney = 120, .accpay = {0, 1}, .accpayNeedMoney = {100, 300}, .dropList = {GIFT, GIFT}, .hasData = true};
    game.LogIn();
    CHECK(XwFlickerWin::Create());
    game.ExpectShown(GetPayText(180));
    CHECK_EQ(game.Count("AmountTab(Clone)/RedPoint"), 1);
    game.Tap(Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(100)));
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(XwFlickerData::Instance->m_data.accpay[0], 2);
    game.TapText("HAD_RECEIVED");
    game.ExpectTextShown("ALREADY_TAKEN");
    CHECK_EQ(game.server.Count(AccPayGetAwardCS::MESSAGE), 1);
}

TEST("Each daily bag says whether it needs a payment or the next day") {
    struct {
        int today;
        std::string next;
    } cases[] = {{200, Text("DISTANCE_COLLECTION", XwStringUtils::GetRealCurrencyVal(400))},
                 {600, Text("WAITING_TOMORROW")}};
    for (const auto& [today, next] : cases) {
        Game game;
        DdGiftPackSC bags{.rechargeCount = 1, .tdRechargeNum = today, .minAmount = 600};
        for (const int state : {1, 0, 0}) bags.packInfo.push_back({.award = GIFT.rewardItems, .collectState = state});
        game.server.player.Get<DdGiftPackSC>() = bags;
        XwEveryPackageWindow::CreateWindow(bags);
        game.Frames(2);
        CHECK_EQ(game.Texts("GiftCard(Clone)/Claim/Label"), (Strings{Text("PROMPTLY_GET"), next, Text("NO_REACH")}));
        game.TapText("PROMPTLY_GET");
        game.ExpectTextShown("HAD_RECEIVED");
    }
}

TEST("Daily bags are no longer offered once the player has taken the last one") {
    Game game;
    OpenPayments(game);
    game.server.player.info.level = 20;
    game.LogIn();
    DdGiftPackSC& bags = game.server.player.Get<DdGiftPackSC>();
    for (DdPackInfo& bag : bags.packInfo) bag.collectState = 2;
    bags.packInfo.back().collectState = 1;
    const auto isOffered = [] {
        return XwLocalActivityDataMgr::Instance->IsActivityOpen(XwLocalActivityDataMgr::E_EVERT_PACKAGE);
    };
    CHECK(isOffered());
    XwEveryPackageWindow::CreateWindow(bags);
    game.TapText("PROMPTLY_GET");
    CHECK(!isOffered());
}

TEST("Events with something to claim have a red dot even if the server only tells when it is asked") {
    Game game;
    game.skipsSyncCheck = true;
    OpenPayments(game);
    game.server.player.info.level = 40;
    game.server.NextReply(TargetActivityRedPointSC{.show = true}, TargetActivityRedPointCS::MESSAGE);
    game.server.NextReply(TargetActivityRedPointSC{.show = true}, StageActivityRedPointCS::MESSAGE);
    game.server.NextReply(InviteRewardRedPointSC{.show = true}, InviteRewardRedPointCS::MESSAGE);
    game.server.NextReply(DdGiftPackSC{.packInfo = {{.collectState = 1}}}, DdGiftPackCS::MESSAGE);
    game.server.NextReply(ServerGiftInfoSC{.state = 1}, ServerGiftInfoSC::MESSAGE);
    game.LogIn();
    for (const char* button : {"SevenTargetBtn", "StageActivityBtn", "InviteRewardBtn", "EveryGiftBtn", "GroupBuyBtn"})
        CHECK(XwSetRedPoint::IsOn(button), button);
    CHECK(!XwEveryPackageWindow::IsOpen());
    CHECK(!XwSetRedPoint::IsOn("QuarterlyPassBtn"));
    game.server.NextReply(BattlePassRedPointSC{.show = true}, BattlePassRedPointCS::MESSAGE);
    XwQuarterlyPass::CreatWindow();
    game.Settle();
    CHECK(XwSetRedPoint::IsOn("QuarterlyPassBtn"));
}

TEST("Players aren't reminded of the first purchase during the game while payments are closed") {
    TestServer server;
    TestClient client(server, server.player);  // other clients open a window when they receive this
    client.LogIn();
    server.player.info.level = 40;
    for (const auto& record : client.Ask(HeartBeatCS{})) CHECK(record.msgId != FristPayEventSC::MESSAGE);
}

TEST("A payment counts at once in the events window that is open") {
    struct {
        void (*open)();
        std::string shows;
    } cases[] = {{[] { XwEveryPackageWindow::CreateWindow({}); }, Text("PROMPTLY_GET")},
                 {[] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_THEME); }, GetPayText(3800)},
                 {[] { XwFlickerWin::Create(); }, GetPayText(29800)}};
    for (const auto& [open, shows] : cases) {
        Game game;
        OpenPayments(game);
        game.server.player.info.level = 20;
        game.LogIn();
        open();
        game.Settle();
        CHECK(!game.Shows(shows));
        Buy(game, MONTH_CARD);
        game.ExpectShown(shows);
    }
}

TEST("Offers that can be bought only once are requested again after each payment") {
    const std::pair<void (*)(), int> cases[] = {{&XwMysticgGift::Create, SecretGiftCS::MESSAGE},
                                                {&XwWeal::CreatWindow, ZqflDisposerInfoCS::MESSAGE},
                                                {&XwGroupBuyWindow::Create, ServerGiftInfoSC::MESSAGE}};
    for (const auto& [open, offer] : cases) {
        Game game;
        OpenPayments(game);
        game.server.player.info.level = 20;
        game.LogIn();
        open();
        game.Settle();
        const int asked = game.server.Count(offer);
        Buy(game, MONTH_CARD);
        CHECK_EQ(game.server.Count(offer), asked + 1);  // other servers don't send the new state by themselves
    }
}

TEST("A staged event shows the stage with something to claim, else the next one, else the last") {
    struct {
        int done;
        std::vector<int> states;  // of the stages at 100, 300 and 600. 0: taken, 1: can be claimed, 2: not reached
        std::string shown;
    } cases[] = {{350, {0, 0, 2}, "NO_REACH"}, {350, {0, 1, 2}, "PROMPTLY_GET"}, {600, {0, 0, 0}, "HAD_RECEIVED"}};
    for (const auto& c : cases) {
        Game game;
        StageActivityInfoSC& event = game.server.player.Get<StageActivityInfoSC>();
        event = {.curPro = c.done, .totalNum = 600, .leftTime = 90061};
        for (size_t i = 0; i < 3; ++i)
            event.activitys.push_back({.staItems = {{.type = 2, .isCanGet = c.states[i], .rewards = GIFT.rewardItems}},
                                       .targetNum = i == 0   ? 100
                                                    : i == 1 ? 300
                                                             : 600});
        StageActivityWin::CreateWindow();
        game.Settle();
        CHECK_EQ(game.Text("GiftCard(Clone)/Claim/Label"), Text(c.shown));
        game.ExpectShown(Text("SEVEN_LEAVE_TIME_TIP", 1, 1, 1, 1));
        if (c.shown != "PROMPTLY_GET") continue;
        game.TapText("PROMPTLY_GET");
        CHECK_EQ(game.server.Last<GetStageRewardCS>().index, 1);
        CHECK_EQ(game.server.Last<GetStageRewardCS>().type, 2);
    }
}

TEST("Players who haven't joined the group purchase get none of its shared rewards") {
    for (const int state : {0, 2}) {
        Game game;
        game.server.player.Get<ServerGiftInfoSC>() = {.state = state,
                                                      .num = 3,
                                                      .giftState = {{1, 5, 0, GIFT.rewardItems}},
                                                      .surplusTime = 60,
                                                      .goodsId = 9,
                                                      .goodsName = "x",
                                                      .allNum = 10};
        XwGroupBuyWindow::Create();
        game.Settle();
        game.TapAt("Reward/Claim");
        game.ExpectTextShown(state ? "GROUP_BUY_TOO_FEW" : "GROUP_BUY_BUY_FIRST");
    }
}

TEST("The help button of the group purchase shows the rules that the server has sent") {
    Game game;
    game.server.player.Get<ServerGiftInfoSC>() = {.goodsId = 9, .activityInfo = "one bag each"};
    XwGroupBuyWindow::Create();
    game.Settle();
    game.TapAt("Rule");
    game.ExpectShown("one bag each");
}

TEST("Bots take part in the staged event, but leave the last step to players, and never buy in a group") {
    const FakeClock sunday(DateTime(2026, 3, 8, 12));
    Game game;
    game.server.player.info.level = 16;
    game.LogIn();
    const auto ask = [&] {
        HttpMgr::HttpCmdRequest(ServerGiftInfoSC{});
        HttpMgr::HttpCmdRequest(StageActivityInfoCS{});
        game.Settle();
    };
    struct Seen {
        ServerGiftInfoSC group;
        StageActivityInfoSC stages;
        Seen() { Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &Seen::Hear); }
        ~Seen() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &Seen::Hear); }
        void Hear(const RspMsgCntx& reply) {
            if (reply.msgType == ServerGiftInfoSC::MESSAGE) group = rec::Decode<ServerGiftInfoSC>(reply.cmd);
            if (reply.msgType == StageActivityInfoSC::MESSAGE) stages = rec::Decode<StageActivityInfoSC>(reply.cmd);
        }
    } seen;
    ask();
    const int before = seen.stages.curPro;
    CHECK(!seen.group.num && before > 30 && before < seen.stages.totalNum, before);
    Buy(game, 200100041);
    game.server.player.cards.push_back(MakeCreature(game.server, Named::BURRBALL, 5));
    game.skipsSyncCheck = true;
    ask();
    CHECK_EQ(seen.group.giftState.front().state, 1);
    CHECK_EQ(seen.stages.curPro, before + 1);
    CHECK_EQ(seen.stages.oweRank->outPut, 1);
    game.server.player.cards.clear();
    ask();
    game.server.player.cards.push_back(MakeCreature(game.server, Named::BURRBALL, 5));
    ask();
    CHECK_EQ(seen.stages.oweRank->outPut, 2);  // creatures that have left still count
}

TEST("Rewards of the staged event are mailed only to players who played that week") {
    const FakeClock sunday(DateTime(2026, 3, 8, 12));
    Game game;
    Player& away = game.server.GetPlayer("away");
    away.info.level = game.server.player.info.level = 40;
    game.LogIn();
    FakeClock::Set(DateTime(2026, 3, 9, 12));  // no creature joins the player from now on
    game.Poll();
    game.server.player.mails.clear();
    FakeClock::Set(DateTime(2026, 3, 16, 12));
    game.Poll();
    const auto had = [](const Player& who) { return std::ranges::count(who.mails, "上周落下的", &MailMsg::title); };
    CHECK_EQ(had(game.server.player), 1);
    CHECK_EQ(had(away), 0);
}

TEST("The welfare window has one tab for all month cards, and claims what is available") {
    Game game;
    game.server.player.Get<MallInfoSC>().monthcard = 12;
    LogInWithActivities(
        game,
        {{.activityId = 8, .activityType = 25, .activityName = "b", .activitySpeArgs = 650041, .activityClass = 1},
         {.activityId = 9, .activityType = 8, .activityName = "a", .activitySpeArgs = 650041, .activityClass = 1},
         {.activityId = 10,
          .activityType = 6,
          .activityName = "c",
          .rewardRequire = {1, 0, 30},
          .activityClass = 1,
          .rewardDrops = {GIFT, GIFT, GIFT}},
         {.activityId = 11, .activityType = 6, .activityName = "elsewhere"}},
        {{.activityId = 8, .isOpen = true, .awardState = {4}},
         {.activityId = 9, .isOpen = true, .awardState = {1}},
         {.activityId = 10, .progress = 5, .isOpen = true, .awardState = {2, 0, 0}}});
    XwWeal::CreatWindow();
    game.Settle();
    CHECK(XwSetRedPoint::IsOn("WearBtn"));
    const Strings tabs = game.Texts("WealTab(Clone)/Name");
    CHECK_EQ(tabs, (Strings{Text("SIGN_IN_TITLE"), Text("WEAL_NEWCOMER"), Text("WEAL_CARDS"), "c"}));
    game.TapText("WEAL_CARDS");
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Last<GetActivityAwardCS>().activityId, 9);
    CHECK_EQ(game.server.Last<GetActivityAwardCS>().awardIndex, 0);
    game.ExpectTextShown("HAD_RECEIVED");
    game.Tap("c");
    CHECK_EQ(game.Count("XwActivityIngGet(Clone)"), 2);
    game.ExpectShown("1/1");  // the player's progress towards each reward
    game.ExpectShown("[E0503E]1[-]/30");
}

TEST("Claiming a meal from the welfare window gives action points") {
    const FakeClock noon(DateTime(2026, 6, 17, 12));
    Game game;
    XwWeal::CreatWindow();
    game.Settle();
    game.Tap("开饭了");
    const int before = game.server.player.CountItem(Player::ACTION_POINTS);
    constexpr int MEALS = 4;
    const auto& states = game.server.player.Get<GetActivityStateSC>().activityState;
    const auto& meals = *std::ranges::find(states, MEALS, &ActivityState::activityId);
    CHECK_EQ(meals.awardState, (rec::List<int32_t>{0, 1, 0}));  // a red dot in other clients
    game.TapText("TAKE_IT");
    CHECK_EQ(game.server.Last<GetActivityAwardCS>().awardIndex, 1);  // for each of the three
    CHECK(game.server.player.CountItem(Player::ACTION_POINTS) > before);
    CHECK_EQ(meals.awardState, (rec::List<int32_t>{0, 0, 0}));
}

TEST("The fund shows its price until the player has bought it") {
    Game game;
    OpenPayments(game);
    game.server.player.info.level = 20;
    game.LogIn();
    XwWeal::CreatWindow();
    game.Settle();
    game.Tap("长高基金");
    game.ExpectShown(Text("ACTIVITY_BUY_FUND", 98));
    Buy(game, 200100043);
    CHECK(!game.Shows(Text("ACTIVITY_BUY_FUND", 98)));
}

TEST("Each page of the welfare window opens at its top, even after the fund was scrolled") {
    Game game;
    const auto leave = [&](const char* fund, const std::string& next) {
        game.Tap("长高基金");
        KitScroll& rows = *game.Find(fund).at(0)->Get<KitScroll>();
        rows.SetProgress(1);
        game.Frames(2);
        game.Tap(next);
        CHECK_EQ(rows.GetProgress(), 0.0f);
    };
    OpenPayments(game);
    game.LogIn();
    XwWeal::CreatWindow();
    game.Settle();
    leave("Activity/Scroll", "开饭了");
    game.TapAt("CloseButton");
    game.Open("XwActivityIng");
    game.TapText("ACTIVITY_TAB_DAILY");
    leave("ActivityShow/Node/Scroll", Text("ACTIVITY_TAB_NOW"));
}

TEST("A newcomers' bag that was bought can be taken once after the offer has ended") {
    const FakeClock first(DateTime(2026, 5, 1, 12));
    Game game;
    Buy(game, 200100042);
    FakeClock::Set(DateTime(2026, 5, 6, 12));
    game.Poll();
    XwWeal::CreatWindow();
    game.Settle();
    game.TapText("WEAL_NEWCOMER");
    game.TapText("PROMPTLY_GET");
    game.ExpectTextShown("HAD_RECEIVED");
}

TEST("VIP activities are sorted by required level, with bags up to the player's next level") {
    Game game;
    Activity bags{.activityId = 1,
                  .activityType = 53,
                  .activityName = "bags",
                  .activityClass = 2,
                  .requireText = {"600", "600", "600", "600", "600"}};
    bags.rewardRequire = {11, 12, 13, 14, 15};
    bags.rewardDrops = {GIFT, GIFT, GIFT, GIFT, GIFT};
    LogInWithActivities(game,
                        {{.activityId = 2,
                          .activityType = 1,
                          .activityName = "later",
                          .rewardRequire = {5},
                          .activityClass = 2,
                          .rewardDrops = {GIFT},
                          .unlockVipLevel = 4},
                         bags,
                         {.activityId = 3,
                          .activityType = 39,
                          .activityName = "points",
                          .rewardRequire = {6},
                          .activityClass = 2,
                          .rewardDrops = {GIFT}}},
                        {{.activityId = 1, .isOpen = true, .awardState = {2, 1, 0, 0, 0}, .other = "0_1_2_3_3"},
                         {.activityId = 3, .isOpen = true, .ext = 99, .awardTimesLimit = {1}, .hasaAwardTimes = {0}},
                         {.activityId = 2, .isOpen = true, .awardState = {1}}},
                        1);
    // The first of them needs a higher VIP level.
    CHECK(!XwUIVIPActivityPopup::RedPointShowState(*XwLocalActivityDataMgr::Instance->GetActivity(2)));
    CHECK(XwUIVIPActivityPopup::RedPointShowState(*XwLocalActivityDataMgr::Instance->GetActivity(1)));
    XwUIVIPActivityPopup::F_Create();
    game.Frames(2);
    CHECK_EQ(game.Texts("GuestTab(Clone)/Name"), (Strings{"bags", "points", "later"}));
    CHECK_EQ(game.Texts("GiftCard(Clone)/Title"),
             (Strings{Text("VIP_Activity_PACK", 0), Text("VIP_Activity_PACK", 1), Text("VIP_Activity_PACK", 2)}));
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Last<ReceiveVipGiftCS>().index, 2);
    game.Tap("later");
    game.ExpectTextShown("SHOP_VIP_LOW");
    game.Tap("points");
    game.TapText("ACTIVITY_EXCHANGE");
    game.ExpectTextShown("ACTIVE_TITLE_READY_DUIHUAN");
}

TEST("The endless top-up asks for a whole round more with each round") {
    Game game;
    Activity rounds{.activityId = 7, .activityType = 33, .activityName = "x", .activitySpeArgs = 5};
    rounds.rewardRequire = {100, 300, 600};
    rounds.rewardDrops = {GIFT, GIFT, GIFT};
    LogInWithActivities(game, {rounds},
                        {{.activityId = 7,
                          .progress = 1350,
                          .isOpen = true,
                          .awardState = {0, 2, 0},
                          .ext = 2,
                          .hasaAwardTimes = {2}}});
    game.Open("XwActivityIng");
    CHECK_EQ(game.Texts("GiftRow(Clone)/Note"), (Strings{"1350/1100", "1350/1300  " + Text("LEFT_TIMES", 2),
                                                         "[E0503E]1350[-]/1600  " + Text("LEFT_TIMES", 1)}));
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Last<GetActivityAwardCS>().awardIndex, 2);
    CHECK_EQ(game.Texts("GiftRow(Clone)/Note")[1], "1350/1300  " + Text("LEFT_TIMES", 1));
}

TEST("The rows of an activity don't have a copy of all its texts each") {
    constexpr int ROWS = 200;
    for (const int kind : {1, 33}) {
        Game game;
        Activity activity{.activityId = 7, .activityType = kind, .activityName = "x"};
        activity.rewardRequire.assign(ROWS, 1);
        activity.rewardDrops.assign(ROWS, GIFT);
        activity.requireText.assign(rec::MAX_ROWS, "");
        LogInWithActivities(game, {activity}, {{.activityId = 7, .isOpen = true}});
        const size_t before = mallinfo2().uordblks;
        game.Open("XwActivityIng");
        CHECK_EQ(game.Count(kind == 33 ? "GiftRow(Clone)" : "XwActivityIngGet(Clone)"), ROWS, kind);
        CHECK(mallinfo2().uordblks < before + 50'000'000, kind);
    }
}

TEST("Gifts for staying online become available one after the other; a red dot marks the next one until it is taken") {
    Game game(Game::IN_THE_WORLD);
    const auto isMarked = [&](const char* button) {
        game.Wait(1.5f);
        return game.Visible(std::string(button) + "/RedPoint");
    };
    const auto left = [] { return XwOnLineRewardBtn::Instance->GetLeft(); };
    CHECK_EQ(XwOnLineRewardBtn::Instance->GetStep(), 5);
    CHECK(left() > 290);
    const auto sleep = [&] {  // as if the computer had slept: time has passed for the client, but not for the server
        game.server.NextReply(OnlineGiftInfoSC{.progress = 5});
        HttpMgr::HttpCmdWaitingRequest(OnlineGiftInfoCS{});
        game.Settle();
    };
    CHECK(!isMarked("TopBtnsHideBtn"));
    sleep();
    CHECK(isMarked("TopBtnsHideBtn"));
    game.TapAt("TopBtnsHideBtn");
    game.TapAt("OnLineRewardBtn");
    game.Wait(2);
    game.TapText("PROMPTLY_GET");
    game.ExpectShown("再坐一会儿。");
    CHECK(left() > 280 && !game.ShowsText("PROMPTLY_GET"));
    sleep();
    CHECK(isMarked("OnLineRewardBtn"));
    game.server.NextReply(GetOnlineGiftSC{.next = OnlineGiftInfoSC{.progress = 15, .timeRemaining = 600}},
                          GetOnlineGiftCS::MESSAGE);
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Last<GetOnlineGiftCS>().progress, 5);
    CHECK_EQ(game.Texts("GiftCard(Clone)/Claim/Label"),
             (Strings{Text("HAD_RECEIVED"), Text("LATER_RECEIVE"), Text("NO_REACH"), Text("NO_REACH")}));
    CHECK(!isMarked("OnLineRewardBtn"));
}

TEST("Gifts for staying online start over at midnight, also in an open window") {
    DateTime now(2026, 3, 3, 23, 50);
    const FakeClock evening(now);
    Game game(Game::IN_THE_WORLD);
    for (int i = 0; i < 7; ++i) {
        FakeClock::Set(now = now.AddSeconds(50));
        HttpMgr::HttpCmdRequest(OnlineGiftInfoCS{});
        game.Settle();
    }
    XwOnLineRewardWindow::Create();
    game.Wait(2);
    game.TapText("PROMPTLY_GET");
    const auto first = [&] { return game.Texts("GiftCard(Clone)/Claim/Label").front(); };
    CHECK_EQ(first(), Text("HAD_RECEIVED"));
    FakeClock::Set(DateTime(2026, 3, 4, 0, 1));
    game.Poll();
    CHECK(first() != Text("HAD_RECEIVED"));
}

TEST("Time online is added up over several logins of a day") {
    DateTime now(2026, 5, 1, 12);
    Clock::Set(now);
    Game game(Game::IN_THE_WORLD);
    for (int i = 0; i < 4; ++i) {
        Clock::Set(now = now.AddSeconds(50));
        HttpMgr::HttpCmdRequest(OnlineGiftInfoCS{});
        game.Settle();
    }
    Clock::Set(now = now.AddSeconds(3600));
    game.StartAgain(Game::IN_THE_WORLD);
    const int left = XwOnLineRewardBtn::Instance->GetLeft();
    CHECK(left > 90 && left <= 100);
    Clock::Release();
}

TEST("The windows after login open one by one, without activities that have no window") {
    Game game;
    auto& queue = *XwCheckActivityPanelMgr::Instance;
    const int THEME = XwLocalActivityDataMgr::E_FLASH_THEME, GIFTS = XwLocalActivityDataMgr::E_MYSTERY_PACKAGE;
    queue.SetActivityIdList({{.activityId = GIFTS, .winPhotoIndex = 3},
                             {.activityId = 999, .winPhotoIndex = 1},
                             {.activityId = THEME, .winPhotoIndex = 2}});
    XwCheckActivityPanelMgr::OpenNextActivityPanel();
    XwUnasked::OpenNext();
    game.Settle();
    CHECK(XwUIWindowMgr::m_self->IsExist(XwWindowID::E_WINDOW_ID_FLICKER_THEME_WINDOW));
    game.TapAt("CloseButton");
    XwUnasked::OpenNext();
    CHECK(XwUIWindowMgr::m_self->IsExist(XwWindowID::E_WINDOW_ID_MYSTICG_GIFT));
}

TEST("An offer that the player has already opened doesn't open by itself any more") {
    Game game;
    XwCheckActivityPanelMgr::Instance->SetActivityIdList({{.activityId = XwLocalActivityDataMgr::E_FLASH_THEME}});
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_THEME);
    game.Settle();
    game.TapAt("CloseButton");
    XwCheckActivityPanelMgr::OpenNextActivityPanel();
    XwUnasked::OpenNext();
    game.Settle();
    CHECK(!XwUIWindowMgr::m_self->IsExist(XwWindowID::E_WINDOW_ID_FLICKER_THEME_WINDOW));
}

TEST("One window a day opens by itself, but none on the first day: the week's picture or an offer") {
    const FakeClock friday(DateTime(2026, 3, 27, 12));
    Game game;
    game.server.player.info.level = 20;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    const auto countOpen = [&] {
        game.StartAgain();
        game.LogIn();
        game.Wait(4);
        game.Settle();
        return game.Count("Item/CancelBtn") * 10 + game.Count("CloseButton");
    };
    CHECK_EQ(countOpen(), 0);
    FakeClock::Set(DateTime(2026, 3, 28, 12));
    CHECK_EQ(countOpen(), 0);  // there is only an offer for real money
    OpenPayments(game);
    FakeClock::Set(DateTime(2026, 3, 30, 12));
    CHECK_EQ(countOpen(), 10);
    FakeClock::Set(DateTime(2026, 4, 4, 12));
    CHECK_EQ(countOpen(), 1);
    game.TapAt("CloseButton");
    RunPaymentCommand(game.server, "payments off");
    game.Poll();
    game.Wait(4);
    CHECK_EQ(game.Count("CloseButton"), 0);
    CHECK_EQ(countOpen(), 0);
}

TEST("The selected companion stays selected when their event is updated") {
    Game game;
    game.server.player.info.level = 60;
    game.LogIn();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_THEME);
    game.Settle();
    game.Tap("夜盏虫");
    HttpMgr::HttpCmdRequest(ThemespriteInfoCS{});
    game.Settle();
    CHECK_EQ(game.Text("CharacterModelPanel/Row/Label"), "夜盏虫");
}

TEST("Once the player has chosen a companion, the others are marked as gone") {
    Game game;
    game.server.player.info.level = 20;
    game.LogIn();
    Buy(game, 200100043);
    HttpMgr::HttpCmdRequest(GetThemespriteCS{.petIndex = Named::EAVES_LIZARD});
    game.Settle();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_THEME);
    game.Settle();
    game.Tap("夜盏虫");
    game.ExpectTextShown("THEME_GONE");
    CHECK(!game.ShowsText("NO_REACH") && !game.ShowsText("HAD_RECEIVED"));
}

TEST("A companion can't be chosen after the server has taken all of them off the list") {
    Game game;
    game.skipsSyncCheck = true;
    constexpr int REACHED = 1;
    game.server.NextReply(ThemespriteInfoSC{.themesprites = {{.petId = Named::EAVES_LIZARD, .status = REACHED}}},
                          ThemespriteInfoCS::MESSAGE);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_THEME);
    game.Settle();
    game.server.player.Push(GetThemespriteSC{});
    game.Poll();
    game.TapText("PROMPTLY_GET");
    CHECK_EQ(game.server.Count(GetThemespriteCS::MESSAGE), 0);
}
