// The host application for Device::Kind::Iphone. It has no accounts, but can make the game unpack archives.
#pragma once
#include <string>

class XwIosSdkMgr {
public:
    static void SdkLogin() {}
    static std::string GetUserId() { return ""; }
    static std::string GetUserName() { return ""; }
    static std::string GetToken() { return ""; }
    static std::string GetChannelId() { return ""; }

    // Called by the host with "archive,folder[,password]". Runs in the background.
    static void unzip(const std::string& param);

    static inline bool m_haveLogined = false;
};
