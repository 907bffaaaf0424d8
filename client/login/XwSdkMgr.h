// What features ask of the host, and what it has told. XwAndroidSdkMgr carries it there.
#pragma once
#include <string>

class XwSdkMgr {
public:
    // Buys goods for real money: order, payment, and the goods arrive as records of the game server.
    static void GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay);
    static void OnPurchaseSuccSubmit(int recvCrystal);  // dew that has come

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
    static void SetCustomerServiceRP(int count);  // unread answers
    static bool HaveCustomerServiceRP() { return m_customerServiceRedPointNum > 0; }

    static inline std::string m_staAdultState = "-1";  // as the host's login told
    static inline int m_customerServiceRedPointNum = 0;
    static inline std::string m_serviceContent;  // how to reach the customer service
};
