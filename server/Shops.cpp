#include "Shops.h"

#include <tuple>

#include "Log.h"
#include "Player.h"
#include "Session.h"
#include "Tables.h"
#include "named_currencies.h"

namespace {

// The prices in the latest lists that a player was sent. Not saved, since clients request the lists after each login.
struct ShownPrices {
    struct Shown {
        rec::List<ItemMsg> price;
        int64_t request = 0;  // the client shows at least this price once it has the reply to this request
    };
    std::map<std::tuple<int, int, PriceType>, Shown> all;  // by shop, item and currency
};
ShownPrices::Shown& GetShown(Session& session, const Shop::Ware& ware) {
    return session.player.Get<ShownPrices>().all[{ware.shop, ware.itemId, ware.currency}];
}
// Whether the client shows at least this price.
bool IsShown(const Session& session, const ShownPrices::Shown& shown, const rec::List<ItemMsg>& price) {
    const auto isEnough = [](const ItemMsg& part, const ItemMsg& known) {
        return part.itemId == known.itemId && part.itemCount <= known.itemCount;
    };
    return !shown.price.empty() && session.HasReceived(shown.request) &&
           std::ranges::equal(price, shown.price, isEnough);
}

PriceType TypeOf(int money) {
    switch (money) {
        case Named::GOLD: return PriceType::GOLD;
        case Named::DEW: return PriceType::DEW;
        case Named::FAVOUR: return PriceType::FAVOUR;
        case Named::ZONE_BEAN: return PriceType::ZONE_BEAN;
        case Named::SUMMON_POINTS: return PriceType::SUMMON_POINTS;
        case Named::ROOF_TILE: return PriceType::ROOF_TILE;
        default: return PriceType::ITS_SHOPS;
    }
}

}  // namespace

static std::map<int, Shop> ReadShops() {
    std::map<int, Shop> shops;
    for (auto& row : ReadXmlTable("shops")) {
        Shop& shop = shops[row["shop"]];
        Shop::Ware ware{.shop = row["shop"],
                        .itemId = row["itemId"],
                        .count = row["count"],
                        .prices = {},
                        .rank = row["rank"],
                        .currency = TypeOf(row["money_1"])};
        for (const auto& [money, price] : {std::pair("money_1", "price_1"), {"money_2", "price_2"}})
            if (row[money]) ware.prices.push_back({row[money], row[price]});
        shop.shown = row["shown"];
        shop.chest = row["chest"];
        shop.wares.push_back(ware);
    }
    return shops;
}

const Shop& GetShop(int id) {
    static const std::map<int, Shop> s_shops = ReadShops();
    static const Shop s_none;
    const auto shop = s_shops.find(id);
    if (shop != s_shops.end()) return shop->second;
    Log::Error("there is no shop " + std::to_string(id));
    return s_none;
}

rec::List<ItemMsg> GetWares(int id) {
    rec::List<ItemMsg> wares;
    for (const Shop::Ware& ware : GetShop(id).wares) wares.push_back({.itemId = ware.itemId, .itemCount = ware.count});
    return wares;
}

rec::List<ItemMsg> GetPrice(const Shop::Ware& ware) {
    rec::List<ItemMsg> price = ware.prices;
    for (ItemMsg& part : price) part.itemCount = part.itemCount * ware.percent / 100;
    return price;
}

void NoteShownPrice(Session& session, const Shop::Ware& ware) {
    ShownPrices::Shown& shown = GetShown(session, ware);
    const rec::List<ItemMsg> price = GetPrice(ware);
    if (!IsShown(session, shown, price)) shown.request = session.GetNumber();
    shown.price = price;
}

ShopItem ShowWare(Session& session, const Shop::Ware& ware) {
    NoteShownPrice(session, ware);
    return {.id = ware.itemId,
            .itemId = ware.itemId,
            .num = ware.count,
            .price = ware.prices.at(0).itemCount,
            .discountPrice = GetPrice(ware).at(0).itemCount,
            .needArenaLevel = ware.rank,
            .pType = ware.currency};
}

bool Sell(Session& session, const Shop::Ware& ware, const rec::List<ItemMsg>& goods, int count,
          void (*sendList)(Session&)) {
    const ShownPrices::Shown& shown = GetShown(session, ware);
    const rec::List<ItemMsg> price = sendList ? GetPrice(ware) : shown.price;
    if (IsShown(session, shown, price)) return session.Trade(price, goods, count);
    RefuseOutdated(session, sendList);
    return false;
}

void RefuseOutdated(Session& session, void (*sendList)(Session&)) {
    if (sendList) sendList(session);
    session.Commit();
    session.Error("货单刚换过，再看看。");
}
