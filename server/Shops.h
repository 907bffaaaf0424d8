// Shops, exchanges, lucky wheels and chests, by their numbers in content/world/shops.txt.
#pragma once
#include <map>

#include "Scheduler.h"
#include "item_shops.h"
#include "item_stacks_and_rewards.h"

struct Shop {
    struct Price {
        int itemId, count;
    };
    struct Ware {
        int itemId, count;
        std::vector<Price> prices;  // all have to be paid; empty for wheels
        int rank = 0;               // needed in the arena
    };
    int shown = 0;  // number of goods shown at a time; 0: all
    int chest = 0;  // for chests: how it is opened
    std::vector<Ware> wares;
};

const Shop& GetShop(int id);
rec::List<ItemMsg> GetWares(int id);  // without prices

// The goods that a shop offers to one player until they are replaced by others. Tests can lay out their own.
struct Shelf {
    rec::List<ShopItem> goods;
    rec::List<int> money;  // the item in which each of them is paid
    int64_t until = 0;     // milliseconds
    int refreshed = 0;     // times that the player has paid for new goods today
    template <class V>
    void Each(V& v) {
        v(goods, money, until, gone, refreshed);
    }
};
struct Shelves {
    std::map<int, Shelf> all;
    static constexpr const char* NAME = "shops";
    template <class V>
    void Each(V& v) {
        v(all);
    }
};
