// The host application's services for all features, and the data that it has sent. Calls go through XwAndroidSdkMgr.
#pragma once
#include <string>

class XwSdkMgr {
public:
    // Buys goods for real money: requests an order and starts the payment. The game server sends the goods later.
    static void GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay);
    static void OnPurchaseSuccSubmit(int recvCrystal);  // amount of dew received

    static void SubmitEvent(const std::string& eventName, const std::string& eventParam = "");
    static constexpr const char *CST_EVENT_NAME_BROWSE_MALL = "EventBrowseMall",
                                *CST_EVENT_NAME_GET_ACHIVEMENT = "EventGetAchivement",
                                *CST_EVENT_NAME_COMPLETE_TUTORIAL = "EventCompleteTutorial",
                                *CST_EVENT_NAME_PASS_LEVEL = "EventPassLevel";

    static std::string GetSubChannelId();
    static std::string GetImei();
    static std::string GetIdfa() { return GetImei(); }
    static std::string GetCoverFileName();  // pictures of the login and the loading screen
    static std::string GetLoadingFileName();
    static bool IsIphoneX();  // the screen has a notch

    static void EnterCustomerService();
    static void SetCustomerServiceRP(int count);  // number of unread replies

    static inline std::string m_staAdultState = "-1";  // sent by the host's login
    static inline int m_customerServiceRedPointNum = 0;
    static inline std::string m_serviceContent;  // how to reach the customer service

    // Unused: never called, but part of the game's design.
    static bool HaveCustomerServiceRP() { return m_customerServiceRedPointNum > 0; }
};
