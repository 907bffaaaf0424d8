// Buying gold.
#pragma once

class XwBuyGoldWindow {
public:
    static void Create();   // the dialog
    static void _Create();  // the window; not in store-review mode
};
