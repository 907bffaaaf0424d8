// Goods for real money. No money changes hands here: an order counts as paid only once whoever takes the payments for
// this machine has said so. Then its goods come with the player's next request.
//     static const Goods s_cards([](Session& session, int goodsId) { ...; return price; });    // 0: not of this
//     feature server.Get<Till>().paid.insert(orderId);                                                 // what a
//     platform would tell
#pragma once
#include <map>
#include <set>

#include "Session.h"

struct Till {
    std::map<int64_t, std::pair<int, int>> orders;  // who wants what
    std::set<int64_t> paid;
    static constexpr const char* NAME = "till";
    template <class V>
    void Each(V& v) {
        v(orders, paid);
    }
};

struct Goods {
    Goods(int (*grant)(Session& session, int goodsId));
};

// What counts every purchase: events, gifts for the first ones. The price is in hundredths.
struct OnPurchase {
    OnPurchase(void (*count)(Session& session, int price));
};
