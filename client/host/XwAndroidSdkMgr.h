// The bridge to the host application that the game may run in: accounts, payment, statistics. Without a host, as on a
// desktop, its functions return default values, and nothing can be bought.
#pragma once
#include <optional>
#include <string>

#include "Component.h"

class XwAndroidSdkMgr : public Component {
public:
    // ---- The host's account. A login ends with CST_3RD_PARTY_LOGIN_SUCC or CST_3RD_PARTY_LOGIN_FAIL
    static void SdkLogin(const std::string& userName = "", const std::string& password = "");
    static void SdkLogout();
    static inline bool m_haveLogined = false;    // at the host or at the login server
    static inline std::string m_staAccessToken;  // from the login server, for the host
    static void SdkSetAccessToken(const std::string& accessToken);
    static void SdkLoginInfo(const std::string& account, const std::string& ext);

    // ---- Data from the host
    static std::string SdkGetPlatformData();  // parsed by XwPlatformDataMgr
    static std::string SdkGetChannelId();     // channel through which this game was distributed
    static std::string SdkGetUid();
    static std::string SdkGetUserName();
    static std::string SdkGetGameKey();
    static std::string SdkGetSdkUid();
    static std::string SdkGetThirdPartyUid();
    static std::string SdkGetToken();
    static std::string SdkGetImei();
    static std::string SdkGetMacAddress();
    static std::string SdkGetCoverFileName();
    static std::string SdkGetLoadingFileName();
    static std::optional<std::string> SdkGetInnerAssetFile(const std::string& fileName);  // part of the host's package
    static bool IsLikeIphoneX();

    // ---- Notifications for the host
    static void SdkInitICG(const std::string& mobileNum);  // data plan of a phone number
    static void SdkCreateRole();
    static void SdkRoleLevelUp();
    static void SdkSubmitExtendData();
    static void SdkOnPurchaseSucc(int recvCrystal);
    static void SubmitEvent(const std::string& eventName, const std::string& eventParam);

    // ---- Windows of the host
    static void SdkEnterBBS();
    static void EnterCustomerService();

    // ---- Other functions of the host, which some channels require games to use
    static void TencentLogin(bool isQQ);
    static std::string GetSubPlatform();
    static void OpenUrl(const std::string& url);

    // Requests an order from the game server, then starts the host's payment.
    static void GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay);

    // Unused: never called, but part of the game's design.
    static void SdkQuickLogin();
    static void SdkSwitchAccount();
    static int SdkGetSplashType();
    static void SdkStatisticsStartLevel(const std::string& level);
    static void SdkStatisticsPassLevel(const std::string& level);
    static void SdkStatisticsFailLevel(const std::string& level);
    static void SdkStatisticsProfileSignIn(const std::string& channel, const std::string& userId);
    static void SdkStatisticsPlayerLv(int level);
    static void SdkStatisticsCustomEvent(const std::string& eventId, const std::string& param);

protected:
    void Created() override;
    void Update() override;
    void Destroyed() override;

private:
    void LoginNotify(const std::string& param);
    void LogoutNotify(const std::string& param);
    void ChargingNotify(const std::string& param);
    void GetPushKeyNotify(const std::string& pushKey);
    Routine LoginSucceeded();
    void SendLoginData();
    void OnOrder(const CreateOrderSC& order);
    void VerifyOrder(int64_t orderId, const std::string& param);
    void OnVerified();
    void OnNotVerified();
    void WatchPurchases();
    void CheckPurchaseRecord();
    void SendPushKeyEvery(float seconds);
    void SendPushKey();
    void OnPushKeySent();
    void OnPushKeyRefused();

    static inline int m_currPurchaseGoodId = 0, m_currPurchasePrice = 0;
    static inline std::string m_currGoodName;
    static inline bool m_isFirstPay = false;
    static inline bool m_isToldOfEntry = false;
    int64_t m_currOrderId = 0;      // order that is being paid
    int64_t m_verifiedOrderId = 0;  // order that is being confirmed; may be an earlier one
    double m_confirmDeadline = 0;   // when the confirmation times out, in Time::Real(); 0 if there is none
    std::string m_pushKey;
    XW_TEMPLATE(XwAndroidSdkMgr, Component)
};
