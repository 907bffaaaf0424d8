// The bridge to the host that the game may run in: accounts, payment, statistics. Where there is no host it answers for
// itself, as on a desktop, and nothing can be bought.
#pragma once
#include <optional>
#include <string>

#include "Component.h"

class XwAndroidSdkMgr : public Component {
public:
    // ---- The host's account. Events 258 and 259 tell how a login ended
    static void SdkLogin(const std::string& userName = "", const std::string& password = "");
    static void SdkLogout();
    static inline bool m_haveLogined = false;    // here or at the login server
    static inline std::string m_staAccessToken;  // of the login server, for the host
    static void SdkSetAccessToken(const std::string& accessToken);
    static void SdkLoginInfo(const std::string& account, const std::string& ext);

    // ---- What it knows
    static std::string SdkGetPlatformData();  // the text for XwPlatformDataMgr
    static std::string SdkGetChannelId();     // who handed out this game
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
    static std::optional<std::string> SdkGetInnerAssetFile(const std::string& fileName);  // packed with the host
    static bool IsLikeIphoneX();

    // ---- What it is told
    static void SdkInitICG(const std::string& mobileNum);  // the data package of a phone number
    static void SdkCreateRole();
    static void SdkRoleLevelUp();
    static void SdkSubmitExtendData();
    static void SdkOnPurchaseSucc(int recvCrystal);
    static void SubmitEvent(const std::string& eventName, const std::string& eventParam);

    // ---- What it opens
    static void SdkEnterBBS();
    static void EnterCustomerService();

    // ---- What it offers besides: some channels ask a game to use it
    static void SdkQuickLogin();
    static void SdkSwitchAccount();
    static void TencentLogin(bool isQQ);
    static std::string GetSubPlatform();
    static int SdkGetSplashType();
    static void OpenUrl(const std::string& url);
    static void SdkStatisticsStartLevel(const std::string& level);
    static void SdkStatisticsPassLevel(const std::string& level);
    static void SdkStatisticsFailLevel(const std::string& level);
    static void SdkStatisticsProfileSignIn(const std::string& channel, const std::string& userId);
    static void SdkStatisticsPlayerLv(int level);
    static void SdkStatisticsCustomEvent(const std::string& eventId, const std::string& param);

    // An order of the game server, then the host's payment.
    static void GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay);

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
    void TellEntry();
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
    int64_t m_currOrderId = 0;      // being paid
    int64_t m_verifiedOrderId = 0;  // being confirmed, perhaps an earlier one
    double m_verifiesUntil = 0;     // the server is being asked; an answer that got lost is waited for no longer
    std::string m_pushKey;
    XW_TEMPLATE(XwAndroidSdkMgr, Component)
};
