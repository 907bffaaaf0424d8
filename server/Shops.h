// Shops, exchanges, lucky wheels and chests, by their numbers in content/world/shops.txt.
#pragma once
#include <map>

#include "FeatureData.h"
#include "PriceType.h"
#include "Scheduler.h"
#include "item_shops.h"
#include "items.h"

struct Shop {
    struct Ware {
        int shop = 0;
        int itemId, count;
        rec::List<ItemMsg> prices;  // the regular ones; all have to be paid; empty for wheels
        int rank = 0;               // needed in the arena
        PriceType currency{};       // of the first price
        int percent = 100;          // of the regular prices; lower while a shop offers the ware cheaper
    };
    int shown = 0;  // number of goods shown at a time; 0: all
    int chest = 0;  // for chests: how it is opened
    std::vector<Ware> wares;
};

const Shop& GetShop(int id);
rec::List<ItemMsg> GetWares(int id);  // without prices

// Returns what a ware costs now. The lists and purchases of all shops use this, so rules about prices belong here, such
// as a discount on one weekday. Enter lower prices in tools/pack/bargains.py, too, which checks that players can't make
// a profit by selling what they have bought.
rec::List<ItemMsg> GetPrice(const Shop::Ware& ware);

// Returns the entry of a ware for a list that is sent to the player.
ShopItem ShowWare(Session& session, const Shop::Ware& ware);
// Must be called for each ware in a list without such entries.
void NoteShownPrice(Session& session, const Shop::Ware& ware);

// Gives goods `count` times for the present price of a ware. Refuses the request and returns false if the player can't
// pay, has no room, or was shown a lower price. In the last case, `sendList` sends the list again. It is null for a
// list that is sent only once, whose prices stay valid.
bool Sell(Session& session, const Shop::Ware& ware, const rec::List<ItemMsg>& goods, int count,
          void (*sendList)(Session&));
// Refuses a purchase because the list has changed since the player saw it, and sends the new one.
void RefuseOutdated(Session& session, void (*sendList)(Session&));

// The goods that a shop offers to one player until they are replaced by others. Tests can lay out their own.
struct Shelf {
    rec::List<ShopItem> goods;  // if discountPrice is below price, there is a discount. GetPrice returns the amounts
    int64_t until = 0;          // milliseconds
    int refreshed = 0;          // times that the player has paid for new goods today
    MEMBERS(goods, until, refreshed)
};
struct Shelves {
    std::map<int, Shelf> all;
    SAVED("shops", all)
};
