// Tickets of the hunting ground: how many? What buys them is up to the caller.
#pragma once
#include "Callback.h"

struct XwBuyPropWindow {
    static void CreateWin(int itemId, const Callback<int>& buy);
};
