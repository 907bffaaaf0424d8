// Asks how many tickets for the catching zone to buy. The callback sends the request.
#pragma once
#include "Callback.h"

struct XwBuyPropWindow {
    static void CreateWin(int itemId, const Callback<int>& buy);
};
