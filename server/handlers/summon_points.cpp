// The shops for summon points: items, a few rare ones that are limited per week, and a creature.
#include "Creatures.h"
#include "Days.h"
#include "FindRow.h"
#include "Router.h"
#include "Shops.h"
#include "item_shops.h"
#include "named_currencies.h"

namespace {

using enum ProtocolId;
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
    session.Push(SHOP == RARE ? E_EGGSHOP_MATCH_251003 : E_EGGSHOP_MATCH_251001, list);
}

template <int SHOP>
void Buy(Session& session, const BuyItemCS& request) {
    const int pieces = std::max(1, int(request.num));
    const std::vector<Shop::Ware> wares = GetWaresOf(session.player, SHOP);
    const auto ware = FindRow(wares, &Shop::Ware::itemId, request.id);
    if (!ware || ware->count < pieces) return session.Error("卖光了。");
    if (!Sell(session, *ware, {{ware->itemId, 1}}, pieces, &ShowGoods<SHOP>)) return;
    if (SHOP == RARE) session.player.Get<Taken>().rare[ware->itemId] += pieces;
    session.Reply();
}

void ShowWhale(Session& session) {
    session.Push(E_EGGSHOP_MATCH_251005, VipShopSC{.itmes = {ShowWare(session, WHALE)}});
}
void CallWhale(Session& session, const BuyItemCS&) {
    if (HasRoom(session) && Sell(session, WHALE, {{WHALE.itemId, 1}}, 1, &ShowWhale)) session.Reply();
}

}  // namespace

SERVER_HANDLERS(summon_points) {
    router.On(E_EGGSHOP_MATCH_251001, &ShowGoods<THINGS>);
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251002, &Buy<THINGS>);
    router.On(E_EGGSHOP_MATCH_251003, &ShowGoods<RARE>);
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251004, &Buy<RARE>);
    router.On(E_EGGSHOP_MATCH_251005, &ShowWhale);
    router.On<BuyItemCS>(E_EGGSHOP_MATCH_251006, &CallWhale);
    router.OnNewWeek([](Session& session, int) { session.player.Get<Taken>().rare.clear(); });
}
