// The bridge to the host that the game may run in: accounts, payment, statistics. Without a host it answers for itself.
#pragma once
#include <string>

class XwAndroidSdkMgr {
public:
    static std::string SdkGetPlatformData();  // the text for XwPlatformDataMgr
    static std::string SdkGetChannelId();     // who handed out this game
    static std::string SdkGetImei();
    static void SdkInitICG(const std::string& mobileNum);  // the data package of a phone number
    static void SdkLogout();

    // What the host is told of the player and the purchases.
    static void SdkSubmitExtendData();
    static void SdkRoleLevelUp();
    static void SdkOnPurchaseSucc(int recvCrystal);
    static void SubmitEvent(const std::string& eventName, const std::string& eventParam);
};
