// Item shops. Each offers a few goods from its pool, and replaces them every six hours.
#include "Clock.h"
#include "Days.h"
#include "Drops.h"
#include "PlayerLevels.h"
#include "PriceType.h"
#include "Privileges.h"
#include "Pvp.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Server.h"
#include "Shops.h"
#include "Spending.h"
#include "Tables.h"
#include "Tasks.h"
#include "catching_zone.h"
#include "miracle_store.h"
#include "named_currencies.h"
#include "vip_tables.h"

namespace {

constexpr int HOUR = 3600;

// Numbers as in content/world/shops.txt.
enum Shops { TRAVELLER = 1, HONOUR, SCRAP, GUESTS, SPARRING, TILE, SAFARI, PEDLAR, CHAMPION, LAMP, WHEEL = 21 };

// ---- The goods that a player is offered

constexpr int64_t GOODS_LIFETIME = 6 * HOUR * 1000;  // milliseconds
bool IsOver(const Shelf& shelf) {
    const int64_t left = shelf.until - Clock::UnixMs();
    return left <= 0 || left > GOODS_LIFETIME;  // more is left only if the clock was set back
}
// Rounds up, so that clients never request new goods too early and get the old ones again.
int GetSecondsLeft(const Shelf& shelf) { return int((shelf.until - Clock::UnixMs() + 999) / 1000); }
constexpr int REGULAR = 100, REDUCED = 80;  // percent of the regular price
// The ware behind some goods on a shelf. Empty if this version of the game no longer has it.
std::optional<Shop::Ware> FindWare(int shop, const ShopItem& goods) {
    const auto& wares = GetShop(shop).wares;
    const auto ware = std::ranges::find_if(wares, [&](const Shop::Ware& one) {  // some are sold for two currencies
        return one.itemId == goods.itemId && one.currency == goods.pType;
    });
    if (ware == wares.end()) return {};
    Shop::Ware found = *ware;
    if (goods.discountPrice < goods.price) found.percent = REDUCED;
    return found;
}
void ReplaceGoods(Session& session, Shelf& shelf, int shop) {
    constexpr int DISCOUNT_ODDS = 4;  // one item in four is cheaper
    std::vector<Shop::Ware> wares = GetShop(shop).wares;
    GetDice(session.server).Shuffle(std::span(wares));
    std::ranges::stable_partition(wares, [&](const Shop::Ware& ware) {  // new goods first: the player may have paid
        return !std::ranges::count(shelf.goods, ware.itemId, &ShopItem::itemId);
    });
    wares.resize(std::min(wares.size(), size_t(GetShop(shop).shown)));
    // Goods for favour come last: when clients offer bells for lured creatures, they take the first entry of each item,
    // and expect it to cost gold.
    std::ranges::sort(wares, {}, [](const Shop::Ware& ware) {
        return std::pair(ware.currency == PriceType::FAVOUR, ware.prices.at(0).itemCount);
    });
    shelf.goods.clear();
    for (const Shop::Ware& ware : wares) {
        const bool isCheap = GetDice(session.server).Range(0, DISCOUNT_ODDS) == 0;
        shelf.goods.push_back({.id = int(session.server.NewId()),  // new, so that clients with an old list can't buy it
                               .itemId = ware.itemId,
                               .num = ware.count,
                               .price = REGULAR,
                               .discountPrice = isCheap ? REDUCED : REGULAR,
                               .pType = ware.currency,
                               .vipLevelRequire = shop == GUESTS});
    }
    shelf.until = Clock::UnixMs() + GOODS_LIFETIME;
}

template <int SHOP>
Shelf& AdvanceShelf(Session& session) {
    Shelf& shelf = session.player.Get<Shelves>().all[SHOP];
    if (IsOver(shelf)) ReplaceGoods(session, shelf, SHOP);
    std::erase_if(shelf.goods, [&](const ShopItem& goods) { return !FindWare(SHOP, goods); });
    return shelf;
}

rec::List<ShopItem> ShowGoods(Session& session, int shop, const Shelf& shelf) {
    rec::List<ShopItem> list;
    for (const ShopItem& goods : shelf.goods) {
        ShopItem& shown = list.emplace_back(ShowWare(session, FindWare(shop, goods).value()));
        shown.id = goods.id;
        shown.num = goods.num;
        shown.vipLevelRequire = goods.vipLevelRequire;
        if (shop == TILE) {  // players buy single pieces
            shown.num = std::min(1, int(goods.num));
            shown.isUnlimitedPurchase = true;  // other clients then let them choose an amount
            shown.gashaponScoreLimit = goods.num;
        }
    }
    return list;
}

template <int SHOP, class List>
List Describe(Session& session) {
    const Shelf& shelf = AdvanceShelf<SHOP>(session);
    const int left = GetSecondsLeft(shelf);
    List list{.itmes = ShowGoods(session, SHOP, shelf)};
    if constexpr (requires { list.refreshTimes; }) list.refreshTimes = shelf.refreshed;
    if constexpr (requires { list.remainingTime; }) list.remainingTime = left;
    if constexpr (requires { list.remainingRefreshTime; }) list.remainingRefreshTime = left;
    return list;
}

// How often a day players can pay for new goods (depends on the VIP level), and what the next time costs.
struct Renewal {
    int32_t XwLocalVipPrivilegeData::*limit;  // null: no limit
    int32_t XwLocalVipTimeToPriceData::*price;
};
Renewal GetRenewal(int shop) {
    using Limit = XwLocalVipPrivilegeData;
    using Price = XwLocalVipTimeToPriceData;
    switch (shop) {
        case HONOUR: return {&Limit::m_arenaShopRefrsshTimes, &Price::m_arenaShopPrice};
        case SCRAP: return {&Limit::m_zodiacShopRefreshTimes, &Price::m_zodiacShopPrice};
        case GUESTS: return {&Limit::m_vipShopTimes, &Price::m_vipShopPrice};
        case SPARRING: return {&Limit::m_allianceShopRefreshTimes, &Price::m_zodiacShopPrice};
        case TILE: return {&Limit::m_homeLandShopTime, &Price::m_homeLandResetPrice};
        case SAFARI: return {nullptr, &Price::m_huntShopPrice};
        default: return {&Limit::m_riskerShopRefreshTimes, &Price::m_riskerShopPrice};
    }
}

template <int SHOP, class List>
void SendList(Session& session) {
    session.Push(Describe<SHOP, List>(session));
}

// Replaces the goods. This is free once their time is over; before that, the price rises each time.
template <int SHOP, class List>
void Refresh(Session& session) {
    constexpr int CLOCK_TOLERANCE = 5000;  // tolerance for the client's clock, milliseconds
    int64_t& until = session.player.Get<Shelves>().all[SHOP].until;
    const bool isDue = until - Clock::UnixMs() < CLOCK_TOLERANCE;
    if (isDue) until = 0;
    Shelf& shelf = AdvanceShelf<SHOP>(session);
    if (!isDue) {
        const Renewal renewal = GetRenewal(SHOP);
        if (renewal.limit && shelf.refreshed >= GetPrivileges(session.player).*renewal.limit)
            return session.Error("今天换够了。");
        const int price = GetPrices(shelf.refreshed + 1).*renewal.price;
        if (!session.Pay(SHOP == SAFARI ? int(Named::ZONE_BEAN) : int(Player::CRYSTAL), price)) return;
        ++shelf.refreshed;
        ReplaceGoods(session, shelf, SHOP);
    }
    session.Reply();  // first, since clients may remove the old goods when it arrives
    SendList<SHOP, List>(session);
}

// Sells some pieces of an item; without `pieces`, all that is left of it at once.
bool SellGoods(Session& session, const Shop::Ware& ware, ShopItem& goods, void (*sendList)(Session&),
               std::optional<int> pieces = {}) {
    if (goods.num < pieces.value_or(1)) {
        session.Error(goods.num > 0 ? "只剩" + std::to_string(goods.num) + "个了。" : "卖光了。");
        return false;
    }
    if (session.player.vipLv < goods.vipLevelRequire) {
        session.Error("先做熟客，再拿这个。");
        return false;
    }
    if (GetRank(session.server, PvpKind::ARENA, GetSeason(session.player, PvpKind::ARENA)) < ware.rank) {
        session.Error("擂台上再站高些，它才卖。");
        return false;
    }
    const int each = pieces ? 1 : int(goods.num);
    if (!Sell(session, ware, {{goods.itemId, each}}, pieces.value_or(1), sendList)) return false;
    goods.num -= each * pieces.value_or(1);
    return true;
}

template <int SHOP, class List, class Request>
void Buy(Session& session, const Request& request) {
    if (IsOver(session.player.Get<Shelves>().all[SHOP])) return RefuseOutdated(session, &SendList<SHOP, List>);
    Shelf& shelf = AdvanceShelf<SHOP>(session);
    std::optional<int> pieces;
    if constexpr (requires { request.num; }) pieces = request.num ? int(request.num) : 1;
    const auto isRequested = [&](const ShopItem& goods) {
        if constexpr (requires { request.id; }) return goods.id == request.id;
        else return goods.itemId == request.itemId;
    };
    const auto goods = std::ranges::find_if(shelf.goods, isRequested);
    if (goods == shelf.goods.end()) return session.Error("这个刚收起来。");
    if (!SellGoods(session, FindWare(SHOP, *goods).value(), *goods, &SendList<SHOP, List>, pieces)) return;
    session.Reply();
    // Other clients remove all goods of the first two shops after a purchase. Of the third, no client counts the stock.
    if (SHOP == PEDLAR || SHOP == CHAMPION || SHOP == TILE) SendList<SHOP, List>(session);
    if (SHOP == TRAVELLER) CountTask(session.player, TaskKind::BUY);
}

template <int SHOP, class GetList, class List, class BuyItem, class RefreshList = void>
void Open(Router& router) {
    router.On<GetList>(&SendList<SHOP, List>);
    router.On(&Buy<SHOP, List, BuyItem>);
    if constexpr (!std::is_void_v<RefreshList>) router.On<RefreshList>(&Refresh<SHOP, List>);
    // Clients request new goods when the time of the old ones is over. Lists without that time are sent instead.
    constexpr bool HAS_TIME = requires(List l) { l.remainingTime; } || requires(List l) { l.remainingRefreshTime; };
    if (!HAS_TIME)
        router.AfterRequest([](Session& session) {
            const auto& shelves = session.player.Get<Shelves>().all;
            if (const auto shelf = shelves.find(SHOP); shelf != shelves.end() && IsOver(shelf->second))
                SendList<SHOP, List>(session);
        });
}

// ---- The pedlar, who comes every evening

int GetPedlarSecondsLeft() {
    constexpr int FROM = 18, UNTIL = 22;
    const int now = int(Days::Now() % Days::LENGTH);
    return now >= FROM * HOUR && now < UNTIL * HOUR ? UNTIL * HOUR - now : 0;
}

// ---- The lamp shop: the more dew players spend there, the more goods they can buy. It also has a lucky wheel.

struct Lamp {
    int level = 1, exp = 0, spins = 0;  // spins: of the wheel, today
    SAVED("lampShop", level, exp, spins)
};
constexpr int SPINS_PER_DAY = 2, REFRESHES = 3;
constexpr int UNLOCK_LEVELS[] = {1, 1, 1, 1, 1, 2, 2, 3, 4};
constexpr int MAX_LAMP_LEVEL = 4;  // unlocks the last item; older saves may have reached 5
int GetExpNeeded(int level) { return 200 * level; }

Lamp& LampOf(Player& player) { return player.Get<Lamp>(); }
MiracleShopInfoSC LampShopOf(Session& session) {
    const Shelf& shelf = AdvanceShelf<LAMP>(session);
    const Lamp& lamp = LampOf(session.player);
    const bool isBrightest = lamp.level >= MAX_LAMP_LEVEL;
    MiracleShopInfoSC info{.refreshNum = std::max(0, REFRESHES - shelf.refreshed),
                           .remainingRefreshTime = GetSecondsLeft(shelf),
                           .lotteryNum = SPINS_PER_DAY - lamp.spins,
                           .shopLevel = lamp.level,
                           .exp = isBrightest ? GetExpNeeded(lamp.level) : lamp.exp,
                           .expNeed = GetExpNeeded(lamp.level),
                           .items = ShowGoods(session, LAMP, shelf),
                           .needCy = !isBrightest};
    for (size_t i = 0; i < shelf.goods.size(); ++i) {
        info.index.push_back(int(i) + 1);
        info.unlockLevel.push_back(UNLOCK_LEVELS[std::min(i, std::size(UNLOCK_LEVELS) - 1)]);
    }
    return info;
}
void SendLampShop(Session& session) { session.Push(LampShopOf(session)); }
void BuyFromLampShop(Session& session, const MiracleShopBuyItemCS& request) {
    if (IsOver(session.player.Get<Shelves>().all[LAMP])) return RefuseOutdated(session, &SendLampShop);
    Shelf& shelf = AdvanceShelf<LAMP>(session);
    Lamp& lamp = LampOf(session.player);
    const size_t place = size_t(request.index) - 1;
    if (place >= shelf.goods.size() || shelf.goods[place].itemId != request.itemId)
        return session.Error("这个刚收起来。");
    if (lamp.level < UNLOCK_LEVELS[std::min(place, std::size(UNLOCK_LEVELS) - 1)])
        return session.Error("灯还不够亮，看不清。");
    const Shop::Ware ware = FindWare(LAMP, shelf.goods[place]).value();
    if (!SellGoods(session, ware, shelf.goods[place], &SendLampShop)) return;
    if (ware.currency == PriceType::DEW) lamp.exp += GetPrice(ware).at(0).itemCount;
    while (lamp.level < MAX_LAMP_LEVEL && lamp.exp >= GetExpNeeded(lamp.level)) lamp.exp -= GetExpNeeded(lamp.level++);
    SendLampShop(session);
    session.Reply();
}
void RefreshLampShop(Session& session) {
    Shelf& shelf = AdvanceShelf<LAMP>(session);
    if (shelf.refreshed >= REFRESHES) return session.Error("今天换够了。");
    ++shelf.refreshed;
    ReplaceGoods(session, shelf, LAMP);
    session.Reply();
    SendLampShop(session);
}
void SpinWheel(Session& session) {
    Lamp& lamp = LampOf(session.player);
    if (lamp.spins >= SPINS_PER_DAY) return session.Error("今天转够了。");
    const rec::List<ItemMsg> wares = GetWares(WHEEL);
    const int place = GetDice(session.server).Range(0, int(wares.size()));
    session.Give({wares.at(size_t(place))}, SHOWN_ELSEWHERE);
    session.Reply(MiracleLotterySC{.lotteryNum = SPINS_PER_DAY - ++lamp.spins, .index = place + 1});
}

// The main screen shows the wheel and the pedlar only to players who know the other shops.
bool IsCustomer(Session& session) { return HasFeature(session.player, SystemType::E_VNSHOP); }
const RedPoint s_lamp(WAITS_LAMP, [](Session& session) {
    return IsCustomer(session) && LampOf(session.player).spins < SPINS_PER_DAY;
});

}  // namespace

SERVER_HANDLERS(stores) {
    Open<TRAVELLER, AdventurerShopCS, AdventurerShopSC, BuyItemCS, RefreshAdventurerShopCS>(router);
    Open<HONOUR, ArenaShopCS, ArenaShopSC, ArenaShopBuyItemCS, RefreshArenaShopCS>(router);
    Open<SCRAP, ZodiacShopCS, ZodiacShopSC, ZodiacShopBuyItemCS, RefreshZodiacShopCS>(router);
    Open<GUESTS, VipShopCS, VipShopSC, VipShopBuyCS, RefreshVipShopCS>(router);
    Open<SPARRING, PvpShopCS, PvpShopSC, PvpShopBuyItemCS, RefreshPvpShopCS>(router);
    Open<TILE, HomesteadShopCS, HomesteadShopSC, HomesteadShopBuyItemCS, RefreshHomesteadShopCS>(router);
    Open<SAFARI, HuntingShopCS, HuntingShopSC, HuntingShopBuyCS, RefreshHuntingShopCS>(router);
    Open<PEDLAR, BlackShopCS, BlackShopSC, BlackShopBuyItemCS>(router);
    Open<CHAMPION, ChampionShopCS, ChampionShopSC, ChampionShopBuyItemCS>(router);
    router.OnNewDay([](Session& session, int) {
        for (auto& [shop, shelf] : session.player.Get<Shelves>().all) shelf.refreshed = 0;
        LampOf(session.player).spins = 0;
    });
    // Older saved games don't know how much dew the player has ever spent. The lamp shop's progress shows some of it.
    router.OnEnter([](Session& session) {
        const Lamp& lamp = LampOf(session.player);
        int64_t spent = lamp.exp;
        for (int level = 1; level < lamp.level; ++level) spent += GetExpNeeded(level);
        int64_t& known = session.player.Get<Spending>().allDiamonds;
        known = std::max(known, spent);
    });
    router.PushOnChange<GetBlackMarketStateSC>(
        [](Session& session) { return GetBlackMarketStateSC{IsCustomer(session) ? GetPedlarSecondsLeft() : 0}; },
        &GetBlackMarketStateSC::remaining);

    router.On<MiracleShopInfoCS>(&SendLampShop);
    router.On<MiracleShopBuyItemCS>(&BuyFromLampShop);
    router.On<RefreshMiracleShopCS>(&RefreshLampShop);
    router.On<MiracleLotteryCS>(&SpinWheel);
    router.On<MiracleLotteryItemCS>([](Session& session) {
        MiracleLotteryItemSC wheel{.lotteryNum = SPINS_PER_DAY - LampOf(session.player).spins};
        for (const ItemMsg& item : GetWares(WHEEL))
            wheel.miracleLotteryItem.push_back(
                {.itemId = item.itemId, .itemNum = item.itemCount, .index = int(wheel.miracleLotteryItem.size()) + 1});
        session.Reply(wheel);
    });
}
