// The host on the other kind of phone: it knows no accounts, and has archives unpacked.
#pragma once
#include <string>

class XwIosSdkMgr {
public:
    static void SdkLogin() {}
    static std::string GetUserId() { return ""; }
    static std::string GetUserName() { return ""; }
    static std::string GetToken() { return ""; }
    static std::string GetChannelId() { return ""; }

    static void unzip(const std::string& param);  // as the host asks: "archive,folder[,password]", in the background

    static inline bool m_haveLogined = false;
};
