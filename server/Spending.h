// What a player has spent. Session::Trade counts the dew, OnPurchase (Payments.h) the money.
#pragma once
#include "FeatureData.h"

struct Spending {
    int64_t diamonds = 0;                 // dew, this week
    int64_t paid = 0, paidThisMonth = 0;  // money this week and this month, in hundredths
    int64_t allDiamonds = 0;              // dew, ever
    SAVED("spending", diamonds, paid, paidThisMonth, allDiamonds)
};
