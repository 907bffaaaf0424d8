// Checks whether the player can pay a price, in money or any other item. If not, shows how much is needed, and leads to
// where the player can get more.
//
//     if (!XwMoney::OpenRechargeDiamond(price)) return;
//     XwMoney::AskForDiamond(price, Text("RAID_COSTS", price), {this, &Window::Fight});
//
// When the server refuses a request because something is missing, the same happens automatically. So this check is only
// needed if a question or another window precedes the request.
#pragma once
#include <string>

#include "Callback.h"

class XwMoney {
public:
    static bool OpenRecharge(int itemId, int need);  // for any currency or item; false if there is too little
    static bool OpenRechargeGold(int needGold);
    static bool OpenRechargeDiamond(int needDiamond);
    // If the player has enough, shows the question and calls `yes` if it is confirmed. Enter can't confirm spending
    // dew.
    static void AskFor(int itemId, int need, const std::string& question, Callback<> yes);
    static void AskForDiamond(int needDiamond, const std::string& question, Callback<> yes);
    // The same for a purchase, if the player also has room for the goods.
    static void AskToBuy(const ItemMsg& goods, int itemId, int price, Callback<> yes);
    static void ShowMissing(int itemId, const std::string& words);  // with your own text
    // For a daily limit that is reached. Shows the question with this key, which leads to the mall, because a higher
    // VIP level may have a higher limit. At the highest level, only says that the limit is reached. `before` is put in
    // front of the text.
    static void ShowLimitReached(const char* question, const std::string& before = "");
    static void GoToShopDiamond();

    // Unused: never called, but part of the game's design.
    static void GoToShopGold();
};
