// The shop that a treasure hunter may dig out.
#pragma once
#include "item_shops.h"

class XwTreasureShop {
public:
    static void CreatWindow(const rec::List<ShopItem>& items);
};
