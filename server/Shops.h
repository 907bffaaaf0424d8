// Shops, exchanges, lucky wheels and chests, by their numbers in content/world/shops.txt.
#pragma once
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
