#include "XwPlatformDataMgr.h"

#include "Files.h"
#include "Frames.h"
#include "Host.h"
#include "Log.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwConfig.h"

namespace {

struct Key {
    const char* name;
    std::variant<std::string XwPlatformInfo::*, int XwPlatformInfo::*, bool XwPlatformInfo::*> member;
    enum { KEPT, RESET, REQUIRED } whenAbsent = KEPT;
};
using I = XwPlatformInfo;
const Key KEYS[] = {
    {"name", &I::m_name, Key::REQUIRED},
    {"id", &I::m_id, Key::REQUIRED},
    {"3rdUserSystem", &I::m_is3rdUserSystem, Key::REQUIRED},
    {"setAccessToken", &I::m_isSetAccessToken, Key::REQUIRED},
    {"submitDataWhenLogout", &I::m_isSubmitDataWhenLogout, Key::REQUIRED},
    {"domain", &I::m_domain, Key::REQUIRED},
    {"RegisterKey", &I::m_registerKey},
    {"InnerResName", &I::m_innerResName},
    {"InnerResEncryptKey", &I::m_innerResEncryptKey, Key::RESET},
    {"InnerResPassword", &I::m_innerZipFilePassword, Key::RESET},
    {"goodIdPlatform", &I::m_goodIdPlatform},
    {"resSwitchBySDK", &I::m_isResSwitchBySDK},
    {"showBBS", &I::m_isShowBbsBtn},
    {"showRechargeBtn", &I::m_isShowRechargeBtn},
    {"CheckServerSwitchOnLaunch", &I::m_checkServerSwitchOnLaunch},
    {"adPlatform", &I::m_adPlatform},
    {"adSubPlatform", &I::m_adSubPlatform},
    {"adVersion", &I::m_adVersion},
    {"HFPSwitch", &I::m_needHFPSwitch},
    {"ReviewUI", &I::m_reviewUiType},
    {"isDoubleModels", &I::m_isDoubleModels},
    {"showPrivacy", &I::m_showPrivacy, Key::RESET},
    {"privacyType", &I::m_privacyType, Key::RESET},
    {"showUserCert", &I::m_showUserCert, Key::RESET},
    {"useSingleGame", &I::m_useSingleGame, Key::RESET},
    {"GameVersion", &I::m_gameVersion},
    {"InnerLoginBg", &I::m_innerLoginBg},
    {"AutoLoginGS", &I::m_autoLoginGS, Key::RESET},
    {"isLogoutCloseAccount", &I::m_isLogoutCloseAccount, Key::RESET},
};

}  // namespace

void XwPlatformDataMgr::LoadConfig() {
    constexpr const char* FILE = "/XwPlatform.xml";
    if (Files::Exists(FILE)) ParseConfig(XwFileUtils::ReadXmlFile(FILE, false));
}

void XwPlatformDataMgr::ParseConfig(const std::string& data) {
    if (data.empty()) return;
    std::map<std::string, std::string> values;
    Texts::Read(data, [&](std::string key, std::string value) { values[key] = value; });
    for (const Key& key : KEYS) {
        const auto value = values.find(key.name);
        if (value == values.end() && key.whenAbsent == Key::REQUIRED)
            Log::Error(std::string("the platform configuration lacks ") + key.name);
        if (value == values.end() && key.whenAbsent != Key::RESET) continue;
        const std::string text = value == values.end() ? "" : value->second;
        std::visit([&](auto member) { ConfigTables::Set(m_platformInfo.*member, text.c_str()); }, key.member);
    }
    if (!values["ChannelWord"].empty()) Frames::channelWord = values["ChannelWord"];
    for (std::string& channel : SplitText(values["notExistLogoutChannel"], ","))
        m_platformInfo.m_notExistLogoutChannelList.push_back(std::move(channel));
}

const std::string& XwPlatformDataMgr::GetGameVersion() {
    static const std::string s_own = XwFileUtils::ReadXmlFile("/Xml/Version.txt", false);
    return m_platformInfo.m_gameVersion.empty() ? s_own : m_platformInfo.m_gameVersion;
}

bool XwPlatformDataMgr::IsFakeModel() { return m_platformInfo.m_isDoubleModels && !m_staIsOldAccount; }
bool XwPlatformDataMgr::UseSingleGame() { return m_platformInfo.m_useSingleGame && XwAppManager::IsApCheck(); }
bool XwPlatformDataMgr::AutoLoginGSForAppView() { return m_platformInfo.m_autoLoginGS && XwAppManager::IsApCheck(); }
bool XwPlatformDataMgr::IsExistLogout() {
    const auto& without = m_platformInfo.m_notExistLogoutChannelList;
    return std::ranges::find(without, GetSubPlatform()) == without.end();
}
std::string XwPlatformDataMgr::GetSubPlatform() {
    return Host::IsInstalled() ? Host::Call<std::string>("GetChannelId") : "Quarle";
}
