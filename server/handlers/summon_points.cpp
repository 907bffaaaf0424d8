// The shops for summon points: items, a few rare ones that are limited per week, and a creature.
#include "Creatures.h"
#include "Days.h"
#include "PriceType.h"
#include "Router.h"
#include "Shops.h"
#include "item_shops.h"
#include "named_currencies.h"

namespace {

using enum ProtocolId;
enum Shops { THINGS = 14, RARE };  // numbers as in content/world/shops.txt
constexpr Shop::Price WHALE{101101131, 300};

struct Taken {
    std::map<int, int> rare;  // bought this week, by item
    static constexpr const char* NAME = "summonPoints";
    template <class V>
    void Each(V& v) {
        v(rare);
    }
};

VipShopSC Describe(Session& session, int shop) {
    VipShopSC list{.remainingTime = Days::SecondsToMonday()};
    for (const Shop::Ware& ware : GetShop(shop).wares) {
        const int price = ware.prices.at(0).count;
        const int left = ware.count - (shop == RARE ? session.player.Get<Taken>().rare[ware.itemId] : 0);
        list.itmes.push_back({.id = ware.itemId,
                              .itemId = ware.itemId,
                              .num = left,
                              .price = price,
                              .discountPrice = price,
                              .pType = PriceType::SUMMON_POINTS,
                              .gashaponScoreLimit = shop == RARE ? left : 0,
                              .isUnlimitedPurchase = shop == THINGS});
    }
    return list;
}

template <int SHOP>
void Buy(Session& session, const BuyItemCS& request) {
    const int pieces = std::max(1, int(request.num));
    const auto wares = Describe(session, SHOP).itmes;
    const auto ware = std::ranges::find(wares, request.id, &ShopItem::id);
    if (ware == wares.end() || ware->num < pieces) return session.Error("卖光了。");
    if (!session.Trade({{Named::SUMMON_POINTS, ware->price}}, {{ware->itemId, 1}}, pieces)) return;
    if (SHOP == RARE) session.player.Get<Taken>().rare[ware->itemId] += pieces;
    session.Reply();
}

void CallWhale(Session& session, const BuyItemCS&) {
    if (HasRoom(session) && session.Trade({{Named::SUMMON_POINTS, WHALE.count}}, {{WHALE.itemId, 1}}, 1))
        session.Reply();
}

}  // namespace

SERVER_HANDLERS(summon_points) {
    router.On(E_EGGSHOP_MATCH_251001, [](Session& session) { session.Reply(Describe(session, THINGS)); });
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251002, &Buy<THINGS>);
    router.On(E_EGGSHOP_MATCH_251003, [](Session& session) { session.Reply(Describe(session, RARE)); });
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251004, &Buy<RARE>);
    router.On(E_EGGSHOP_MATCH_251005, [](Session& session) {
        session.Reply(VipShopSC{.itmes = {{.id = WHALE.itemId,
                                           .itemId = WHALE.itemId,
                                           .num = 1,
                                           .price = WHALE.count,
                                           .discountPrice = WHALE.count}}});
    });
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251006, &CallWhale);
    router.OnNewWeek([](Session& session, int) { session.player.Get<Taken>().rare.clear(); });
}
