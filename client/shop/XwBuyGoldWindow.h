// Buying gold.
#pragma once
#include "Callback.h"

class XwBuyGoldWindow {
public:
    static void Create();   // the dialog
    static void _Create();  // the window; not in store-review mode

    // The offer of action points, or of stamina, for so many diamonds. The first asks the server for it.
    static void ShowQueryWindow(Callback<> confirm);
    static void ShowQueryWindow(int price, int amount, int timesLeft, Callback<> confirm, Callback<> cancel,
                                bool isTired);
};
