// Enough money, or enough of any thing? If not, the player reads how much it takes, and is led to where there is more.
//
//     if (!XwMoney::OpenRechargeDiamond(price)) return;
//     XwMoney::AskForDiamond(price, Text("RAID_COSTS", price), {this, &Window::Fight});
//
// When the server refuses for want of something, he is led there by itself. Look first where a question or another
// window comes before the request.
#pragma once
#include <string>

#include "Callback.h"

class XwMoney {
public:
    static bool OpenRecharge(int itemId, int need);  // gold, dew or whatever
    static bool OpenRechargeGold(int needGold);
    static bool OpenRechargeDiamond(int needDiamond);
    // Whether to spend them, if he has so many. Enter doesn't spend dew.
    static void AskFor(int itemId, int need, const std::string& question, Callback<> yes);
    static void AskForDiamond(int needDiamond, const std::string& question, Callback<> yes);
    static void TellLack(int itemId, const std::string& words);  // in words of one's own
    // Nothing more of it today. Who could have more as a better guest is asked this question, and led to the mall.
    static void TellSoldOut(const char* question, const std::string& before = "");
    static void GoToShopDiamond();
    static void GoToShopGold();
};
