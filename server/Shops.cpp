#include "Shops.h"

#include "Log.h"
#include "Tables.h"

static std::map<int, Shop> ReadShops() {
    std::map<int, Shop> shops;
    for (auto& row : ReadXmlTable("shops")) {
        Shop& shop = shops[row["shop"]];
        Shop::Ware ware{.itemId = row["itemId"], .count = row["count"], .prices = {}, .rank = row["rank"]};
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
