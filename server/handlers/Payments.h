// Goods for real money. No money is transferred here: an order counts as paid once the operator of the server has
// confirmed it at the terminal. The goods then come with the player's next request.
//     static const Goods s_cards([](Session& session, int goodsId) { ...; return price; });    // 0: not one of these
//
// Payments are closed until the operator opens them. Every feature that offers or announces something that only money
// can buy must ask ArePaymentsOpen first. Players keep what they have already bought.
#pragma once
#include <map>
#include <set>

#include "Session.h"

struct Payments {
    std::map<int64_t, std::pair<PlayerId, int>> orders;  // by number: player and goods
    std::set<int64_t> paid;
    bool isOpen = false;
    SAVED("till", orders, paid, isOpen)
};

bool ArePaymentsOpen(Session& session);

// Handles a line from the terminal ("payments on", "payments off" or "paid 100123"), and returns the answer.
std::string RunPaymentCommand(Server& server, const std::string& line);

struct Goods {
    Goods(int (*grant)(Session& session, int goodsId));
};

// Registers a function that is called after each purchase. The price is in hundredths.
struct OnPurchase {
    OnPurchase(void (*count)(Session& session, int price));
};
