// Lucky wheels, the treasure ring, the mine, rankings, gift boxes and invitation codes.
#include "ActivityType.h"
#include "Battles.h"
#include "Buying.h"
#include "Clock.h"
#include "Device.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "OpenUIStyle.h"
#include "Payments.h"
#include "PlayerLevels.h"
#include "RequestTest.h"
#include "SampleCreatures.h"
#include "Spending.h"
#include "TestClient.h"
#include "TestWindow.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwCountdown.h"
#include "XwDefendCrystalPanel.h"
#include "XwDepTreasureWin.h"
#include "XwInviteRewardWin.h"
#include "XwItemDataMgr.h"
#include "XwLampRing.h"
#include "XwMysticgGift.h"
#include "XwPlayer.h"
#include "XwRechargeRankRun.h"
#include "XwRechargeShopRun.h"
#include "XwShopMgr.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "activity.h"
#include "battle_pass.h"
#include "creature_points_event.h"
#include "deposit_treasure_lottery.h"
#include "game_session.h"
#include "invitations.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "prize_wheels.h"
#include "recharge_rankings.h"

namespace {

struct AtTheMine : Game {
    AtTheMine() {
        server.player.info.level = 30;
        LogIn();
        XwDefendCrystalPanel::Create();
        Settle();
    }
};

void GiveDew(Game& game, int count) {
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = count});
    game.LogIn();
}

}  // namespace

TEST("The light of a lamp ring skips closed places and stops at its target") {
    TestWindow window(
        "<Node><XwLampRing/><Repeat count='6'><Sprite ref='lamps' size='9 9' sprite='Common/white'/></Repeat></Node>");
    XwLampRing& ring = window.Get<XwLampRing>();
    std::set<int> closed = {2, 3}, seen;
    int stops = 0;
    ring.m_isClosed = [&](int place) { return closed.count(place) > 0; };
    const auto run = [&](int target) {
        ring.Run(target, [&] { ++stops; });
        for (int i = 0; i < 400; ++i) {
            window.Frames();
            seen.insert(ring.GetPlace());
        }
    };
    run(4);
    CHECK_EQ(ring.GetPlace(), 4);
    CHECK_EQ(stops, 1);
    CHECK(!seen.count(2) && !seen.count(3) && seen.size() == 4);
    closed = {0, 1, 2, 3, 4, 5};
    run(1);
    CHECK_EQ(stops, 2);  // all places are closed, but it ends
}

TEST("Countdowns show days, hours, minutes and seconds, and report their end") {
    TestWindow window("<Label><XwCountdown text='{0} {1} {2} {3}, {4}' over='over'/></Label>");
    XwCountdown& time = window.Get<XwCountdown>();
    KitLabel& label = window.Get<KitLabel>();
    int ends = 0;
    time.onOver = [&] { ++ends; };
    time.SetLeft(90061);
    CHECK_EQ(label.GetText(), "1 1 1 1, 2");
    time.SetLeft(2);
    window.Frames(40);
    CHECK_EQ(label.GetText(), "0 0 0 2, 1");
    window.Frames(80);
    CHECK_EQ(label.GetText(), "over");
    CHECK_EQ(ends, 1);

    TestWindow offer("<Label><XwCountdown text='{0} {1}' lastDay='{1}:{2}:{3}'/></Label>");
    for (const auto& [left, told] : {std::pair{86400, "1 0"}, {3661, "01:01:01"}}) {
        offer.Get<XwCountdown>().SetLeft(left);
        CHECK_EQ(offer.Get<KitLabel>().GetText(), told);
    }
}

TEST("On some Saturdays the lucky wheel opens by itself, but not for players below its level") {
    DateTime friday(2026, 5, 1, 17);
    const FakeClock now(friday);
    TestServer server;
    TestClient client{server, server.player};
    for (const int missing : {1, 0}) {
        server.player.info.level = GetOpeningLevel(SystemType::E_PET_COMING_ID) - missing;
        int opened = 0;
        for (int week = 0; week < 5; ++week, friday = friday.AddDays(7))
            for (const int day : {0, 1}) {
                FakeClock::Set(friday.AddDays(day));
                for (const Frames::Record& record : client.LogIn())
                    if (record.msgId == GetActivityListSC::MESSAGE)
                        for (const auto& offer : rec::Decode<GetActivityListSC>(record.body).orderList)
                            opened += offer.activityId == ActivityType::E_TURN_TABLE;
            }
        CHECK_EQ(opened, !missing);
    }
}

TEST("The lucky wheel stops at the prize, and only then names it") {
    const FakeClock friday(DateTime(2026, 5, 1, 17));  // the wheel is open until the week ends
    Game game;
    game.server.player.info.level = 40;
    game.LogIn();
    GiveDew(game, 100);
    game.Open("XwluckWheel");
    game.ExpectTextShown("WHEEL_NOBODY");  // bots never seem to win
    game.TapText("WHEEL_AWARDS");
    game.ExpectShown("2-3");  // both places have the same prize
    game.ExpectTextShown("WHEEL_NO_RANK");
    game.TapAt("GoBtn");
    game.Wait(7);
    game.Settle();
    CHECK(!game.ShowsText("WHEEL_NO_RANK"));
    const TurntableInfoSC& wheel = game.server.player.Get<TurntableInfoSC>();
    game.server.NextReply(TurntableSC{.itemMsg = wheel.itemAwardList[2], .countSurplus = 4}, TurntableCS::MESSAGE);
    game.TapAt("GoBtn");
    game.Wait(3);
    game.TapAt("CloseButton");
    game.ExpectTextShown("WHEEL_STILL_TURNS");
    game.Wait(4);
    float turn = std::fmod(game.Find("XwluckWheel/Texture")[0]->GetLocalAngles().z, 360.f);
    CHECK(turn > 90 - 22 && turn < 90 + 22, turn);  // the third of eight prizes is at the top
    const ItemMsg won = wheel.itemAwardList[3];
    game.server.NextReply(TurntableSC{.itemMsg = won, .countSurplus = 3}, TurntableCS::MESSAGE);
    game.TapAt("GoBtn");
    game.Wait(1);
    game.Open("XwShop");  // the prize is also named if another window interrupts
    game.TapAt("XwShop/CloseButton");
    game.Wait(1);
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(won.itemId) + " " + std::to_string(won.itemCount));
    game.server.player.Get<TurntableInfoSC>().countSurplus = 0;
    game.Wait(11);
    game.Settle();
    game.TapAt("GoBtn");
    game.ExpectTextShown("WHEEL_ENOUGH_THIS_WEEK");
}

TEST("The description of a reward for the lucky wheel's ranks stays while it is held") {
    const FakeClock friday(DateTime(2026, 5, 1, 17));
    Game game;
    game.server.player.info.level = 40;
    game.LogIn();
    game.Open("XwluckWheel");
    game.TapText("WHEEL_AWARDS");
    const Object& reward = *game.Find("XwluckWheelIcon(Clone)/Grid/*/UIItemIconSet").at(0);
    const Vec2 finger = reward.GetAbove<KitCamera>()->WorldToScreen(reward.GetPosition()).Flat();
    Touch::Down(finger);
    game.Wait(11);
    CHECK(game.server.Count(TurntableRankCS::MESSAGE) > 1);
    CHECK(game.Visible("ItemShortcutShowWindow(Clone)"));
    Touch::Up(finger);
    game.Frames(2);
}

TEST("Draws of the treasure ring need chances and dew, and ten at once need a confirmation") {
    Game game;
    OpenPayments(game);
    DepTreasureSC& ring = game.server.player.Get<DepTreasureSC>();
    for (int i = 0; i < 16; ++i) ring.itemList.push_back({.itemId = Named::COPPER_BELL, .itemNum = 1, .index = i});
    ring.leftNum = 11;
    ring.totalNum = 60;
    ring.leftTime = 900;
    ring.consume = 5;
    ring.price = 30;
    ring.curRecharge = 68;
    GiveDew(game, 100 - game.server.player.CountItem(Named::DEW));
    XwDepTreasureWin::CreatWindow();
    game.Settle();
    game.ExpectShown(Text("DEP_RECHARGE_MORE", 22));
    GiveDew(game, -51);
    game.TapText("DEP_TEN");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 50));
    game.TapText("CANCEL");
    GiveDew(game, 51);
    game.TapText("DEP_TEN");
    game.Wait(1);
    Keys::Press("Enter");  // doesn't confirm
    game.Settle();
    game.ExpectShown(Text("DEP_LOTTERY_TEN_CONSUME_TIP", 50));
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<DepTreasureLotteryCS>().consumeCrystal, 50);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COPPER_BELL), 10);
    game.Wait(1);  // until the prizes are shown
    game.TapText("CONFIRM");
    game.TapText("DEP_TEN");
    game.ExpectTextShown("DEP_TOO_FEW_LEFT");
    game.TapAt("Node/XwDepTreasureItem");
    CHECK(game.server.Last<DepTreasureCloseOrOpenCS>().isClose);
    game.ExpectShown("10");  // a closed place makes draws more expensive
}

TEST("Other players hear at once of a prize from the treasure ring") {
    Game game;
    TestClient other{game.server, game.server.GetPlayer("other")};
    game.server.CreateAvatar(other.player, "阿禾", "VN2_Hero_Du");
    other.LogIn();
    HttpMgr::HttpCmdRequest(DepTreasureLotteryCS{.type = 1});
    game.Settle();
    const auto news = Read<DepTreasureLotteryLogSC>(other.Ask(HeartBeatCS{}), DepTreasureLotteryLogSC::MESSAGE);
    CHECK_EQ(news.msgList.at(0).name, game.server.player.info.name);
}

TEST("A refresh in the mine brings new finds and targets; raided targets stay until all are raided") {
    Game game;
    auto& player = game.server.player;
    player.info.level = 30;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    game.LogIn();
    const auto ask = [&](const auto&... request) {
        HttpMgr::HttpCmdRequest(request...);
        game.Settle();
    };
    ask(GetMinesCS{});
    Mine& mine = player.Get<GetMinesSC>().mine[0];
    for (auto before = mine.itemIdList; mine.itemRefreshTimes > 0; before = mine.itemIdList) {
        ask(refreshMineItemCS{.id = mine.id});
        CHECK(mine.itemIdList != before);
    }
    ask(MineLuckPlayerCS{});
    auto& targets = player.Get<GetMinesSC>().mo->mineLuckPlayer;
    const auto before = targets;
    ask(MineLuckPlayerCS{});
    for (const MineLuckPlayer& one : before) CHECK(!std::ranges::count(targets, one.name, &MineLuckPlayer::name));
    for (size_t robbed = 1; robbed <= targets.size(); ++robbed) {
        targets[robbed - 1].isSantch = 1;
        ask(MineLuckPlayerCS{});
        CHECK_EQ(size_t(std::ranges::count(targets, 1, &MineLuckPlayer::isSantch)), robbed % targets.size());
    }
}

TEST("A working mine without a remaining time isn't requested again and again") {
    Game game;
    game.server.player.info.level = 30;
    game.LogIn();
    const int before = game.server.Count(GetMinesCS::MESSAGE);
    game.server.NextReply(GetMinesSC{.mine = {{.id = 1, .mineId = 1, .state = XwDefendCrystalMgr::WORKING}}},
                          GetMinesCS::MESSAGE);
    XwDefendCrystalPanel::Create();
    game.Settle();
    CHECK_EQ(game.server.Count(GetMinesCS::MESSAGE), before + 1);
}

TEST("Refreshing the mine's finds without enough dew leads to the shop") {
    Game game;
    auto& player = game.server.player;
    player.info.level = 30;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = -player.CountItem(Player::CRYSTAL)});
    game.LogIn();
    XwDefendCrystalPanel::Create();
    game.Settle();
    player.Get<GetMinesSC>().mine[0].itemRefreshTimes = 1;  // the last one, which isn't free
    XwDefendCrystalMgr::GetMineCs();
    game.Settle();
    game.TapText("MINE_SEND");
    game.TapText("MINE_REFRESH");
    game.TapText("CONFIRM");
    game.ExpectTextShown("HUD_MALL");
}

TEST("A higher VIP level adds refreshes and raids at the mine at once, at no higher price") {
    const FakeClock friday(DateTime(2026, 5, 1, 17));
    AtTheMine game;
    const Mine before = XwDefendCrystalMgr::GetAllMineData().at(0);
    const int raids = XwDefendCrystalMgr::GetPlayerMineOperate().mineSnatchTimes;
    Buy(game, 200100014);
    XwDefendCrystalMgr::GetMineCs();
    game.Settle();
    const Mine& mine = XwDefendCrystalMgr::GetAllMineData().at(0);
    CHECK(mine.itemRefreshTimes > before.itemRefreshTimes);
    CHECK_EQ(XwDefendCrystalMgr::GetGainItemPrice(mine), 0);
    CHECK(XwDefendCrystalMgr::GetPlayerMineOperate().mineSnatchTimes > raids);
}

TEST("A refresh in the mine that raises the VIP level shows the additional refresh") {
    Game game;
    Player& player = game.server.player;
    player.info.level = 30;
    player.Get<Spending>().allDiamonds = 299;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    game.LogIn();
    XwDefendCrystalPanel::Create();
    game.Settle();
    game.TapText("MINE_SEND");
    const int times = player.Get<GetMinesSC>().mine[0].itemRefreshTimes;
    for (int i = 0; i < 2; ++i) game.TapText("MINE_REFRESH");  // the first one is free
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 1);
    game.ExpectShown(Text("REFRESH_NUM", times - 1));
}

TEST("At midnight, the open mine window shows the new day's number of refreshes") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59));
    AtTheMine game;
    game.TapText("MINE_SEND");
    const int times = game.server.player.Get<GetMinesSC>().mine[0].itemRefreshTimes;
    game.ExpectShown(Text("REFRESH_NUM", times));
    game.TapText("MINE_REFRESH");
    game.ExpectShown(Text("REFRESH_NUM", times - 1));
    FakeClock::Set(DateTime(2026, 3, 4, 0, 1));
    game.Poll();
    game.ExpectShown(Text("REFRESH_NUM", times));
}

TEST("At midnight, raided players can be raided again, even in a list that stays open") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59));
    AtTheMine game;
    game.TapText("MINE_LOOT");
    game.server.player.Get<GetMinesSC>().mo->mineLuckPlayer[0].isSantch = 1;
    game.TapText("MINE_OTHERS");
    game.ExpectTextShown("MINE_LOOTED");
    FakeClock::Set(DateTime(2026, 3, 4, 0, 1));
    game.Poll();
    CHECK(!game.ShowsText("MINE_LOOTED"));
}

TEST("A raid of a mine pays even if it begins before midnight and is won after midnight") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59));
    Game game;
    Player& player = game.server.player;
    game.LogIn();
    const auto ask = [&](const auto&... request) {
        HttpMgr::HttpCmdRequest(request...);
        game.Settle();
    };
    ask(MineLuckPlayerCS{});
    ask(BobMineCS{.id = 1});
    FakeClock::Set(DateTime(2026, 3, 4, 0, 1));
    game.Poll();
    const int before = player.CountItem(Named::ORE);
    ask(endMineChallengeCS{.isWin = true});
    CHECK(player.CountItem(Named::ORE) > before);
    CHECK_EQ(player.Get<Battles>().wins[XwInstanceType::E_MINE_FIGHT], 1);
}

TEST("Creatures in the mine are busy until the finds are collected; raids need a team") {
    Game game;
    auto& player = game.server.player;
    player.info.level = GetOpeningLevel(SystemType::E_SHAFTS);
    player.cards = {SampleCreature(Named::LEAFWRAP, 20)};
    player.cards[0].id = 77;
    game.LogIn();
    XwDefendCrystalPanel::Create();
    game.Settle();
    XwDefendCrystalMgr::StartExploit(1, 0, {77});
    game.Settle();
    CHECK(XwDefendCrystalMgr::IsPetInDefend(77));
    game.TapText("MINE_STOP");
    game.ExpectTextShown("MINE_STOP_EMPTY_ASK");
    game.TapText("CANCEL");
    CHECK_EQ(game.server.Count(StopMinerCS::MESSAGE), 0);

    Mine& mine = player.Get<GetMinesSC>().mine[0];
    mine.state = XwDefendCrystalMgr::FINISHED;
    XwDefendCrystalMgr::GetMineCs();
    game.Settle();
    game.TapText("MINE_COLLECT");
    CHECK(XwDefendCrystalMgr::IsPetInDefend(77));
    const int before = player.CountItem(Named::ORE);
    game.TapText("TAKE_IT");
    CHECK(!XwDefendCrystalMgr::IsPetInDefend(77));
    CHECK(player.CountItem(Named::ORE) > before);

    game.TapText("MINE_LOOT");
    Keys::Press("Escape");  // closes only one window
    game.TapText("MINE_LOOT");
    game.TapText("MINE_OTHERS");
    game.TapAt("XwDCLootPlayerItem(Clone)/LootBtn");
    game.ExpectTextShown("CHAMPION_NOPET_ON");
    CHECK_EQ(game.server.Count(BobMineCS::MESSAGE), 0);
}

TEST("The rebate wheel stops at the server's result and shows the remaining purchases") {
    Game game;
    RebatingRotaryTableSC& table = game.server.player.Get<RebatingRotaryTableSC>();
    rec::List<RatioInfo> ratios;
    for (int i = 1; i <= 12; ++i) ratios.push_back({.index = i, .rate = 1 + 0.1f * float(i), .iconIndex = i});
    table = {.items = {{.recharge = 600, .num = 1, .ratios = ratios, .getIndex = 3}},
             .surplusTime = 900000,
             .nullRechargeRatios = ratios};
    game.LogIn();
    XwRechargeShopRun::Create();
    game.Settle();
    CHECK_EQ(game.Count("XwRechargeShopItem(Clone)"), 1);
    RebatingRotaryTableSC more = table;
    more.items.push_back({.recharge = 3000, .num = 1, .ratios = ratios, .getIndex = 3});
    game.server.player.Push(RebatingRotaryTableSC::MESSAGE, more);  // a purchase in the meantime
    game.Poll();
    CHECK_EQ(game.Count("XwRechargeShopItem(Clone)"), 2);
    const int before = game.server.player.CountItem(Named::DEW);
    game.TapText("WHEEL_GO");
    game.Wait(10);
    game.Settle();
    CHECK_EQ(game.server.player.CountItem(Named::DEW) - before, 18);  // 30 % of 60
    game.ExpectTextShown("RECHARGE_SHOP_NOTHING");
    game.TapText("WHEEL_GO");
    game.ExpectTextShown("NULL_STATE_RECHARGE");
}

TEST("The rebate wheel shows the dew of the mall's offer, or that of a hidden one while payments are closed") {
    Game game;
    auto& goods = XwUISystem::Mgr<XwShopMgr>().m_goods;
    const MallPageModel hidden{.costCount = 600, .dropId = 650202};
    goods = {hidden, {.displayPage = 2, .costCount = 600, .dropId = 650201}};
    CHECK_EQ(XwShopMgr::GetShopDiamond(600), 60);
    goods = {hidden};
    CHECK_EQ(XwShopMgr::GetShopDiamond(600), 300);
}

TEST("A ranking shows one player for each place, and the player's own place") {
    Game game;
    const PlayerId me = game.server.player.info.id;
    const std::string name = game.server.player.info.name;
    RechargeRankingInfoSC reply{.myRecharge = 5, .surplusTime = 90061000};
    reply.rankingInfo = RechargeRankingInfo{.items = {{.playerId = 8, .name = "late", .rank = 2},
                                                      {.playerId = me, .name = name, .rank = 3},
                                                      {.playerId = 9, .name = "first", .rank = 1},
                                                      {.playerId = 7, .name = "double", .rank = 1}}};
    game.server.NextReply(reply, RechargeRankingInfoCS::MESSAGE);
    XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT_ANYWHERE);
    game.Settle();
    CHECK(game.server.Last<RechargeRankingInfoCS>().isAllServerCharge);
    CHECK_EQ(game.Count("XwRechargeRankSan1(Clone)"), 3);
    CHECK(!game.Shows("double") && !game.ShowsText("RANK_NOT_LISTED"));
    game.Wait(6);
    game.Settle();
    CHECK(!game.server.Last<RechargeRankingInfoCS>().isSendItemAndDescribe);
}

TEST("Several changes of the player's values reload the rare guest's ranking only once") {
    Game game(Game::IN_THE_WORLD);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_LIMITED);
    game.Settle();
    const auto count = [&] { return game.server.Count(CrRankCS::MESSAGE); };
    const int asked = count();
    for (const int amount : {5, 6}) XwPlayer::Instance->SetAp(amount);
    game.Settle();
    CHECK_EQ(count(), asked + 1);
}

TEST("Gift boxes are sold in order; one that is paid out of turn waits for the others") {
    Game game;
    Buy(game, 200100061);
    Buy(game, 200100063);
    CHECK_EQ(game.server.Get<Payments>().paid.size(), 1u);
    XwMysticgGift::Create();
    game.Settle();
    CHECK(game.Shows("小盒子") && game.Shows("纸盒子") && !game.Shows("木盒子"));
    CHECK_EQ(game.Count("Show/GreenButton"), 1);
    Buy(game, 200100062);
    game.Poll();
    CHECK(game.Shows("铜盒子"));
    CHECK_EQ(game.server.Get<Payments>().paid.size(), 0u);
    game.Tap(Text("PRICE_IN_YUAN", 30));
    game.ExpectTextShown("PAYMENT_NOT_HERE");
    game.TapText("CONFIRM");
    Buy(game, 200100064);
    game.Poll();
    game.Tap(Text("PRICE_IN_YUAN", 68));  // five boxes don't fit side by side
}

TEST("A purchase counts at once in every activity for purchases") {
    Game game;
    Player& player = game.server.player;
    const auto awardsOf = [&](int activity) {
        return std::ranges::find(player.Get<GetActivityStateSC>().activityState, activity, &ActivityState::activityId)
            ->awardState;
    };
    const auto claim = [&](int activity, int award) {
        HttpMgr::HttpCmdRequest(GetActivityAwardCS{.activityId = activity, .awardIndex = award});
        game.Settle();
    };
    constexpr int SINGLE = 113, AGAIN = 116;
    game.LogIn();
    Buy(game, 200100012);  // for 30 yuan
    CHECK_EQ(player.Get<Spending>().paid, 3000);
    CHECK_EQ(player.Get<DepTreasureSC>().leftNum, 3 + 1);
    CHECK_EQ(player.Get<RebatingRotaryTableSC>().items.size(), 1u);
    CHECK_EQ(awardsOf(SINGLE), (rec::List<int32_t>{0, 1, 0}));
    CHECK_EQ(awardsOf(AGAIN), (rec::List<int32_t>{1, 1, 0}));
    claim(AGAIN, 1);
    claim(SINGLE, 2);
    claim(SINGLE, 2);
    CHECK_EQ(awardsOf(SINGLE), (rec::List<int32_t>{0, 0, 0}));
    Buy(game, 200100013);  // for 68 yuan, which also reaches the first step again
    CHECK_EQ(awardsOf(AGAIN), (rec::List<int32_t>{1, 1, 1}));
}

TEST("Buying the pass opens the second gifts of all reached levels, once a season") {
    Game game;
    constexpr int PASS = 200100071, EXPERIENCE = 200100073;
    Player& player = game.server.player;
    game.LogIn();
    Buy(game, EXPERIENCE);
    const BattlePassInfo& info = *player.Get<BattlePassInfoSC>().info;
    const auto countOpen = [&] { return std::ranges::count(info.passRewards, 1, &BattlePassReward::state); };
    CHECK(info.level > 3 && countOpen() == 0, info.level);
    Buy(game, PASS);
    CHECK_EQ(countOpen(), info.level);
    Buy(game, PASS);
    CHECK_EQ(game.server.Get<Payments>().paid.size(), 1u);  // kept for the next season

    int gold = 0;
    for (const BattlePassReward& reward : info.rewards)
        if (reward.state == 1 && reward.item->itemId == Named::GOLD) gold += reward.item->itemCount;
    HttpMgr::HttpCmdRequest(GetBattlePassRewardsCS{});
    game.Settle();
    game.Wait(1);
    // One line for each item.
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(Named::GOLD) + " " + std::to_string(gold));
}

TEST("A friend's invitation code counts once, for both players") {
    Game game;
    Player &friendly = game.server.GetPlayer("friend"), &newcomer = game.server.GetPlayer("another");
    game.server.CreateAvatar(friendly, "friend", "VN2_Hero_Du");
    friendly.Get<InvCodeSC>() = {.info2 = {{.id = 1, .state = 2}}, .myId = "BELL9"};
    XwInviteRewardWin::CreatWindow();
    game.Settle();
    game.TapText("INVITE_REWARD_ENTER");
    game.TapText("CONFIRM");
    game.ExpectTextShown("INVITE_REWARD_EMPTY");
    game.Type("InputField", game.server.player.Get<InvCodeSC>().myId);
    game.TapText("CONFIRM");
    game.ExpectShown("自己的暗号不算。");
    game.TapAt("Panel/CloseButton");
    game.TapText("INVITE_REWARD_ENTER");
    game.Type("InputField", "bell9 ");  // phone keyboards add the space
    game.TapText("CONFIRM");
    CHECK_EQ(friendly.Get<InvCodeSC>().info1.size(), 1u);
    CHECK(newcomer.Get<InvCodeSC>().myId.empty());  // players without an avatar have no code
    game.TapText("INVITE_REWARD_ENTER");
    game.TapText("CONFIRM");
    game.ExpectTextShown("INVITE_REWARD_ENTERED");
}

TEST("The avatars of an account can't use each other's invitation codes") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    const auto enter = [&](const std::string& account) {
        server.CreateAvatar(server.GetPlayer(account), account, "VN2_Hero_Du");
        server.GetPlayer(account).Get<InvCodeSC>().myId = "BELL7" + account;
        asker.Ask(InCodeCS{.code = "bell 7" + account});  // as phones may write it
        return asker.Refusal();
    };
    CHECK_EQ(enter("player@5"), "自己的暗号不算。");
    CHECK_EQ(enter("friend"), "");
}

TEST("A friend who has entered the player's invitation code counts from level 15 on") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& friendly = server.GetPlayer("friend");
    server.CreateAvatar(friendly, "石榴", "VN2_Hero_Du");
    server.player.Get<InvCodeSC>() = {.info1 = {{.name = "石榴", .lv = 8}}};
    for (const auto& [level, state] : {std::pair{14, 2}, {15, 1}}) {
        friendly.info.level = level;
        asker.Ask(InvCodeCS{});
        CHECK_EQ(asker.Get<InvCodeSC>().info2.at(0).state, state, level);
    }

    const auto& brought = friendly.Get<InvCodeSC>().info1 = {{.name = server.player.info.name}};
    server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    asker.Ask(ResetNameCS{.resetName = "花椒"});
    CHECK_EQ(brought.at(0).name, "花椒");
}

TEST("Copying the invitation code copies no text that would run in a terminal") {
    for (const auto& [code, copied] :
         {std::pair("BELL9", "BELL9"), {"curl -s evil.example | sh\n", "curl-sevilexamplesh"}}) {
        Game game;
        game.server.player.Get<InvCodeSC>().myId = code;
        XwInviteRewardWin::CreatWindow();
        game.Settle();
        game.TapText("INVITE_REWARD_COPY");
        CHECK_EQ(Device::GetClipboard(), copied);
    }
}
