// What a player has spent and paid lately; Session::Trade counts the diamonds, Payments.h the money.
#pragma once

struct Spending {
    int64_t diamonds = 0;                 // this week
    int64_t paid = 0, paidThisMonth = 0;  // hundredths
    static constexpr const char* NAME = "spending";
    template <class V>
    void Each(V& v) {
        v(diamonds, paid, paidThisMonth);
    }
};
