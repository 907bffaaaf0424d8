// Enough money? If not, the player is told, and led to where there is more.
//
//     if (!XwMoney::OpenRechargeDiamond(price)) return;
//     XwMoney::AskForDiamond(price, Text("RAID_COSTS", price), {this, &Window::Fight});
#pragma once
#include <string>

#include "Callback.h"

class XwMoney {
public:
    static bool OpenRechargeGold(int needGold);
    static bool OpenRechargeGoldNew(int needGold);   // tells it only
    static bool OpenRecharge(int itemId, int need);  // gold, dew or whatever
    static bool OpenRechargeDiamond(int needDiamond);
    // Whether to spend them, if he has so many.
    static void AskFor(int itemId, int need, const std::string& question, Callback<> yes);
    static void AskForDiamond(int needDiamond, const std::string& question, Callback<> yes);
    static void GoToShopDiamond();
    static void GoToShopGold();
};
