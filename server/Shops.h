// Shops, barters, wheels and chests by their numbers in content/world/shops.txt.
#pragma once
#include "item_stacks_and_rewards.h"

struct Shop {
    struct Price {
        int itemId, count;
    };
    struct Ware {
        int itemId, count;
        std::vector<Price> prices;  // all of them; a wheel asks for none
        int rank = 0;               // in the arena, that it wants
    };
    int shown = 0;  // at a time; 0: all
    int chest = 0;  // how it is opened, when it is one
    std::vector<Ware> wares;
};

const Shop& GetShop(int id);
rec::List<ItemMsg> GetWares(int id);  // without their prices
