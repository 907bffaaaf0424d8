// Configuration of this build of the game: its login server, what its distribution channel offers, its look. It is read
// once at startup, from the host application or from /XwPlatform.xml in the data folders. Without either, the defaults
// apply.
#pragma once
#include <string>
#include <vector>

#include "PlatformID.h"

struct XwPlatformInfo {
    // m_name and m_id are the distribution channel: "Quarle", unless the configuration names another.
    std::string m_name = "Quarle", m_goodIdPlatform = "normal", m_gameVersion, m_locale = "zh_CN";
    std::string m_domain = "http://127.0.0.1:9501";
    std::string m_registerKey = "bellwildstart";  // 13 letters; the login server must know it
    std::string m_innerResName = "InnerRes.zip", m_innerResEncryptKey = "wobur", m_innerZipFilePassword;
    std::string m_adPlatform, m_adSubPlatform, m_adVersion, m_innerLoginBg = "inner_login_bg";
    int m_id = PlatformID::E_QUARLE, m_reviewUiType = 1, m_privacyType = 0;
    bool m_is3rdUserSystem = false, m_isSetAccessToken = false, m_isSubmitDataWhenLogout = false;
    bool m_isResSwitchBySDK = false, m_checkServerSwitchOnLaunch = false, m_needHFPSwitch = false;
    bool m_isShowRechargeBtn = true, m_isShowBbsBtn = false, m_isLogoutCloseAccount = true;
    bool m_isDoubleModels = false, m_useSingleGame = false, m_autoLoginGS = false;
    bool m_showPrivacy = true, m_showUserCert = true;
    bool m_hasOwnServer = false;  // this program has started the login server; not read from the file
    std::vector<std::string> m_notExistLogoutChannelList;
};

class XwPlatformDataMgr {
public:
    static void LoadConfig();                          // reads the file, if it exists
    static void ParseConfig(const std::string& data);  // lines `key = value`; no-op if empty

    // Modes that depend on more than the configuration.
    static bool IsFakeModel();    // other names, models and music, for new accounts
    static bool UseSingleGame();  // a smaller game in store-review mode
    static bool AutoLoginGSForAppView();
    static bool IsExistLogout();

    static std::string GetLoginUrl() { return m_platformInfo.m_domain + "/home/Code"; }
    static std::string GetSubPlatform();  // channel reported by the host application
    static const char* GetOsName() { return "Android"; }

    static const std::string& GetName() { return m_platformInfo.m_name; }
    static int GetID() { return m_platformInfo.m_id; }
    static const std::string& GetGameVersion();  // from the configuration, otherwise from the package
    static const std::string& GetGoodIdPlatform() { return m_platformInfo.m_goodIdPlatform; }
    static const std::string& GetLanguageLocale() { return m_platformInfo.m_locale; }
    static const std::string& GetAdPlatform() { return m_platformInfo.m_adPlatform; }
    static const std::string& GetAdSubPlatform() { return m_platformInfo.m_adSubPlatform; }
    static const std::string& GetAdVersion() { return m_platformInfo.m_adVersion; }
    static const std::string& GetInnerLoginBgName() { return m_platformInfo.m_innerLoginBg; }
    static int GetReviewUiType() { return m_platformInfo.m_reviewUiType; }
    static int GetPrivacyType() { return m_platformInfo.m_privacyType; }
    static bool IsUse3rdUserSystem() { return m_platformInfo.m_is3rdUserSystem; }
    static bool IsSetAccessToken() { return m_platformInfo.m_isSetAccessToken; }
    static bool IsSubmitDataWhenLogout() { return m_platformInfo.m_isSubmitDataWhenLogout; }
    static bool IsResSwitchBySDK() { return m_platformInfo.m_isResSwitchBySDK; }
    static bool IsCheckServerSwitchOnLaunch() { return m_platformInfo.m_checkServerSwitchOnLaunch; }
    static bool IsShowRechargeBtn() { return m_platformInfo.m_isShowRechargeBtn; }
    static bool IsShowBbsBtn() { return m_platformInfo.m_isShowBbsBtn; }
    static bool IsLogoutCloseAccount() { return m_platformInfo.m_isLogoutCloseAccount; }
    static bool HasOwnServer() { return m_platformInfo.m_hasOwnServer; }
    static bool ShowPrivacy() { return m_platformInfo.m_showPrivacy && !HasOwnServer(); }
    static bool ShowUserCert() { return m_platformInfo.m_showUserCert; }
    static bool NeedHFP() { return m_platformInfo.m_needHFPSwitch; }

    static inline XwPlatformInfo m_platformInfo;  // read when the game starts; outlives the session
    static inline bool m_staIsOldAccount = true;  // whether the account existed before this login
};
