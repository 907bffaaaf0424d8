// The shops for summon points: items, a few rare ones that are limited per week, and a creature.
#include "Creatures.h"
#include "Days.h"
#include "FindRow.h"
#include "Router.h"
#include "Shops.h"
#include "item_shops.h"
#include "named_currencies.h"
#include "point_shops.h"

namespace {

enum Shops { THINGS = 14, RARE };  // numbers as in content/world/shops.txt
const Shop::Ware WHALE{.itemId = 101101131, .count = 1, .prices = {{Named::SUMMON_POINTS, 300}}};

struct Taken {
    std::map<int, int> rare;  // bought this week, by item
    SAVED("summonPoints", rare)
};

std::vector<Shop::Ware> GetWaresOf(Player& player, int shop) {  // count: how many are left
    std::vector<Shop::Ware> wares = GetShop(shop).wares;
    for (Shop::Ware& ware : wares)
        if (shop == RARE) ware.count -= player.Get<Taken>().rare[ware.itemId];
    return wares;
}

template <int SHOP>
void ShowGoods(Session& session) {
    VipShopSC list{.remainingTime = Days::SecondsToMonday()};
    for (const Shop::Ware& ware : GetWaresOf(session.player, SHOP)) {
        ShopItem& goods = list.itmes.emplace_back(ShowWare(session, ware));
        if (SHOP == RARE) goods.gashaponScoreLimit = ware.count;
        else goods.isUnlimitedPurchase = true;
    }
    session.Push(SHOP == RARE ? RarePointShopCS::MESSAGE : PointShopCS::MESSAGE, list);
}

template <int SHOP, class Request>
void Buy(Session& session, const Request& request) {
    const int pieces = std::max(1, int(request.num));
    const std::vector<Shop::Ware> wares = GetWaresOf(session.player, SHOP);
    const auto ware = FindRow(wares, &Shop::Ware::itemId, request.id);
    if (!ware || ware->count < pieces) return session.Error("卖光了。");
    if (!Sell(session, *ware, {{ware->itemId, 1}}, pieces, &ShowGoods<SHOP>)) return;
    if (SHOP == RARE) session.player.Get<Taken>().rare[ware->itemId] += pieces;
    session.Reply();
}

void ShowWhale(Session& session) {
    session.Push(PointCreatureCS::MESSAGE, VipShopSC{.itmes = {ShowWare(session, WHALE)}});
}
void CallWhale(Session& session) {
    if (HasRoom(session) && Sell(session, WHALE, {{WHALE.itemId, 1}}, 1, &ShowWhale)) session.Reply();
}

}  // namespace

SERVER_HANDLERS(summon_points) {
    router.On<PointShopCS>(&ShowGoods<THINGS>);
    router.On(&Buy<THINGS, PointShopBuyCS>);
    router.On<RarePointShopCS>(&ShowGoods<RARE>);
    router.On(&Buy<RARE, RarePointShopBuyCS>);
    router.On<PointCreatureCS>(&ShowWhale);
    router.On<PointCreatureBuyCS>(&CallWhale);
    router.OnNewWeek([](Session& session, int) { session.player.Get<Taken>().rare.clear(); });
}
