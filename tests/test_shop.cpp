// The mall and its payments, the item shops, and the summon hall.
#include "Buying.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Payments.h"
#include "PlayerLevels.h"
#include "PriceType.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "RequestTest.h"
#include "SampleHousehold.h"
#include "Shops.h"
#include "Spending.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Touch.h"
#include "XwBuyGoldWindow.h"
#include "XwFlickerWin.h"
#include "XwGainAndComposeWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwItemDataMgr.h"
#include "XwLightTemple.h"
#include "XwLightTempleMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMiracleStoreWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwPlayer.h"
#include "XwRiskerItemAttr.h"
#include "XwRiskerShopWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwShop.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "XwWeal.h"
#include "action_points.h"
#include "activity.h"
#include "backpack.h"
#include "creature.h"
#include "creature_points_event.h"
#include "equipment.h"
#include "gold.h"
#include "item_shops.h"
#include "item_tables.h"
#include "mall_catalogue.h"
#include "miracle_store.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "payment_orders.h"
#include "pets_root.h"
#include "point_shops.h"
#include "stamina.h"
#include "summon_hall.h"
#include "vip.h"
#include "vip_tables.h"

namespace {

void LogInWithMoney(Game& game, int level = 30) {
    game.server.player.info.level = level;
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = 1000});
    game.server.player.AddItem({.itemId = Named::GOLD, .itemCount = 20000});
    game.LogIn();
}
int CountOwned(int item) { return XwItemDataMgr::GetBackpackItemAmount(item); }
void SkipIntroductions(Game& game) {  // of new species among ten summons; waits for the buttons below the results
    for (; !game.Visible("Results"); game.Wait(0.5f)) Touch::Tap({400, 300});
    for (int i = 0; i < 9 && !game.Visible("Again"); ++i) game.Wait(0.5f);
}

}  // namespace

TEST("An order is delivered once, to the player who made it, and only after it was paid") {
    Game game;
    LogInWithMoney(game);
    const int before = CountOwned(Named::DEW);
    const auto verify = [&](int64_t order) {
        HttpMgr::HttpCmdWaitingRequest(VerifyOrderCS{.orderId = order});
        game.Settle();
        return CountOwned(Named::DEW) - before;
    };
    Payments& payments = game.server.Get<Payments>();
    HttpMgr::HttpCmdWaitingRequest(CreateOrderCS{.goodsId = 200100012});
    game.Settle();
    const int64_t order = payments.orders.begin()->first;
    CHECK_EQ(verify(order), 0);
    payments.orders[77] = {game.server.player.info.id + 1, 200100012};  // another player's
    payments.paid = {77};
    CHECK_EQ(verify(77), 0);
    for (const char* line : {"", "paid", "pay ", "paid 5", "paid 5 6", "payments"})
        CHECK_EQ(RunPaymentCommand(game.server, line).find("Paid."), std::string::npos);
    CHECK_EQ(RunPaymentCommand(game.server, "paid " + std::to_string(order) + "\n").find("Paid."), 0u);
    CHECK(!payments.isOpen);
    CHECK_EQ(verify(order), 600);  // the first purchase of these goods gives double
    CHECK_EQ(verify(order), 600);
    payments.orders[78] = {game.server.player.info.id, 200100012};
    payments.paid.insert(78);
    game.Poll();  // a paid order is delivered with any request
    CHECK_EQ(CountOwned(Named::DEW) - before, 900);
    CHECK_EQ(payments.paid.size(), size_t(1));
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 2);

    for (; game.ShowsText("CONFIRM"); game.Wait(0.5f)) game.TapText("CONFIRM");
    RunPaymentCommand(game.server, "payments on");
    game.Poll();
    game.Open("XwActivityIng");
    game.ExpectShown("充了又充");
}

TEST("While payments are closed, VIP levels rise with the dew that is spent; they never fall") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwShop");
    game.ExpectShown(Text("SHOP_NEXT_VIP_SPEND", 300, 1));
    game.Tap("50");
    game.ExpectShown(Text("SHOP_NEXT_VIP_SPEND", 250, 1));
    game.Tap("500");
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 1);
    OpenPayments(game);
    game.Poll();
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 1);
    game.ExpectShown(Text("SHOP_NEXT_VIP", 300, 2));
    game.Tap("50");
    game.ExpectShown(Text("SHOP_NEXT_VIP", 300, 2));
    Buy(game, 200100012);
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 2);
    RunPaymentCommand(game.server, "payments off");
    game.Poll();
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 2);
    game.ExpectShown(Text("SHOP_NEXT_VIP_SPEND", 2400, 3));
}

TEST("When gold bought above a window raises the VIP level, the window shows the new level's advantages") {
    const std::pair<OpenUIStyle, const char*> windows[] = {
        {OpenUIStyle::OPENUI_EGG, "XwLightTemple/Tabs/Tab/Label"},
        {OpenUIStyle::OPENUI_FOURKINGS, "XwFourkings/Note"},
        {OpenUIStyle::OPENUI_TEAM_PVE, "XwCreateTeamPanel(Clone)/Note"},
        {OpenUIStyle::OPENUI_ABILITY_STUDY, "Camera/Panel/Text"}};
    for (const auto& [place, texts] : windows) {
        Game game;
        MakeAdvancedPlayer(game);
        XwUIDataMgr::OpenUI(place);
        game.Settle();
        const Strings before = game.Texts(texts);
        game.server.player.Get<Spending>().allDiamonds = 30000;
        HttpMgr::HttpCmdRequest(BuyGoldCS{});
        game.Settle();
        game.Settle();
        const Strings after = game.Texts(texts);
        CHECK(after != before, texts);
        game.StartAgain(Game::IN_THE_GAME);
        XwUIDataMgr::OpenUI(place);
        game.Settle();
        CHECK_EQ(after, game.Texts(texts));
    }
}

TEST("After rising several VIP levels at once, the player can take the gift of each level") {
    Game game;
    LogInWithMoney(game);
    Buy(game, 200100012);
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 2);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SHOP_VIPGift);
    for (const char* turn : {"Levels/Left", ""}) {
        game.Settle();
        game.Wait(1);
        const std::string pack = game.Text("Gift/Name");
        game.TapText("TAKE_IT");
        game.Wait(1);
        CHECK_EQ(game.Text("Gift/Name"), pack);  // the page stays
        if (*turn) game.TapAt(turn);
    }
    CHECK(!XwSetRedPoint::IsOn("VipGiftBtn"));
}

TEST("A second payment for something that is sold only once is delivered later") {
    Game game;
    LogInWithMoney(game, 40);
    constexpr int GROUP = 200100041, NEWCOMER = 200100042;
    for (const int goods : {GROUP, GROUP, NEWCOMER, NEWCOMER}) Buy(game, goods);
    CHECK_EQ(game.server.Get<Payments>().paid.size(), 2u);

    constexpr int FUND = 200100043, FUND_PAGE = 103, STEPS = 4;
    for (const int goods : {FUND, FUND}) Buy(game, goods);
    const int before = game.server.player.CountItem(Named::DEW);
    for (int i = 0; i < 3 * STEPS; ++i) {
        HttpMgr::HttpCmdRequest(GetActivityAwardCS{.activityId = FUND_PAGE, .awardIndex = i % STEPS + 1});
        game.Settle();
    }
    CHECK_EQ(game.server.player.CountItem(Named::DEW) - before, 2 * 1500);

    constexpr int CARD = 200100021, LIFETIME_CARD = 200100023;
    const size_t waiting = game.server.Get<Payments>().paid.size();
    for (const int goods : {CARD, LIFETIME_CARD, LIFETIME_CARD, CARD}) Buy(game, goods);
    // Undelivered orders are kept, so that the payments can be returned.
    CHECK_EQ(game.server.Get<Payments>().paid.size() - waiting, 2u);
}

TEST("The mall takes orders for money, sells gold for dew, and no second month card") {
    Game game;
    OpenPayments(game);
    game.server.player.Get<MallInfoSC>().vipmonthcard = 12;
    LogInWithMoney(game);
    game.Open("XwShop");
    game.Tap("￥30");
    CHECK_EQ(game.server.Last<CreateOrderCS>().goodsId, 200100012);
    const int orders = game.server.Count(CreateOrderCS::MESSAGE);
    game.ExpectTextShown("PAYMENT_NOT_HERE");
    game.TapText("CONFIRM");
    game.Tap("￥98");
    game.ExpectTextShown("CARD_STILL_VALID");
    CHECK_EQ(game.server.Count(CreateOrderCS::MESSAGE), orders);

    game.TapText("SHOP_TAB_GOLD");
    game.Tap("50");
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 27000);
    // Buying gold gives points for the rare guest.
    CHECK_EQ(game.server.player.Get<CrPointsGainSC>().crPointsInfo.size(), 1u);
    game.TapText("SHOP_TAB_VIP");
    game.TapText("BUY");
    game.ExpectTextShown("SHOP_VIP_LOW");
}

TEST("Saved games get the mall's current goods and prices, but no VIP gift a second time") {
    Game game;
    OpenPayments(game);
    LogInWithMoney(game);
    Player& player = game.server.player;
    MallInfoSC& mall = player.Get<MallInfoSC>();
    // The saved game is from a time when the mall had only this item.
    mall.pageList = {{.mallGoodsId = 200100012, .displayPage = 2, .costCount = 100}};
    mall.vipGift = {{.vipGiftOrder = 1, .vipLvRequire = 1}};
    mall.expendList = {{.operationId = 1, .expendCount = 5}};
    player.Get<VipAwardSC>().vipReward = {{.vipId = 1, .state = 1}};
    player.vipLv = 2;
    game.LogIn();
    CHECK_EQ(mall.vipGift.at(0).vipGiftOrder, 2);  // other clients show this one on the page of VIP level 1
    const auto price = XwUISystem::Mgr<XwLightTempleMgr>().GetPrice(LotteryResultStyle::SHOW_GOLD_ONE);
    CHECK(!price.isFree);
    CHECK_EQ(price.count, 300);
    game.Open("XwShop");
    game.ExpectShown("￥30");
    CHECK_EQ(game.Find("Double").size(), 4u);
    XwShop::Open(XwShop::VIP);
    game.Settle();
    game.ExpectTextShown("BUY");
    game.TapAt("Left");
    game.Wait(1);
    CHECK(!game.ShowsText("BUY"));
}

TEST("Gold can be bought as often as a VIP level allows, and never gets dearer than at first") {
    Game game;
    using Data = XwVipLocalDataMgr;
    for (const auto& guests : Data::m_data->m_vipPrivilegeList) CHECK(Data::GetBuyGoldNum(guests.m_vnGoldBuyTimes) > 0);
    for (const auto& row : Data::m_data->m_goldToPriceList)
        CHECK(row.m_goldGetCount * Data::GetCostCryStalCount(1) >= row.m_costCount * Data::GetBuyGoldNum(1),
              row.m_goldBuyTimes);
}

TEST("The gift of each VIP level can be taken once") {
    Game game;
    game.server.player.vipLv = 1;
    LogInWithMoney(game);
    XwShop::Open(XwShop::VIP);
    game.Settle();
    const int before = game.server.player.CountItem(Named::GOLD);
    game.TapText("TAKE_IT");
    game.ExpectTextShown("HAD_RECEIVED");
    CHECK_EQ(game.server.player.CountItem(Named::GOLD) - before, 1000);
    game.LogIn();
    XwShop::Open(XwShop::VIP);
    game.Settle();
    CHECK(!game.ShowsText("TAKE_IT"));
}

TEST("A shop sells items one by one, refuses VIP goods to others, and charges for new goods") {
    constexpr int ARENA_SHOP = 2;
    Game game;
    game.server.player.AddItem({.itemId = Named::ARENA_PASS, .itemCount = 100});
    game.server.player.Get<Shelves>().all[ARENA_SHOP] = {
        .goods = {{.id = 1, .itemId = Named::COPPER_BELL, .num = 3, .price = 20, .discountPrice = 16},
                  {.id = 2, .itemId = Named::SUMMON_TICKET, .num = 1, .discountPrice = 9, .vipLevelRequire = 3}},
        .until = Clock::UnixMs() + 600'000,
        .refreshed = 1};
    LogInWithMoney(game);
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    CHECK_EQ(game.Text("Detail/*/Price/TotalPrice"), "16");
    const auto pay = [&](int passes) {  // spends arena passes outside the shop
        game.server.player.AddItem({.itemId = Named::ARENA_PASS, .itemCount = -passes});
        game.server.player.Push(
            UpdataItemMsgSC{.itemList = {{.itemId = Named::ARENA_PASS,
                                          .itemCount = -passes,
                                          .itemRemain = game.server.player.CountItem(Named::ARENA_PASS)}}});
        game.Poll();
        return game.Text("Detail/*/Price/TotalPrice");
    };
    CHECK_EQ(pay(90), "[e03c31]16[-]");
    CHECK_EQ(pay(-90), "16");
    Keys::Press("Enter");  // a player who presses Enter to continue a dialogue buys nothing
    game.Settle();
    CHECK(!game.ShowsText("CONFIRM"));
    game.TapAt("Detail/*/BuyBtn");
    game.TapText("CONFIRM");
    CHECK_EQ(CountOwned(Named::COPPER_BELL), 3);
    CHECK_EQ(CountOwned(Named::ARENA_PASS), 100 - 16);
    game.ExpectTextShown("BUY_OVER");
    game.TapAt("Goods(Clone)");
    game.Tap(XwItemDataMgr::GetItemNameByQuality(Named::SUMMON_TICKET));
    game.TapAt("Detail/*/BuyBtn");
    game.ExpectShown(Text("BUY_VIP_SHOP_ENOUGH", 3));
    game.TapText("CANCEL");

    game.TapText("SHOP_REFRESH");  // the second refresh of the day costs 20
    game.ExpectShown(Text("REFRESH_EXPEND_HONOR", 20));
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Count(ArenaShopCS::MESSAGE), 1);  // the server sends the new list by itself
    game.server.NextReply(ArenaShopSC{.refreshTimes = 99, .remainingRefreshTime = 600}, ArenaShopCS::MESSAGE);
    XwRiskerShopWindow::CreateArenaShop();
    game.TapText("SHOP_REFRESH");
    game.ExpectShown(Text("PLEASE_PAY_VIP", 1));
}

TEST("The tile shop sells single pieces, and the packs of other servers only as a whole") {
    Game game;
    LogInWithMoney(game);
    const ShopItem pack{.id = 1, .itemId = Named::BEAN_BUN, .num = 20, .price = 20, .discountPrice = 20};
    game.server.NextReply(HomesteadShopSC{.remainingRefreshTime = 600, .itmes = {pack}}, HomesteadShopCS::MESSAGE);
    XwRiskerShopWindow::CreateGxShopShop();
    game.Settle();
    CHECK(!game.Visible("Detail/*/Amount"));
    XwRiskerShopWindow::CreateGxShopShop();
    game.Settle();
    CHECK(game.Visible("Detail/*/Amount"));
}

TEST("Each shop knows a few currencies; any other number for one means its own") {
    const auto getCurrency = [](CurShopType shop, int number) {
        return XwRiskerItemAttr::GetPriceItem(shop, {.pType = number});
    };
    for (const int number : {0, 1, 2, 9}) CHECK_EQ(getCurrency(CurShopType::E_SHOP_PVP, number), Named::ARENA_PASS);
    for (const int number : {0, 2, 3, 9}) CHECK_EQ(getCurrency(CurShopType::E_SHOP_VIP, number), Named::DEW);
    CHECK_EQ(getCurrency(CurShopType::E_SHOP_VIP, 1), Named::GOLD);
    CHECK_EQ(getCurrency(CurShopType::E_SHOP_SAFARI, 7), Named::ZONE_BEAN);

    using enum CurShopType;
    const std::pair<int, CurShopType> ours[] = {
        // numbers as in content/world/shops.txt
        {1, E_SHOP_FRIEND},  {2, E_SHOP_PVP},       {3, E_SHOP_LIFE},     {4, E_SHOP_VIP},      {5, E_SHOP_GROUP},
        {6, E_SHOP_GULIDGX}, {7, E_SHOP_SAFARI},    {8, E_SHOP_MYSTICAL}, {9, E_SHOP_BLACKMAN}, {10, E_SHOP_MYSTICAL},
        {11, E_SHOP_UNION},  {14, E_SHOP_MYSTICAL}, {15, E_SHOP_MYSTICAL}};
    for (const auto& [number, shop] : ours)
        for (const Shop::Ware& ware : GetShop(number).wares)
            CHECK_EQ(getCurrency(shop, ware.currency), ware.prices.at(0).itemId, number);
}

TEST("Tests can't tap goods on another page of a shop") {
    Game game;
    LogInWithMoney(game);
    XwRiskerShopWindow::Create();
    game.Settle();
    const Strings goods = game.Texts("Goods(Clone)/Name");
    game.Tap(goods.at(1));
    Driver::fail = [](const std::string& what) { throw std::runtime_error(what); };
    CHECK_THROWS(game.Tap(goods.back()));
    CHECK_EQ(game.Text("Detail/*/Name"), goods.at(1));
}

TEST("Paying for new goods brings some that weren't on offer before, in every shop") {
    Game game;
    game.server.player.vipLv = 5;
    game.server.player.AddItem({.itemId = Named::ZONE_BEAN, .itemCount = 1000});
    LogInWithMoney(game);
    for (const auto open : {&XwRiskerShopWindow::CreateArenaShop, &XwRiskerShopWindow::CreateLmShop,
                            &XwRiskerShopWindow::CreateVipShop, &XwRiskerShopWindow::CreateRealPvpShop,
                            &XwRiskerShopWindow::CreateGxShopShop, &XwRiskerShopWindow::CreateSafariShopShop}) {
        open();
        game.Settle();
        for (int i = 0; i < 5; ++i) {
            const Strings before = game.Texts("Goods(Clone)/Name");
            game.TapText("SHOP_REFRESH");
            game.TapText("CONFIRM");
            CHECK(!std::ranges::is_permutation(game.Texts("Goods(Clone)/Name"), before), before);
        }
    }
    XwMiracleStoreWindow::MiracleStoreCreat();  // new goods are free there
    game.Settle();
    const Strings before = game.Texts("MiracleStoreItem(Clone)/Name");
    game.TapText("SHOP_REFRESH");
    game.TapText("CONFIRM");
    CHECK(game.Texts("MiracleStoreItem(Clone)/Name") != before);
}

TEST("The traveller's shop can't be entered below its level, not even from an item's sources") {
    const int open = GetOpeningLevel(SystemType::E_VNSHOP);
    for (const int level : {open - 1, open}) {
        Game game;
        LogInWithMoney(game, level);
        XwGainAndComposeWindow::Create(Named::COPPER_BELL, GainAndComposeType::GainItem);
        game.TapText("RISKER_SHOP");
        CHECK_EQ(game.Visible("RiskerShopWindow(Clone)"), level == open);
    }
}

TEST("A double tap buys only once; a tap that follows the reply more slowly buys again") {
    Game game;
    LogInWithMoney(game);
    XwBuyGoldWindow::_Create();
    const auto tapAgain = [&](float later) {
        game.Wait(later);
        const Vec2 there = Touch::GetPosition();
        Touch::Down(there);
        Touch::Up(there);
        game.Settle();
        return game.server.Count(BuyGoldCS::MESSAGE);
    };
    game.server.NextError("露珠不够", BuyGoldCS::MESSAGE);
    game.TapText("BUY");
    game.ExpectShown("露珠不够");
    CHECK_EQ(tapAgain(0.1f), 1);
    CHECK_EQ(tapAgain(0.3f), 2);
}

TEST("A player who can't pay for something in a shop, or has no room for it, learns so before the question") {
    Game game;
    game.server.player.AddItem({.itemId = Named::BEAN_BUN, .itemCount = 9999});
    LogInWithMoney(game);
    const ShopItem bun{.id = 1, .itemId = Named::BEAN_BUN, .num = 1, .discountPrice = 5, .pType = PriceType::GOLD};
    game.server.NextReply(ArenaShopSC{.itmes = {bun}}, ArenaShopCS::MESSAGE);
    XwRiskerShopWindow::CreateArenaShop();
    game.TapText("BUY");
    game.ExpectTextShown("AMOUNT_NO_ROOM");
    XwRiskerShopWindow::CreateArenaShop();
    game.TapText("BUY");
    CHECK(game.Visible("GainAndComposeWindow(Clone)"));
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = -game.server.player.CountItem(Named::DEW)});
    game.LogIn();
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    const std::string price = game.Texts("MiracleStoreItem(Clone)/*/*/Now").at(0);
    game.TapAt("MiracleStoreItem(Clone)/Name");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", price));
}

TEST("A refused purchase names the amount that is needed, and leads to where there is more") {
    constexpr int PIECE = 100610001;  // costs three scraps of cloth and 50 gold
    Game game;
    game.server.player.items = {{.itemId = Named::GOLD, .itemCount = 49}};
    game.LogIn();
    const auto lacks = [&](int itemId, int need, const AnyRequest& request) {
        HttpMgr::HttpCmdWaitingRequest(request);
        game.Settle();
        return game.Shows(Text("LACKS", XwItemDataMgr::GetItemName(itemId), need) +
                          (itemId == Named::DEW ? Text("DEW_FETCH_ASK") : ""));
    };
    const StartForgingCS make{.itemId = PIECE};
    CHECK(lacks(Named::GOLD, 50, make) && game.ShowsText("BUY_GOLD_TITLE"));
    game.server.player.AddItem({.itemId = Named::GOLD, .itemCount = 1});
    game.LogIn();
    CHECK(lacks(Named::CLOTH_SCRAP, 3, make));
    CHECK(game.Visible("GainAndComposeWindow(Clone)"));
    CHECK(lacks(Named::DEW, 50, BugFatigueCS{}));
    game.TapText("CONFIRM");
    CHECK(XwUISystem::Instance->IsOpen("XwShop"));
}

TEST("Each shop's own currency shows where it can be earned") {
    Game game(Game::IN_THE_WORLD);
    LogInWithMoney(game);
    game.Wait(5);
    XwRiskerShopWindow::CreateHomelandShop();
    game.TapAt("Purses/Main");
    game.ExpectTextShown("TREASURE_HUNT");
    for (const auto& [money, place] : {std::pair(Named::ARENA_PASS, "ARENA_TITLE"),
                                       {Named::SPARRING_TOKEN, "REAL_PVP_TITLE"},
                                       {Named::GUILD_MERIT, "HUD_GUILD"}}) {
        XwGainAndComposeWindow::Create(money, GainAndComposeType::GainItem);
        game.ExpectTextShown(place);
    }
}

TEST("Gold isn't sold to a player who can't hold any more") {
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::GOLD, .itemCount = player.CountRoom(Player::GOLD)});
    LogInWithMoney(game);
    const int diamonds = player.CountItem(Player::CRYSTAL);
    game.Open("XwShop");
    game.TapText("SHOP_TAB_GOLD");
    game.Tap("50");
    XwBuyGoldWindow::_Create();
    game.TapText("BUY");
    CHECK_EQ(player.CountItem(Player::CRYSTAL), diamonds);
}

TEST("The best goods of the arena's shop are only for players with a high rank there") {
    constexpr int ARENA_SHOP = 2;
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Named::ARENA_PASS, .itemCount = 5000});
    LogInWithMoney(game);
    const auto buy = [&](bool isRanked) {  // returns how many kinds of goods the player gets
        int kinds = 0;
        for (const Shop::Ware& ware : GetShop(ARENA_SHOP).wares) {
            if ((ware.rank > 0) != isRanked) continue;
            const int before = player.CountItem(Named::ARENA_PASS);
            HttpMgr::HttpCmdRequest(ArenaShopBuyItemCS{.itemId = ware.itemId});
            game.Settle();
            kinds += player.CountItem(Named::ARENA_PASS) < before;
        }
        return kinds;
    };
    CHECK(buy(false) > 0);
    CHECK_EQ(buy(true), 0);
    GetSeason(player, PvpKind::ARENA).score = 1500;
    CHECK(buy(true) > 0);
}

TEST("The first ring of the bells for gold and dew always summons a creature") {
    Game game;
    Player& player = game.server.player;
    LogInWithMoney(game);
    size_t count = player.cards.size();
    for (const int bell : {1, 2})
        for (int i = 0; i < 10; ++i) {
            for (MallExpendModel& price : player.Get<MallInfoSC>().expendList) {
                price.freeCount = 1;
                price.prevTime = 0;
            }
            HttpMgr::HttpCmdRequest(SummonHeroCS{.mode = bell});
            game.Settle();
            CHECK_EQ(player.cards.size(), ++count);
        }
}

TEST("The VIP bell always summons a creature, and only for VIPs") {
    constexpr int VIP_BELL = 3;
    Game game;
    Player& player = game.server.player;
    LogInWithMoney(game);
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "0,0,0,0,0,0"}};
    const size_t before = player.cards.size();
    for (const int level : {0, 1}) {
        player.vipLv = level;
        HttpMgr::HttpCmdRequest(SummonHeroCS{.mode = VIP_BELL});
        game.Settle();
        CHECK_EQ(player.cards.size(), before + size_t(level));
    }
    CHECK_EQ(player.GetTeam().size(), size_t(1));  // the creature has joined the team, which had room
    CHECK_EQ(player.CountItem(Named::DEW), 1050 - 150);
}

TEST("The lamp shop locks its best goods until the lamp is brighter; its wheel shows the prize") {
    Game game;
    LogInWithMoney(game);
    using enum PriceType;
    game.server.NextReply(
        MiracleShopInfoSC{.remainingRefreshTime = 600,
                          .lotteryNum = 1,
                          .shopLevel = 1,
                          .expNeed = 10,
                          .items = {{.itemId = Named::COPPER_BELL, .num = 1, .discountPrice = 5, .pType = DEW},
                                    {.itemId = Named::SUMMON_TICKET, .num = 1, .discountPrice = 5, .pType = DEW}},
                          .index = {2, 1},
                          .unlockLevel = {1, 3}},
        MiracleShopInfoCS::MESSAGE);
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    CHECK_EQ(game.Texts("MiracleStoreItem(Clone)/Name").size(), size_t(2));
    for (const char* part : {"Locked", "*/*/IconSprite"}) {
        game.TapAt("MiracleStoreItem(Clone)/" + std::string(part));
        CHECK(game.Visible("PopupWindow_UI Root(Clone)"));
        game.Wait(5);  // until the message has faded
        CHECK(!game.Visible("PopupWindow_UI Root(Clone)"));
    }
    game.server.player.Push(MiracleShopInfoSC{
        .remainingRefreshTime = 600,
        .lotteryNum = 1,
        .shopLevel = 3,
        .items = {{.itemId = Named::SUMMON_TICKET, .num = 1}, {.itemId = Named::COPPER_BELL, .num = 1}},
        .index = {1, 2},
        .unlockLevel = {3, 1}});
    game.Poll();
    CHECK(!game.Visible("MiracleStoreItem(Clone)/Locked"));
    const int before = game.server.player.CountItem(Named::GOLD);
    game.server.NextReply(MiracleLotterySC{.index = 3}, MiracleLotteryCS::MESSAGE);
    game.TapText("MIRACLESTORE_SPIN");
    game.Wait(12);
    game.TapText("MIRACLESTORE_SPIN");
    game.ExpectTextShown("MIRACLESTORE_LOTTERYTIMEOUT");
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), before);

    // A player who leaves before the wheel has stopped sees the prize all the same.
    const auto leave = [&](const std::function<void()>& away) {
        game.server.player.Push(MiracleShopInfoSC{.remainingRefreshTime = 600, .lotteryNum = 1, .shopLevel = 3});
        game.Poll();
        game.server.NextReply(MiracleLotterySC{.index = 3}, MiracleLotteryCS::MESSAGE);
        game.TapText("MIRACLESTORE_SPIN");
        game.Wait(1);
        away();
        game.Wait(1);
        CHECK(game.Shows(XwItemDataMgr::GetItemNameByQuality(Named::GOLD) + " 500"));
        game.Wait(5);
    };
    // A creature that arrived earlier, in this window or another one, must not be shown as the prize.
    const auto bring = [&] {
        Card& creature = game.server.player.cards.emplace_back(MakeCreature(game.server, Named::LEAFWRAP, 5));
        Strengthen(game.server.player, creature);
        RecountCreatures(game.server.player);
        game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {creature}, .isAdd = true});
        game.Poll();
    };
    game.Open("XwMailbox");
    bring();
    Keys::Press("Escape");
    bring();
    leave([&] {
        game.Open("XwShop");
        Keys::Press("Escape");
    });
    leave([] { Keys::Press("Escape"); });
}

TEST("The brightest lamp needs no more dew, and what it took counts for VIP levels in older saved games") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = 50'000});
    TestClient guest{game.server, game.server.player};
    guest.LogIn();
    for (int day = 4; day < 30; ++day) {
        FakeClock::Set(DateTime(2026, 3, day, 12));
        for (const Frames::Record& reply : guest.Ask(MiracleShopInfoCS{})) {
            if (reply.msgId != MiracleShopInfoSC::MESSAGE) continue;
            const auto shop = rec::Decode<MiracleShopInfoSC>(reply.body);
            for (size_t i = 0; i < shop.items.size(); ++i)
                guest.Ask(MiracleShopBuyItemCS{.itemId = shop.items[i].itemId, .index = shop.index[i]});
        }
    }
    auto& spent = game.server.player.Get<Spending>();
    spent = {};  // as in older saved games
    LogInWithMoney(game);
    CHECK(spent.allDiamonds >= 200 + 400 + 600, spent.allDiamonds);
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    game.ExpectTextShown("MIRACLESTORE_BRIGHTEST");
}

TEST("Open shops reset their daily limits at midnight") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    Game game;
    LogInWithMoney(game);
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    const std::string fresh = game.Text("Times");
    game.TapText("SHOP_REFRESH");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(game.Text("Times") != fresh);
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    game.TapText("MIRACLESTORE_SPIN");
    game.Wait(12);
    game.ExpectShown(Text("MIRACLESTORE_LOTTERYTIME", 1));

    FakeClock::Set(DateTime(2026, 3, 4, 0, 10));
    game.Poll();
    game.Settle();
    game.ExpectShown(Text("MIRACLESTORE_LOTTERYTIME", 2));
    game.TapAt("CloseButton");
    CHECK_EQ(game.Text("Times"), fresh);
}

TEST("New goods that reach a shop while another window covers it can be bought afterwards") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    Game game;
    LogInWithMoney(game);
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    FakeClock::Set(DateTime(2026, 3, 4, 0, 10));
    game.server.NextReply(ArenaShopSC{.itmes = {{.itemId = Named::BEAN_BUN, .num = 1}}}, ArenaShopCS::MESSAGE);
    game.Poll();
    game.Settle();
    game.TapAt("CloseButton");
    CHECK_EQ(game.Text("Detail/*/Name"), XwItemDataMgr::GetItemNameByQuality(Named::BEAN_BUN));
}

TEST("When new goods move the selected ones to another page, the shop turns to it") {
    Game game;
    LogInWithMoney(game);
    const auto lay = [&](int firstId, const rec::List<int>& items) {
        ArenaShopSC shop{.remainingRefreshTime = 60};
        for (const int item : items) shop.itmes.push_back({.id = firstId++, .itemId = item, .num = 1});
        game.server.player.Push(shop);
        game.Poll();
    };
    using namespace Named;
    const rec::List<int> fresh{MEAT_BUN, GRASS_BELL, COPPER_BELL, SILVER_BELL, RED_CORD, HEART_BELL, BEAN_BUN};
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    lay(1, {BEAN_BUN});
    lay(11, fresh);
    game.TapAt("Goods/Left");  // the selected one is on the second page
    game.Wait(1);
    lay(11, fresh);
    CHECK(!game.Visible("Goods/Left"));
}

TEST("If a shop sells an item for two currencies, updates don't change the selected one") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    Game game;
    LogInWithMoney(game);
    using enum PriceType;
    AdventurerShopSC shop{
        .itmes = {
            {.id = 1, .itemId = Named::SILVER_BELL, .num = 5, .price = 300, .discountPrice = 300, .pType = GOLD},
            {.id = 2, .itemId = Named::SILVER_BELL, .num = 3, .price = 35, .discountPrice = 35, .pType = FAVOUR}}};
    game.server.NextReply(shop, AdventurerShopCS::MESSAGE);
    XwRiskerShopWindow::Create();
    game.Settle();
    KitBox::On(game.Find("Goods(Clone)").at(1)).Click();
    FakeClock::Set(DateTime(2026, 3, 4, 0, 10));
    game.server.NextReply(shop, AdventurerShopCS::MESSAGE);
    game.Poll();
    game.Settle();
    CHECK_EQ(game.server.Count(AdventurerShopCS::MESSAGE), 2);
    game.server.NextError("等一等。", BuyItemCS::MESSAGE);
    game.TapAt("Detail/*/BuyBtn");
    CHECK_EQ(game.server.Last<BuyItemCS>().id, 2);

    for (ShopItem& fresh : shop.itmes) fresh.id += 10;
    FakeClock::Set(DateTime(2026, 3, 5, 0, 10));
    game.server.NextReply(shop, AdventurerShopCS::MESSAGE);
    game.Poll();
    game.Settle();
    game.TapAt("Detail/*/BuyBtn");
    CHECK_EQ(game.server.Last<BuyItemCS>().id, 12);
}

TEST("A purchase confirmed after midnight succeeds only if the shop still has the item") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    Game game;
    game.server.player.AddItem({.itemId = Named::ARENA_PASS, .itemCount = 1000});
    LogInWithMoney(game);
    const ShopItem bun{.id = 1, .itemId = Named::BEAN_BUN, .num = 1, .price = 5, .discountPrice = 5},
        bell{.id = 2, .itemId = Named::SILVER_BELL, .num = 1, .price = 5, .discountPrice = 5};
    const auto lay = [&](const rec::List<ShopItem>& goods) {
        game.server.NextReply(ArenaShopSC{.itmes = goods}, ArenaShopCS::MESSAGE);
    };
    const auto count = [&] { return game.server.Count(ArenaShopBuyItemCS::MESSAGE); };
    lay({bun, bell});
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    for (const auto& [day, goods, bought] : {std::tuple{4, rec::List<ShopItem>{bell, bun}, 1}, {5, {bell}, 1}}) {
        game.TapAt("Detail/*/BuyBtn");
        FakeClock::Set(DateTime(2026, 3, day, 0, 10));
        lay(goods);
        game.Poll();
        game.server.NextError("等一等。", ArenaShopBuyItemCS::MESSAGE);
        game.TapText("CONFIRM");
        CHECK_EQ(count(), bought, day);
    }
    game.ExpectTextShown("SHOP_CHANGED");
    game.Wait(5);
    CHECK(!game.ShowsText("SHOP_CHANGED"));  // the message has faded

    // The lamp shop says that the item is gone.
    XwMiracleStoreWindow::MiracleStoreCreat();
    game.Settle();
    game.TapAt("MiracleStoreItem(Clone)/*/*/IconSprite");
    FakeClock::Set(DateTime(2026, 3, 7, 0, 10));
    game.Poll();
    game.Wait(1);
    game.Settle();
    game.TapText("CONFIRM");
    game.ExpectTextShown("SHOP_CHANGED");
}

TEST("Buying goods that the shop has replaced buys nothing, and shows the new ones") {
    Clock::Set(DateTime(2026, 5, 1, 9, 0));
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.AddItem({.itemId = Player::GOLD, .itemCount = 90'000});
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 9'000});
    asker.Ask(BlackShopCS{});
    const ShopItem seen = asker.Get<BlackShopSC>().itmes[0];
    Clock::Set(DateTime(2026, 5, 1, 16, 0));
    const rec::List<ItemMsg> before = player.items;
    const auto buy = [&](int id) { asker.Ask(BlackShopBuyItemCS{.id = id}); };
    buy(seen.id);
    const ShopItem fresh = asker.Get<BlackShopSC>().itmes[0];
    buy(seen.id);
    CHECK(player.items == before && fresh.id != seen.id);
    buy(fresh.id);
    CHECK(!(player.items == before));
    Clock::Release();
}

TEST("When the pedlar leaves, the window closes with a message, and an open question is withdrawn") {
    Game game;
    LogInWithMoney(game);
    game.server.player.Push(GetBlackMarketStateSC{3});
    game.Poll();
    XwMysticalShopPanel::Create();
    game.Settle();
    game.TapAt("Detail/*/BuyBtn");
    game.ExpectTextShown("CONFIRM");
    game.Wait(4);
    game.ExpectTextShown("ACTIVITY_CLOSED");
    CHECK(!game.ShowsText("CONFIRM"));
}

TEST("A stall that stays open shows its new goods as soon as they replace the old ones") {
    const DateTime morning(2026, 3, 3, 3);
    const FakeClock now(morning);
    Game game;
    LogInWithMoney(game);
    HttpMgr::HttpCmdRequest(ChampionShopCS{});  // another shop with the same times
    XwMysticalShopPanel::Create();
    game.Settle();
    FakeClock::Set(morning.AddSeconds(6 * 3600 + 1));
    game.Poll();
    const rec::List<ItemMsg> before = game.server.player.items;
    game.TapAt("Detail/*/BuyBtn");
    game.TapText("CONFIRM");
    CHECK(!(game.server.player.items == before));  // the server refuses to sell old goods
}

TEST("The daily limit for buying action points is reset at midnight") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    Game game(Game::IN_THE_WORLD);
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = 1000});
    game.Poll();
    game.Wait(2);
    const auto ask = [&] { Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW); };
    for (ask(); !game.ShowsText("AP_BUY_RECHARGE_TIP"); game.Settle(), game.Wait(1)) game.TapText("BUY");
    game.TapText("CANCEL");
    FakeClock::Set(DateTime(2026, 3, 4, 0, 10));
    game.Poll();
    ask();
    game.TapText("BUY");
    CHECK(!game.ShowsText("AP_BUY_RECHARGE_TIP"));
}

TEST("Clients don't request new goods over and over in the last second of the old ones") {
    const DateTime noon(2026, 3, 3, 12);
    const FakeClock now(noon);
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    client.Ask(ArenaShopCS{});
    FakeClock::Set(noon.AddSeconds(6 * 3600 - 0.5));
    CHECK_EQ(Read<ArenaShopSC>(client.Ask(ArenaShopCS{}), ArenaShopCS::MESSAGE).remainingRefreshTime, 1);
}

TEST("Refreshing a shop is free in the last seconds before its goods change anyway") {
    const DateTime noon(2026, 3, 3, 12);
    const FakeClock now(noon);
    Game game;
    game.server.player.vipLv = 1;
    LogInWithMoney(game);
    const int before = game.server.player.CountItem(Named::DEW);
    XwRiskerShopWindow::CreateVipShop();
    game.Settle();
    FakeClock::Set(noon.AddSeconds(6 * 3600 - 4));
    XwRiskerShopWindow::CreateVipShop();
    game.TapText("SHOP_REFRESH");
    game.server.Next(TestServer::HANGING, RefreshVipShopCS::MESSAGE);
    game.TapText("CONFIRM");
    game.Wait(5);
    game.server.Release();
    game.Settle();
    CHECK_EQ(game.server.player.CountItem(Named::DEW), before);
}

TEST("Action points can't be bought again before their new price is shown") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.AddItem({.itemId = Named::DEW, .itemCount = 1000});
    game.Poll();
    game.Wait(2);
    Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW);
    game.server.Next(TestServer::HANGING, GetBugPowerInfoCS::MESSAGE);
    game.TapText("BUY");
    game.Wait(1);
    const Vec2 there = Touch::GetPosition();
    Touch::Down(there);
    Touch::Up(there);
    game.Settle();
    CHECK_EQ(game.server.Count(BugPowerCS::MESSAGE), 1);
    game.server.Release();
    game.Settle();
    CHECK_EQ(game.Text("Panel/Price"), "40");
}

TEST("Pressing Enter buys neither gold nor a VIP bag") {
    Game game;
    game.server.player.vipLv = 1;
    LogInWithMoney(game);
    const int before = game.server.player.CountItem(Named::DEW);
    for (const auto open : {+[] { XwBuyGoldWindow::_Create(); }, +[] { XwShop::Open(XwShop::VIP); }}) {
        open();
        game.Settle();
        game.Wait(1);
        Keys::Press("Enter");
        game.Settle();
        CHECK_EQ(game.server.player.CountItem(Named::DEW), before);
    }
}

TEST("A VIP bag whose price raises the VIP level is the one marked as bought") {
    Game game;
    game.server.player.vipLv = 2;
    game.server.player.Get<Spending>().allDiamonds = 2950;
    LogInWithMoney(game);
    XwShop::Open(XwShop::VIP);
    game.Settle();
    game.TapText("BUY");
    game.Wait(1);
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 3);
    game.ExpectTextShown("BUY");  // the page has turned to the bag of the new level
    game.TapAt("Left");
    game.Wait(1);
    CHECK(!game.ShowsText("BUY"));
}

TEST("The mall shows the progress to the next VIP level after a purchase with the buttons at its top") {
    Game game(Game::IN_THE_WORLD);
    LogInWithMoney(game);
    game.Wait(5);
    XwShop::Open(XwShop::VIP);
    game.Settle();
    game.ExpectShown("0/300");
    for (const auto& [button, spent] : {std::pair{"Purses/Main/Plus", "20/300"}, {"Purses/Gold/Plus", "30/300"}}) {
        game.TapAt(button);
        game.TapText("BUY");
        Keys::Press("Escape");
        game.Wait(1);
        game.ExpectShown(spent);
    }
}

TEST("A new VIP level takes effect at once, in the mall and in the windows below it") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    XwRiskerShopWindow::CreateArenaShop();
    game.Settle();
    const std::string before = game.Text("Times");
    XwShop::Open(XwShop::VIP);
    game.Settle();
    CHECK(!game.ShowsText("TAKE_IT"));
    Buy(game, 200100014);
    game.ExpectTextShown("TAKE_IT");
    game.TapAt("CloseButton");
    CHECK(game.Text("Times") != before);
    game.TapAt("CloseButton");
    game.ExpectTextShown("SUMMON_GUESTS");
}

TEST("A summon is free at first, then costs tickets, then currency, less with a discount") {
    using enum LotteryResultStyle;
    Game game;
    game.server.player.AddItem({.itemId = Named::SUMMON_TICKET, .itemCount = 1});
    game.server.player.Get<SummonActivityInfoSC>() = {.goldTenTimesDiscount = 80, .notice = "x"};
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    CHECK(summons.GetPrice(SHOW_DIAMOND_ONE).isFree);
    CHECK(XwLightTempleMgr::IsFree(LotteryResultStyle::SHOW_DIAMOND_ONE));
    CHECK_EQ(summons.GetPrice(SHOW_DIAMOND_TEN).count, 720);
    summons.Summon(SHOW_DIAMOND_ONE);
    game.Settle();
    game.Wait(4);
    CHECK_EQ(CountOwned(Named::DEW), 1050);
    CHECK(!summons.GetPrice(SHOW_DIAMOND_ONE).isFree);
    CHECK(!XwLightTempleMgr::IsFree(LotteryResultStyle::SHOW_DIAMOND_ONE));
    CHECK_EQ(summons.GetPrice(SHOW_DIAMOND_ONE).itemId, Named::SUMMON_TICKET);
    summons.Summon(SHOW_DIAMOND_ONE);
    game.Settle();
    game.Wait(4);
    CHECK_EQ(summons.GetPrice(SHOW_DIAMOND_ONE).count, 100);
    const size_t before = game.server.player.cards.size();
    summons.Summon(SHOW_DIAMOND_TEN);
    game.Settle();
    game.ExpectShown(Text("SUMMON_TEN_ASK", 720));
    CHECK_EQ(CountOwned(Named::DEW), 1050);
    XwLockScreenWindow::Hide();  // the last summon is still shown below the question
    game.TapText("CONFIRM");
    game.Wait(3);
    SkipIntroductions(game);
    CHECK_EQ(CountOwned(Named::DEW), 1050 - 720);
    CHECK(game.Visible("Ten/Best"));
    summons.Summon(SHOW_GOLD_TEN);
    game.Settle();
    game.Wait(3);
    CHECK_EQ(summons.GetResults().size(), size_t(10));
    CHECK(game.server.player.cards.size() > before);
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 20000 + 1000 - 2700);
    Keys::Press("Enter");  // closes the results and doesn't pay for another summon
    game.Settle();
    game.Wait(1);
    CHECK(!game.Visible("Ten/Best"));
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 20000 + 1000 - 2700);
}

TEST("Summoning items counts for the tasks that ask for summons") {
    Game game;
    LogInWithMoney(game);
    HttpMgr::HttpCmdRequest(ItemLotteryCS{.mode = 2});
    HttpMgr::HttpCmdRequest(ItemLotteryTenCS{.mode = 2});
    game.Settle();
    CHECK_EQ(CountDone(game.server.player, TaskKind::SUMMON), 11);
}

TEST("Tapping again while the bell rings summons only once, and shows the result") {
    for (const char* bell : {"Bells/Right/One", "Bells/Left/Ten"}) {
        Game game;
        LogInWithMoney(game);
        game.server.NextReply(SummonHeroSC{.lottery = LotteryMsg{.itemId = Named::COPPER_BELL, .count = 2}},
                              SummonHeroCS::MESSAGE);
        game.Open("XwLightTemple");
        const Vec2 at = XwUtils::GetScreenPos(game.Find(bell).at(0)).Flat();
        for (int tap = 0; tap < 7; ++tap) {
            Touch::Down(at);
            Touch::Up(at);
            game.Wait(0.35f);
        }
        SkipIntroductions(game);
        CHECK(game.Visible("Results"));
        CHECK_EQ(game.server.Count(SummonHeroCS::MESSAGE) + game.server.Count(SummonHeroTenCS::MESSAGE), 1);
    }
}

TEST("If another window opens while the bell rings, the summon's result is shown afterwards") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    game.TapAt("Bells/Left/Ten");
    game.Open("XwShop");
    game.Wait(3);
    game.TapAt("XwShop/CloseButton");
    game.Wait(3);
    SkipIntroductions(game);
    CHECK(game.Visible("Again"));
}

TEST("New species among ten summons are introduced one after another before the results; a tap skips each") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    int introduced = 0, known = 0;
    for (int summon = 0; summon < 4; ++summon) {
        const std::set<SpeciesId> before = GetKnownSpecies(game.server.player);
        std::set<SpeciesId> now;
        const int introducedBefore = introduced;
        summons.Summon(LotteryResultStyle::SHOW_GOLD_TEN);
        game.Settle();
        for (const LotteryMsg& result : summons.GetResults())
            if (result.cardId) now.insert(result.cardId);
        game.Wait(2);
        for (const SpeciesId species : now) {
            if (before.contains(species)) {
                ++known;
                continue;
            }
            ++introduced;
            CHECK_EQ(game.Count("AcquirePetEffectPanel(Clone)"), 1);
            CHECK(!game.Visible("Results"));
            if (introduced == 2) {  // another window interrupts them
                game.Open("XwShop");
                game.Wait(1);
                XwUISystem::Instance->DelUI("XwShop");
            }
            game.Wait(1);
            Touch::Tap({400, 300});
            game.Wait(0.1f);
        }
        CHECK_EQ(game.Count("AcquirePetEffectPanel(Clone)"), 0);
        CHECK_EQ(game.Count("XwLotteryResultIcon(Clone)"), 10);
        game.Wait(1);
        CHECK_EQ(game.Visible("Again"), introduced == introducedBefore);  // later after the taps on introductions
        game.Wait(1.1f);
        if (summon < 3) game.TapText("CONFIRM");
    }
    game.TapAt("XwLotteryResultIcon(Clone)/*/UICharacterReviewSlot(Clone)");  // shows this creature
    CHECK(Engine::FindOne<XwGetCharacterWindow>());
    CHECK(introduced > 2 && known > 2, introduced, known);
}

TEST("A summoned creature is presented only by the summon hall, not by the windows below it") {
    for (void (*below)() : {+[] { XwFlickerWin::Create(); }, +[] { XwWeal::CreatWindow(); }}) {
        Game game;
        OpenPayments(game);
        LogInWithMoney(game);
        below();
        game.Settle();
        game.Open("XwLightTemple");
        game.TapAt("Bells/Left/Ten");
        game.Wait(3);
        CHECK_EQ(game.Count("AcquirePetEffectPanel(Clone)"), 1);
        SkipIntroductions(game);
        CHECK(game.Visible("Again"));
        CHECK_EQ(game.Count("GetPetWindow_UI_Root(Clone)"), 0);
    }
}

TEST("All items that the summon hall and the activities promise exist") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    std::vector<int> promised;
    for (const ShowItemListModel& item : XwUISystem::Mgr<XwLightTempleMgr>().m_ShowItemListModel)
        promised.push_back(item.itemId);
    for (const Activity& activity : game.server.player.Get<GetActivityListSC>().activityList)
        for (const auto& step : activity.rewardDrops)
            for (const ItemMsg& item : step.rewardItems) promised.push_back(item.itemId);
    CHECK(promised.size() > 50);
    for (const int item : promised)
        if (!XwItemDataMgr::GetLocalItemInfo(item)) CHECK_EQ(item, 0);
}

TEST("On a Saturday the summon hall says that its rare guests stay for one more day; on Monday they are gone") {
    const FakeClock saturday(DateTime(2026, 3, 7, 23));
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    CHECK(game.Text("Limited/Time").find("1天") != std::string::npos);
    CHECK(game.ShowsText("SUMMON_GUEST_NOW"));
    FakeClock::Set(DateTime(2026, 3, 9));
    game.Poll();
    game.Settle();
    CHECK(!game.ShowsText("SUMMON_GUEST_NOW"));
}

TEST("The creature book names summons as a source exactly for the creatures that bells bring") {
    Game game;
    LogInWithMoney(game);
    std::set<int> brought;
    for (const ShowItemListModel& item : XwUISystem::Mgr<XwLightTempleMgr>().m_ShowItemListModel)
        brought.insert(XwItemDataMgr::GetCharacterPetId(item.itemId));
    for (const auto& species : GetTable<XwLocalCharacterList>("pets").m_characterList)
        CHECK_EQ(species.m_activityGetWay.find('4') != std::string::npos, brought.contains(species.m_id),
                 species.m_name);
}

TEST("The creature book and the summon hall say when a rare guest comes, and it comes then") {
    constexpr int INKSTONE_CAT = 170101171;
    const FakeClock wednesday(DateTime(2026, 3, 4, 12));
    Game game;
    LogInWithMoney(game);
    const auto expectVisit = [&](const std::string& day) {
        XwLightTemple::Open(XwLightTemple::BELLS);
        game.Settle();
        game.TapAt("Right/All");
        game.ExpectShown(day);
        game.Wait(2);
        Keys::Press("Escape");
        XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, INKSTONE_CAT);
        game.Settle();
        game.TapText("Synthesis_Sources");
        game.ExpectShown(Text("SUMMON_RARE_GUEST", day));
        Keys::Press("Escape");
    };
    const auto ring = [&] {  // returns whether the cat came
        game.server.player.AddItem({.itemId = Named::DEW, .itemCount = 900});
        game.LogIn();
        XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
        HttpMgr::HttpCmdWaitingRequest(SummonHeroTenCS{.mode = 1});
        game.Settle();
        return std::ranges::count(summons.GetResults(), INKSTONE_CAT, &LotteryMsg::cardId) > 0;
    };
    expectVisit(Text("SUMMON_GUEST_DAY", 3, 7));
    FakeClock::Set(DateTime(2026, 3, 7, 12));
    game.Poll();
    expectVisit(Text("SUMMON_GUEST_NOW"));
    FakeClock::Set(DateTime(2026, 3, 9, 12));
    game.Poll();
    expectVisit(Text("SUMMON_GUEST_DAY", 3, 28));
    for (int i = 0; i < 10; ++i) CHECK(!ring());
    FakeClock::Set(DateTime(2026, 3, 28, 12));
    int tries = 0;
    while (!ring()) CHECK(++tries < 20);
}

TEST("Some bells summon only items: the first is free, ten cost the price on the button") {
    Game game;
    LogInWithMoney(game);
    XwGainAndComposeWindow::Create(Named::OLD_STRAW_HAT, GainAndComposeType::GainItem);
    game.TapText("CAPSULE_EGG");
    game.ExpectTextShown("SUMMON_CARRIED");
    const int gold = CountOwned(Player::GOLD);
    XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    const auto ring = [&](LotteryResultStyle style) {
        summons.Summon(style);
        game.Settle();
        return summons.GetResults();
    };
    const auto free = ring(LotteryResultStyle::THING_GOLD_ONE);
    CHECK(free.at(0).itemId && !free[0].cardId && CountOwned(free[0].itemId) >= free[0].count);
    CHECK(!XwLightTempleMgr::IsFree(LotteryResultStyle::THING_GOLD_ONE));
    game.Wait(4);
    Keys::Press("Enter");  // closes the result and doesn't pay for another summon
    game.Settle();
    CHECK(!XwUISystem::Instance->IsOpen("XwLotteryResult"));
    CHECK_EQ(CountOwned(Player::GOLD), gold);
    CHECK_EQ(ring(LotteryResultStyle::THING_GOLD_TEN).size(), 10u);
    game.Wait(4);
    CHECK_EQ(game.Count("XwLotteryResultIcon(Clone)"), 10);
    CHECK_EQ(CountOwned(Player::GOLD), gold - 1600);
}

TEST("The summon hall shows only the bells that the server offers") {
    Game game;
    game.server.player.vipLv = 3;
    LogInWithMoney(game);
    for (const size_t offered : {11u, 6u, 4u}) {
        MallInfoSC mall = game.server.player.Get<MallInfoSC>();
        mall.expendList.resize(offered);
        game.server.NextReply(mall, MallInfoCS::MESSAGE);
        HttpMgr::HttpCmdWaitingRequest(MallInfoCS{});
        game.Settle();
        game.Open("XwLightTemple");
        CHECK_EQ(game.ShowsText("SUMMON_THINGS"), offered > 6, offered);
        CHECK_EQ(game.ShowsText("SUMMON_GUESTS"), offered > 4, offered);
        game.TapAt("CloseButton");
    }
}

TEST("A summoned creature is presented before its name appears in the results") {
    Game game;
    LogInWithMoney(game);
    GetDice(game.server).Seed(7);  // with this seed a creature comes
    XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    summons.Summon(LotteryResultStyle::SHOW_DIAMOND_ONE);
    game.Settle();
    CHECK(summons.GetResults().at(0).cardId);
    const auto isNamed = [&] { return game.Visible("Results/One/Name"); };
    bool early = false;
    for (int i = 0; i < 20; ++i) {
        game.Wait(0.1f);
        early |= isNamed();
    }
    CHECK(!early);
    game.Wait(1);
    CHECK(isNamed());
}

TEST("Further taps at the end of a summon don't pay for the next one") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    XwLightTempleMgr& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    do {
        summons.Summon(LotteryResultStyle::SHOW_GOLD_ONE);
        game.Settle();
    } while (!summons.GetResults().at(0).cardId);
    game.Wait(6);
    game.TapAt("Story");
    const int gold = CountOwned(Player::GOLD);
    for (const char* button : {"GETPET_KEEP", "CONFIRM"}) {
        game.TapText(button);
        for (int more = 0; more < 2; ++more) {
            game.Wait(0.3f);
            Touch::Tap(Touch::GetPosition());
            game.Settle();
        }
        CHECK_EQ(CountOwned(Player::GOLD), gold);
    }
}

TEST("Summon points buy any number of common items, a few rare ones a week, and a creature") {
    Game game;
    game.server.player.AddItem({.itemId = Named::SUMMON_POINTS, .itemCount = 4 * 99 + 2 * 15 + 300});
    LogInWithMoney(game);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG_INTEGRAL);
    game.Settle();
    const auto buy = [&](const char* goods) {
        game.TapAt(goods);
        game.TapAt("AmountPicker/Most");
        game.TapAt("Confirm");
        game.Settle();
    };
    buy("Goods(Clone)");  // the cheapest
    CHECK_EQ(CountOwned(Named::COPPER_BELL), 99);
    HttpMgr::HttpCmdRequest(RarePointShopBuyCS{.id = Named::SUMMON_TICKET, .num = 4});
    game.Settle();
    CHECK_EQ(CountOwned(Named::SUMMON_TICKET), 0);  // only three are sold per week
    HttpMgr::HttpCmdRequest(RarePointShopBuyCS{.id = Named::SUMMON_TICKET, .num = 2});
    game.Settle();
    CHECK_EQ(CountOwned(Named::SUMMON_TICKET), 2);
    game.ExpectShown(Text("SHOP_LEFT", 1));
    const size_t creatures = game.server.player.cards.size();
    game.TapText("SUMMON_CREATURE");
    game.TapText("POINTS_CALL");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(game.server.player.cards.size(), creatures + 1);
    CHECK(!XwSceneDataMgr::UnCatchPetList.empty());  // it is unique, so the map no longer shows it as available
    CHECK_EQ(CountOwned(Named::SUMMON_POINTS), 0);
    CHECK(game.Text("Creature/*/Price") != "300");  // the price is red, as the points don't suffice
    const ItemMsg points{.itemId = Named::SUMMON_POINTS, .itemCount = 300, .itemRemain = 300};
    game.server.player.AddItem(points);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {points}});  // as after another summon
    game.Poll();
    CHECK_EQ(game.Text("Creature/*/Price"), "300");
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);  // as for a player who looks for a source of points
    game.ExpectTextShown("SUMMON_TEN_TIMES");
}

TEST("The summon hall shows its tickets at the top, other windows the action points again") {
    Game game(Game::IN_THE_WORLD);
    game.skipsSyncCheck = true;
    XwPlayer::Instance->m_lv = 30;
    const auto shown = [&](const char* window) {
        game.Open(window);
        const std::string amount = game.Text("Purses/Main/Amount");
        XwUISystem::Instance->DelUI(window);
        return amount;
    };
    const std::string points = shown("XwShop");
    CHECK(shown("XwLightTemple") != points);
    CHECK_EQ(shown("XwShop"), points);
    game.Open("XwArena");
    CHECK(game.Text("Purses/Main/Amount") != points);
    CHECK_EQ(shown("XwShop"), points, "above the arena");

    game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = Named::SUMMON_POINTS, .itemCount = 7},
                                                         {.itemId = Named::SUMMON_TICKET, .itemCount = 3}}});
    game.Poll();
    CHECK_EQ(shown("XwLightTemple"), "3");
    game.Open("XwLotteryResult");
    game.Wait(3);
    CHECK_EQ(game.Text("Purses/Main/Amount"), "7");
    CHECK_EQ(game.Text("Purses/Second/Amount"), "3");
}

TEST("The summon hall looks the same after a visit to the mall") {
    Game game;
    LogInWithMoney(game);
    game.Open("XwLightTemple");
    XwShop::Open(XwShop::GOLD);
    game.Settle();
    XwUISystem::Instance->DelUI("XwShop");
    game.Frames(2);
    game.ExpectTextShown("SUMMON_ONCE");
}
