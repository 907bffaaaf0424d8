// The shops of items. Each has a pool of goods and lays out a few of them; a few hours later they are others.
#include "Clock.h"
#include "Days.h"
#include "Drops.h"
#include "Server.h"
#include "Table.h"
#include "Tables.h"
#include "Tasks.h"
#include "beast_trial_catching_zone.h"
#include "item_shops.h"
#include "miracle_store.h"
#include "vip_levels_privileges.h"

namespace {

using enum ProtocolId;
constexpr int HOUR = 3600;

// What a shop takes, and how its goods say so.
enum Money : int { GOLD = 1, DEW = 2, SAFARI = 7, TILES = 15, TICKETS = 100, SCRAPS, TAGS };
int ItemOf(Money money) {
    switch (money) {
        case GOLD: return Player::GOLD;
        case SAFARI: return 101700013;
        case TILES: return 100000018;
        case TICKETS: return 100000008;
        case SCRAPS: return 100000015;
        case TAGS: return 100000012;
        default: return Player::CRYSTAL;
    }
}

struct Ware {
    int item, price;
    Money money;
    int count = 1;
};
struct Store {
    int shown;  // at a time
    std::vector<Ware> pool;
};

constexpr int BELL = 100200001, COPPER = 100200003, SILVER = 100200002, HEART = 100200004, JUICE = 100300001,
              JAR = 100300002, HONEY = 100300003, TEA = 100300011, BUN = 100800001, MEAT = 100800002, RICE = 100800003,
              CHIPS = 100400011, CORD = 100600008, HAT = 100600001, BOOTS = 100600006, SUMMONS = 100210009,
              BOX = 101000003, BAG = 101000004, INCENSE = 101700001, WHISTLE = 101700002;

enum Shops { TRAVELLER, ARENA, SCRAP, GUESTS, SPARRING, TILE, SAFARI_SHOP, PEDLAR, CHAMPION, LAMP };
const Store STORES[] = {
    {12,
     {{BELL, 80, GOLD, 20},
      {COPPER, 200, GOLD, 10},
      {SILVER, 900, GOLD, 5},
      {INCENSE, 600, GOLD, 5},
      {WHISTLE, 1500, GOLD, 2},
      {JUICE, 60, GOLD, 20},
      {JAR, 180, GOLD, 10},
      {TEA, 90, GOLD, 10},
      {BUN, 100, GOLD, 20},
      {MEAT, 400, GOLD, 10},
      {HAT, 1500, GOLD},
      {BAG, 300, GOLD, 3},
      {100430001, 250, GOLD, 2},   // rough stones, rice, what cures, bells for an occasion, books, beans to dig with
      {100850001, 300, GOLD, 5},
      {100850002, 1100, GOLD, 2},
      {100300004, 700, GOLD, 3},
      {100300005, 240, GOLD, 5},
      {100300006, 600, GOLD, 3},
      {100300012, 70, GOLD, 10},
      {100300016, 240, GOLD, 5},
      {100200010, 260, GOLD, 5},
      {100200016, 260, GOLD, 5},
      {100200017, 200, GOLD, 5},
      {100200019, 200, GOLD, 5},
      {100900002, 900, GOLD},
      {100900006, 900, GOLD},
      {110000001, 200, GOLD, 10},
      {110000008, 500, GOLD, 3}}},
    {8,
     {{COPPER, 20, TICKETS, 3},
      {100600007, 220, TICKETS},
      {100600009, 240, TICKETS},
      {SILVER, 60, TICKETS, 2},
      {MEAT, 30, TICKETS, 3},
      {CORD, 300, TICKETS},
      {CHIPS, 40, TICKETS, 5},
      {HONEY, 40, TICKETS, 2},
      {BOOTS, 240, TICKETS},
      {SUMMONS, 200, TICKETS},
      {RICE, 120, TICKETS}}},
    {8,
     {{CHIPS, 20, SCRAPS, 5},
      {100600010, 260, SCRAPS},
      {101200021, 200, SCRAPS},
      {100450001, 60, SCRAPS},
      {SILVER, 45, SCRAPS, 2},
      {RICE, 80, SCRAPS},
      {HONEY, 30, SCRAPS, 2},
      {BOX, 60, SCRAPS},
      {HEART, 400, SCRAPS},
      {SUMMONS, 160, SCRAPS},
      {COPPER, 12, SCRAPS, 3}}},
    {6,
     {{SUMMONS, 80, DEW},
      {HEART, 280, DEW},
      {RICE, 50, DEW, 2},
      {SILVER, 40, DEW, 3},
      {HONEY, 25, DEW, 3},
      {BOX, 45, DEW},
      {CORD, 200, DEW}}},
    {8,
     {{SILVER, 50, TAGS, 2},
      {CORD, 260, TAGS},
      {RICE, 100, TAGS},
      {CHIPS, 30, TAGS, 5},
      {SUMMONS, 180, TAGS},
      {HONEY, 35, TAGS, 2},
      {BOOTS, 220, TAGS},
      {COPPER, 15, TAGS, 3}}},
    {6,
     {{BUN, 20, TILES, 20},
      {MEAT, 60, TILES, 10},
      {BELL, 15, TILES, 20},
      {JUICE, 12, TILES, 20},
      {HAT, 200, TILES},
      {BAG, 50, TILES, 3}}},
    {6,
     {{COPPER, 10, SAFARI, 2},
      {SILVER, 25, SAFARI},
      {MEAT, 20, SAFARI, 2},
      {JAR, 12, SAFARI, 2},
      {CHIPS, 20, SAFARI, 3},
      {HEART, 300, SAFARI}}},
    {9,
     {{BELL, 80, GOLD, 5},
      {JUICE, 60, GOLD, 5},
      {BUN, 100, GOLD, 5},
      {COPPER, 200, GOLD, 3},
      {JAR, 180, GOLD, 3},
      {BOX, 900, GOLD},
      {CHIPS, 1200, GOLD, 5},
      {SUMMONS, 70, DEW},
      {HEART, 240, DEW},
      {CORD, 180, DEW}}},
    {6,
     {{HONEY, 600, GOLD, 3},
      {100430003, 3000, GOLD},
      {100450001, 2000, GOLD, 2},
      {100800004, 60, DEW},
      {JAR, 400, GOLD, 5},
      {TEA, 150, GOLD, 5},
      {SILVER, 35, DEW, 3},
      {RICE, 45, DEW},
      {CORD, 190, DEW}}},
    {9,
     {{BELL, 500, GOLD, 10},
      {MEAT, 30, DEW, 5},
      {CHIPS, 1000, GOLD, 5},
      {SILVER, 38, DEW, 3},
      {JAR, 700, GOLD, 5},
      {SUMMONS, 75, DEW},
      {RICE, 48, DEW, 2},
      {BOX, 850, GOLD},
      {HEART, 260, DEW},
      {CORD, 185, DEW}}},
};

// ---- What lies there for a player

struct Shelf {
    rec::List<ShopItem> goods;
    rec::List<int> money;
    int64_t until = 0, day = 0;  // milliseconds; days
    int refreshed = 0;           // by hand, today
    template <class V>
    void Each(V& v) {
        v(goods, money, until, day, refreshed);
    }
};
struct Shelves {
    std::map<int, Shelf> all;
    static constexpr const char* NAME = "shelves";
    template <class V>
    void Each(V& v) {
        v(all);
    }
};

void LayOut(Session& session, Shelf& shelf, const Store& store) {
    constexpr int HOURS = 6, CHEAPER = 4;  // one of so many costs less today
    std::vector<Ware> wares = store.pool;
    GetDice(session.server).Shuffle(std::span(wares));
    wares.resize(std::min(wares.size(), size_t(store.shown)));
    std::ranges::sort(wares, {}, &Ware::price);
    shelf.goods.clear(), shelf.money.clear();
    for (const Ware& ware : wares) {
        const bool isCheap = GetDice(session.server).Range(0, CHEAPER) == 0;
        shelf.goods.push_back({.id = int(session.server.NewId()),  // who sees the goods of before buys none of these
                               .itemId = ware.item,
                               .num = ware.count,
                               .price = ware.price,
                               .discountPrice = isCheap ? ware.price * 8 / 10 : ware.price,
                               .pType = ware.money < TICKETS ? int(ware.money) : 0});
        shelf.money.push_back(ItemOf(ware.money));
    }
    shelf.until = Clock::UnixMs() + int64_t(HOURS) * HOUR * 1000;
}

template <int SHOP>
Shelf& ShelfOf(Session& session) {
    Shelf& shelf = session.player.Get<Shelves>().all[SHOP];
    const int64_t now = Clock::UnixMs(), today = Days::Today();
    if (std::exchange(shelf.day, today) != today) shelf.refreshed = 0;
    if (now >= shelf.until) LayOut(session, shelf, STORES[SHOP]);
    return shelf;
}

template <int SHOP, class List>
List Describe(Session& session) {
    const Shelf& shelf = ShelfOf<SHOP>(session);
    const int left = int((shelf.until - Clock::UnixMs()) / 1000);
    List list{.itmes = shelf.goods};
    if constexpr (requires { list.refreshTimes; }) list.refreshTimes = shelf.refreshed;
    if constexpr (requires { list.remainingTime; }) list.remainingTime = left;
    if constexpr (requires { list.remainingRefreshTime; }) list.remainingRefreshTime = left;
    return list;
}

// New goods: free once their time is over, else they cost more from time to time.
template <int SHOP>
void Refresh(Session& session) {
    constexpr int SOON = 5000;  // milliseconds
    int64_t& until = session.player.Get<Shelves>().all[SHOP].until;
    const bool isDue = until - Clock::UnixMs() < SOON;
    if (isDue) until = 0;
    Shelf& shelf = ShelfOf<SHOP>(session);
    if (isDue) return session.Reply();
    const auto& prices = GetTable<XwlocalVipdataInfo>("vipPrivilege").m_vipTimeToPriceList;
    const auto price = std::ranges::find(prices, shelf.refreshed + 1, &XwLocalVipTimeToPriceData::m_actionTimes);
    if (price == prices.end()) return session.Error("今天换够了。");
    if (!session.Pay(SHOP == SAFARI_SHOP ? ItemOf(SAFARI) : int(Player::CRYSTAL), price->m_vipShopPrice)) return;
    ++shelf.refreshed;
    LayOut(session, shelf, STORES[SHOP]);
    session.Reply();
}

// Some shops sell piece by piece, the others all that lies there at once.
bool Sell(Session& session, Shelf& shelf, size_t place, std::optional<int> pieces = {}) {
    ShopItem& goods = shelf.goods[place];
    if (goods.num < pieces.value_or(1)) return session.Error("卖光了。"), false;
    const int each = pieces ? 1 : int(goods.num);
    if (!session.Trade({{shelf.money[place], goods.discountPrice}}, {{goods.itemId, each}}, pieces.value_or(1)))
        return false;
    goods.num -= each * pieces.value_or(1);
    return true;
}

// The time of the goods was over while the player still looked at them.
template <class List>
void TellNew(Session& session, int message, const List& list) {
    session.Push(message, list);
    session.Keep();
    session.Error("刚换了新货，再看看。");
}

template <int SHOP>
int s_list;  // the message that tells its goods

template <int SHOP, class List, class Request>
void Buy(Session& session, const Request& request) {
    if (Clock::UnixMs() >= session.player.Get<Shelves>().all[SHOP].until)
        return TellNew(session, s_list<SHOP>, Describe<SHOP, List>(session));
    Shelf& shelf = ShelfOf<SHOP>(session);
    std::optional<int> pieces;
    if constexpr (requires { request.num; }) pieces = request.num ? int(request.num) : 1;
    const auto isIt = [&](const ShopItem& goods) {
        if constexpr (requires { request.id; }) return goods.id == request.id;
        else return goods.itemId == request.itemId;
    };
    const auto goods = std::ranges::find_if(shelf.goods, isIt);
    if (goods == shelf.goods.end()) return session.Error("这个刚收起来。");
    if (!Sell(session, shelf, size_t(goods - shelf.goods.begin()), pieces)) return;
    session.Reply();
    if (SHOP == TRAVELLER) CountTask(session.player, TaskKind::BUY);
}

template <int SHOP, class List, class Request>
void Open(Table& table, int list, int buy, int refresh = 0) {
    s_list<SHOP> = list;
    table.On(list, [](Session& session) { session.Reply(Describe<SHOP, List>(session)); });
    table.On<Request>(buy, &Buy<SHOP, List, Request>);
    if (refresh) table.On(refresh, &Refresh<SHOP>);
}

// ---- The pedlar comes round in the evening

int PedlarStays() {
    constexpr int FROM = 18, UNTIL = 22;
    const int now = int(Days::Now() % Days::LENGTH);
    return now >= FROM * HOUR && now < UNTIL * HOUR ? UNTIL * HOUR - now : 0;
}

// ---- The lamp shop: the more diamonds are spent there, the more it shows; and it has a wheel

struct Lamp {
    int level = 1, exp = 0, turned = 0;
    int64_t day = 0;
    static constexpr const char* NAME = "lampShop";
    template <class V>
    void Each(V& v) {
        v(level, exp, turned, day);
    }
};
constexpr int TURNS = 2, REFRESHES = 3, HIGHEST = 5;
constexpr int LEVEL_OF[] = {1, 1, 1, 1, 1, 2, 2, 3, 4};
int NeedOf(int level) { return 200 * level; }
const ItemMsg WHEEL[] = {{.itemId = BELL, .itemCount = 5},           {.itemId = MEAT, .itemCount = 2},
                         {.itemId = Player::GOLD, .itemCount = 500}, {.itemId = HONEY, .itemCount = 1},
                         {.itemId = SUMMONS, .itemCount = 1},        {.itemId = JUICE, .itemCount = 5},
                         {.itemId = CHIPS, .itemCount = 5},          {.itemId = Player::CRYSTAL, .itemCount = 50}};

Lamp& LampOf(Player& player) {
    Lamp& lamp = player.Get<Lamp>();
    const int64_t today = Days::Today();
    if (std::exchange(lamp.day, today) != today) lamp.turned = 0;
    return lamp;
}
MiracleShopInfoSC LampShopOf(Session& session) {
    const Shelf& shelf = ShelfOf<LAMP>(session);
    const Lamp& lamp = LampOf(session.player);
    MiracleShopInfoSC info{.refreshNum = std::max(0, REFRESHES - shelf.refreshed),
                           .remainingRefreshTime = int((shelf.until - Clock::UnixMs()) / 1000),
                           .lotteryNum = TURNS - lamp.turned,
                           .shopLevel = lamp.level,
                           .exp = lamp.exp,
                           .expNeed = NeedOf(lamp.level),
                           .items = shelf.goods,
                           .needCy = 1};
    for (size_t i = 0; i < shelf.goods.size(); ++i) {
        info.index.push_back(int(i) + 1);
        info.unlockLevel.push_back(LEVEL_OF[std::min(i, std::size(LEVEL_OF) - 1)]);
    }
    return info;
}
void BuyLamp(Session& session, const MiracleShopBuyItemCS& request) {
    if (Clock::UnixMs() >= session.player.Get<Shelves>().all[LAMP].until)
        return TellNew(session, E_GET_MIRACLESTORE_2120, LampShopOf(session));
    Shelf& shelf = ShelfOf<LAMP>(session);
    Lamp& lamp = LampOf(session.player);
    const size_t place = size_t(request.index) - 1;
    if (place >= shelf.goods.size() || shelf.goods[place].itemId != request.itemId)
        return session.Error("这个刚收起来。");
    if (lamp.level < LEVEL_OF[std::min(place, std::size(LEVEL_OF) - 1)]) return session.Error("灯还不够亮，看不清。");
    if (!Sell(session, shelf, place)) return;
    if (shelf.money[place] == Player::CRYSTAL) lamp.exp += shelf.goods[place].discountPrice;
    while (lamp.level < HIGHEST && lamp.exp >= NeedOf(lamp.level)) lamp.exp -= NeedOf(lamp.level++);
    session.Push(E_GET_MIRACLESTORE_2120, LampShopOf(session));
    session.Reply();
}
void ChangeLamp(Session& session) {
    Shelf& shelf = ShelfOf<LAMP>(session);
    if (shelf.refreshed >= REFRESHES) return session.Error("今天换够了。");
    ++shelf.refreshed;
    LayOut(session, shelf, STORES[LAMP]);
    session.Reply();
}
void TurnLamp(Session& session) {
    Lamp& lamp = LampOf(session.player);
    if (lamp.turned >= TURNS) return session.Error("今天转够了。");
    const int place = GetDice(session.server).Range(0, int(std::size(WHEEL)));
    session.Give({WHEEL[place]}, 1);
    session.Reply(MiracleLotterySC{.lotteryNum = TURNS - ++lamp.turned, .index = place + 1});
}

}  // namespace

SERVER_ROWS(stores) {
    Open<TRAVELLER, AdventurerShopSC, BuyItemCS>(table, E_RISKER_SHOP_MSG_1121, E_BUY_RISKER_ITEM_MSG_1122,
                                                 E_UPDATE_ADVENTURE_SHOPPING_LIST_ITEM_1123);
    Open<ARENA, ArenaShopSC, ArenaShopBuyItemCS>(table, E_GET_HONOR_SHOP_MSG_1608, E_BUY_ITEM_MSG_1610,
                                                 E_REFRESH_SHOP_MSG_1609);
    Open<SCRAP, ZodiacShopSC, ZodiacShopBuyItemCS>(table, E_GET_TWELVESTARTSHOP_1271, E_BUY_STARTITEM_MSG_1273,
                                                   E_REFRESH_MSG_1272);
    Open<GUESTS, VipShopSC, VipShopBuyCS>(table, E_VIP_SHOP_MSG_1231, E_BUY_VIP_ITEM_1232, E_UPDATE_VIP_SHOP_1233);
    Open<SPARRING, PvpShopSC, PvpShopBuyItemCS>(table, E_GET_REAL_PVP_SHOP_1612, E_BUY_ITEM_MSG_1614,
                                                E_REFRESH_SHOP_MSG_1613);
    Open<TILE, HomesteadShopSC, HomesteadShopBuyItemCS>(table, E_GULID_WAR_SHOP_1615, E_GULID_WAR_SHOP_1617,
                                                        E_GULID_WAR_SHOP_1616);
    Open<SAFARI_SHOP, HuntingShopSC, HuntingShopBuyCS>(table, E_SAFARI_GET_SHOP_INFO_251206, E_SAFARI_BUY_INFO_251207,
                                                       E_SAFARI_UPDATE_INFO_251208);
    Open<PEDLAR, BlackShopSC, BlackShopBuyItemCS>(table, E_MYSTICAL_SHOP_ITEMS_MSG_1222, E_MYSTICAL_SHOP_BUY_MSG_1223);
    Open<CHAMPION, ChampionShopSC, ChampionShopBuyItemCS>(table, E_CHAMPION_BLACK_GET_INFO_1225,
                                                          E_CHAMPION_BLACK_BUY_ITEM_1226);
    table.OnEnter([](Session& session) {
        GetBlackMarketStateSC& pedlar = session.player.Get<GetBlackMarketStateSC>();
        constexpr int KNOWS_THE_VALLEY = 12;
        if (!pedlar.remaining && session.player.info.level >= KNOWS_THE_VALLEY) pedlar.remaining = PedlarStays();
        if (pedlar.remaining) session.Push(E_MYSTICAL_SHOP_OPEN_MSG_1221, pedlar);
        pedlar.remaining = 0;
    });

    table.On(E_GET_MIRACLESTORE_2120, [](Session& session) { session.Reply(LampShopOf(session)); });
    table.On<MiracleShopBuyItemCS>(E_BUY_ITEM_MSG_2122, &BuyLamp);
    table.On(E_MIRACLESTORE_REFRESH_2123, &ChangeLamp);
    table.On(E_GET_MIRACLESTORE_LOTTERYTIME_2124, &TurnLamp);
    table.On(E_GET_MIRACLESTORE_LOTTERY_2121, [](Session& session) {
        MiracleLotteryItemSC wheel{.lotteryNum = TURNS - LampOf(session.player).turned};
        for (const ItemMsg& item : WHEEL)
            wheel.miracleLotteryItem.push_back(
                {.itemId = item.itemId, .itemNum = item.itemCount, .index = int(wheel.miracleLotteryItem.size()) + 1});
        session.Reply(wheel);
    });
}
