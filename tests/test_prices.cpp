// Prices in all shops: players pay what the list shows. They see a higher price before they pay it.
#include "ActivityType.h"
#include "Drops.h"
#include "Game.h"
#include "HttpMgr.h"
#include "OpenUIStyle.h"
#include "Pvp.h"
#include "Shops.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "World.h"
#include "XwRiskerShopWindow.h"
#include "XwUIDataMgr.h"
#include "activity.h"
#include "catching_zone.h"
#include "game_session.h"
#include "guild_shop.h"
#include "miracle_store.h"
#include "named_currencies.h"
#include "named_items.h"
#include "point_shops.h"
#include "scene_root.h"
#include "treasure_hunt.h"

namespace {

// Changes all prices in a shop, as a new rule in GetPrice would.
void ChangePrices(int shop, int change) {
    for (const Shop::Ware& ware : GetShop(shop).wares)
        for (const ItemMsg& price : ware.prices) const_cast<ItemMsg&>(price).itemCount += change;
}

struct Offer {
    AnyRequest request;       // that buys it
    std::vector<int> prices;  // as the list shows them, in order of size
};

// Returns the offers in a list. Two pieces are bought at once if possible.
template <class List, class Request>
std::vector<Offer> ReadList(const std::string& body) {
    const auto list = rec::Decode<List>(body);
    rec::List<ShopItem> goods;
    if constexpr (requires { list.itmes; }) goods = list.itmes;
    else goods = list.items;
    std::vector<Offer> offers;
    for (const ShopItem& one : goods) {
        Request request;
        int pieces = 1;
        if constexpr (requires { request.id; }) request.id = one.id;
        else request.itemId = one.itemId;
        if constexpr (requires { request.num; }) request.num = pieces = std::min(2, int(one.num));
        if constexpr (requires { request.index; }) request.index = int(offers.size()) + 1;
        offers.push_back({request, {one.discountPrice * pieces}});
    }
    return offers;
}
std::vector<Offer> ReadBarter(const std::string& body) {
    const auto list = rec::Decode<GetActivityListSC>(body);
    const auto barter = FindRow(list.activityList, &Activity::activityType, int(ActivityType::E_BARTER));
    std::vector<Offer> offers;
    for (const std::string& cost : barter->requireStr) {
        const int index = int(offers.size()) + 1;
        Offer& offer = offers.emplace_back(GetActivityAwardCS{.activityId = barter->activityId, .awardIndex = index});
        for (size_t at = 0; (at = cost.find('_', at)) != cost.npos;)
            offer.prices.push_back(std::atoi(cost.c_str() + ++at));
        std::ranges::sort(offer.prices);
    }
    return offers;
}

const struct {
    const char* name;
    int shop;
    AnyRequest look;
    std::vector<Offer> (*read)(const std::string& body);
    int list = 0;  // id of the message with the list; 0 if it is the reply to `look`
} SHOPS[] = {
    {"traveller", 1, AdventurerShopCS{}, &ReadList<AdventurerShopSC, BuyItemCS>},
    {"arena", 2, ArenaShopCS{}, &ReadList<ArenaShopSC, ArenaShopBuyItemCS>},
    {"scrap", 3, ZodiacShopCS{}, &ReadList<ZodiacShopSC, ZodiacShopBuyItemCS>},
    {"VIP", 4, VipShopCS{}, &ReadList<VipShopSC, VipShopBuyCS>},
    {"sparring", 5, PvpShopCS{}, &ReadList<PvpShopSC, PvpShopBuyItemCS>},
    {"home land", 6, HomesteadShopCS{}, &ReadList<HomesteadShopSC, HomesteadShopBuyItemCS>},
    {"catching zone", 7, HuntingShopCS{}, &ReadList<HuntingShopSC, HuntingShopBuyCS>},
    {"pedlar", 8, BlackShopCS{}, &ReadList<BlackShopSC, BlackShopBuyItemCS>},
    {"champion", 9, ChampionShopCS{}, &ReadList<ChampionShopSC, ChampionShopBuyItemCS>},
    {"lamp", 10, MiracleShopInfoCS{}, &ReadList<MiracleShopInfoSC, MiracleShopBuyItemCS>},
    {"guild", 11, AllianceShopCS{}, &ReadList<AllianceShopSC, AllianceShopBuyItemCS>},
    {"barter", 13, GetPlayerDataCS{}, &ReadBarter, GetActivityListSC::MESSAGE},
    {"summon points", 14, PointShopCS{}, &ReadList<VipShopSC, PointShopBuyCS>},
    {"rare items for summon points", 15, RarePointShopCS{}, &ReadList<VipShopSC, RarePointShopBuyCS>},
};

void GiveMoneyFor(Player& player, int shop, int amount = 50'000) {
    for (const Shop::Ware& ware : GetShop(shop).wares)
        for (const ItemMsg& price : ware.prices)
            if (const int more = amount - player.CountItem(price.itemId); more > 0)
                player.AddItem({.itemId = price.itemId, .itemCount = more});
}

}  // namespace

TEST("In every shop, players pay the price in the list, a lower one at once, and a higher one after seeing it") {
    TestServer server;
    Player& player = server.player;
    player.vipLv = 5;
    GetSeason(player, PvpKind::ARENA).score = 5000;
    TestClient client{server, player};
    client.LogIn();
    for (const auto& shop : SHOPS) {
        GiveMoneyFor(player, shop.shop);
        std::vector<Offer> offers;
        const auto ask = [&](const AnyRequest& request) {  // returns what the player has paid
            const rec::List<ItemMsg> before = player.items;
            for (const Frames::Record& reply : client.Ask(request))
                if (reply.msgId == (shop.list ? shop.list : shop.look.msgId)) offers = shop.read(reply.body);
            std::vector<int> paid;
            for (const ItemMsg& item : before)
                if (const int less = item.itemCount - player.CountItem(item.itemId); !item.id && less > 0)
                    paid.push_back(less);
            std::ranges::sort(paid);
            return paid;
        };
        ask(shop.look);
        const std::vector<Offer> before = offers;
        CHECK_EQ(ask(before.at(0).request), before[0].prices, shop.name);

        ChangePrices(shop.shop, 7);
        CHECK(ask(before.at(1).request).empty(), shop.name);
        CHECK(offers.at(1).prices > before[1].prices, shop.name);  // the refusal brings the new list
        CHECK_EQ(ask(offers[1].request), offers[1].prices, shop.name);

        ChangePrices(shop.shop, -7);
        CHECK_EQ(ask(offers.at(2).request), before.at(2).prices, shop.name);
    }
}

TEST("In every tab of the shop, players pay the total that is shown for two pieces") {
    Game game(Game::IN_THE_WORLD);
    Player& player = game.server.player;
    player.info.level = 60;
    player.vipLv = 5;
    for (int shop = 1; shop <= XwRiskerShopWindow::PAGES; ++shop)
        GiveMoneyFor(player, shop, 5000);  // the game shortens longer numbers
    game.LogIn();
    game.Wait(5);
    for (const auto open :
         {&XwRiskerShopWindow::Create, &XwRiskerShopWindow::CreateArenaShop, &XwRiskerShopWindow::CreateLmShop,
          &XwRiskerShopWindow::CreateVipShop, &XwRiskerShopWindow::CreateRealPvpShop,
          &XwRiskerShopWindow::CreateHomelandShop, &XwRiskerShopWindow::CreateSafariShopShop}) {
        open();
        game.Settle();
        const std::string name = game.Text("Detail/*/ShopName");
        const auto getTotal = [&] { return std::atoi(game.Text("Detail/*/Price/TotalPrice").c_str()); };
        const int single = getTotal();
        const bool isSingle = !game.Visible("Detail/*/Amount");
        if (!isSingle) game.TapAt("Detail/*/Amount/Plus");
        CHECK_EQ(getTotal(), isSingle ? single : 2 * single, name);
        const int total = getTotal();
        int paid = 0;
        const rec::List<ItemMsg> before = player.items;
        game.TapAt("Detail/*/BuyBtn");
        if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");
        for (const ItemMsg& item : before) {
            const int left = player.CountItem(item.itemId);
            if (item.id || left >= item.itemCount) continue;
            paid += item.itemCount - left;
            CHECK(std::ranges::count(game.Texts("Purses/*/Amount"), std::to_string(left)), name, left);
        }
        CHECK_EQ(paid, total, name);
    }
}

TEST("A higher price isn't charged while the list that shows it is on its way, or after it was lost") {
    constexpr int POINTS_SHOP = 14;
    for (const auto fault : {TestServer::HANGING, TestServer::VANISHED}) {
        Game game;
        Player& player = game.server.player;
        GiveMoneyFor(player, POINTS_SHOP);
        game.LogIn();
        const auto look = [&] {
            HttpMgr::HttpCmdRequest(PointShopCS{});
            game.Settle();
        };
        const auto buy = [&] {  // returns the price
            const int before = player.CountItem(Named::SUMMON_POINTS);
            HttpMgr::HttpCmdRequest(PointShopBuyCS{.id = Named::COPPER_BELL});
            game.Settle();
            return before - player.CountItem(Named::SUMMON_POINTS);
        };
        look();
        const int price = buy();
        ChangePrices(POINTS_SHOP, 1);
        game.server.Next(fault, PointShopCS::MESSAGE);
        look();
        CHECK_EQ(buy(), 0);  // the refusal brings the list again
        CHECK_EQ(buy(), price + 1);
        game.server.Release();
        game.Settle();
    }
}

TEST("A price that rises while the player chooses how many to buy isn't charged, but a lower one is") {
    Game game;
    game.server.player.info.level = 30;
    game.server.player.AddItem({.itemId = Named::SUMMON_POINTS, .itemCount = 100});
    game.LogIn();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG_INTEGRAL);
    game.Settle();
    for (const int change : {-1, 1}) {
        game.TapAt("Goods(Clone)");
        ChangePrices(14, change);
        HttpMgr::HttpCmdRequest(PointShopCS{});
        game.Settle();
        game.TapAt("Confirm");
        CHECK_EQ(game.server.Count(PointShopBuyCS::MESSAGE), 1, change);
    }
    game.ExpectTextShown("SHOP_CHANGED");
}

TEST("The trader at a treasure's place keeps to the prices that he named") {
    constexpr int TRADER_SHOP = 12;
    TestServer server;
    bool isFound = false;
    for (int attempt = 0; attempt < 100 && !isFound; ++attempt) {
        const std::string name = "digger" + std::to_string(attempt);
        Player& player = server.GetPlayer(name);
        server.CreateAvatar(player, name, "VN2_Hero_Mai");
        player.info.level = 60;
        EndStory(player);
        GiveMoneyFor(player, TRADER_SHOP);
        player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 1});
        TestClient client{server, player};
        client.LogIn();
        const int point = Read<UseTreasureInfoSC>(client.Ask(UseTreasureInfoCS{.itemId = Named::TREASURE_BEAN}),
                                                  UseTreasureInfoCS::MESSAGE)
                              .treasurePointPosId;
        player.Get<World>().area = FindRow(GetTable<XwLocalSceneInfo>("scene").m_treasureCntx->m_areaInfoList,
                                           &XwLocalTreasureCntx::AreaInfo::m_pointId, point)
                                       ->m_mapId;
        const auto goods = Read<TreasureEventSC>(client.Ask(TreasureEventCS{}), TreasureEventSC::MESSAGE).items;
        if (goods.empty()) continue;  // something else was there
        isFound = true;
        const int gold = player.CountItem(Named::GOLD);
        ChangePrices(TRADER_SHOP, 50);
        client.Ask(TreasureShopCS{.itemId = goods[0].itemId, .itemNum = 2});
        CHECK_EQ(gold - player.CountItem(Named::GOLD), 2 * goods[0].discountPrice);
    }
    CHECK(isFound);
}
