// Goods for real money. No money changes hands here: an order counts as paid only once whoever runs this server has
// typed so at its terminal. Then its goods come with the player's next request.
//     static const Goods s_cards([](Session& session, int goodsId) { ...; return price; });    // 0: no card
#pragma once
#include <map>
#include <set>

#include "Session.h"

struct Payments {
    std::map<int64_t, std::pair<int, int>> orders;  // who wants what
    std::set<int64_t> paid;
    bool isOpen = false;  // somebody has paid here before
    static constexpr const char* NAME = "till";
    template <class V>
    void Each(V& v) {
        v(orders, paid, isOpen);
    }
};

// "paid 100123", as it was typed. Gives what there is to say about it.
std::string ConfirmPayment(Server& server, const std::string& line);

struct Goods {
    Goods(int (*grant)(Session& session, int goodsId));
};

// What counts every purchase: events, gifts for the first ones. The price is in hundredths.
struct OnPurchase {
    OnPurchase(void (*count)(Session& session, int price));
};
