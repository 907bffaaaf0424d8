// Diamonds that a player has spent this week; Session::Trade counts them.
#pragma once

struct Spending {
    int64_t diamonds = 0;
    static constexpr const char* NAME = "spending";
    template <class V>
    void Each(V& v) {
        v(diamonds);
    }
};
