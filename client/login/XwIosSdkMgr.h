// The host on the other kind of phone: it knows no accounts, and has archives unpacked.
#pragma once
#include <atomic>
#include <string>

class XwIosSdkMgr {
public:
    static void SdkLogin() {}
    static std::string GetUserId() { return ""; }
    static std::string GetUserName() { return ""; }
    static std::string GetToken() { return ""; }
    static std::string GetChannelId() { return ""; }

    static void Listen();                         // to the host
    static void unzip(const std::string& param);  // "archive,folder[,password]", in the background

    static inline bool m_haveLogined = false;
    enum UnzipState { IDLE = 0, DONE = 1, FAILED = -1, REFUSED = -2 };
    static inline std::atomic<int> mUnzipState = IDLE;
    static inline std::atomic<double> mStaPercent = 0;  // 0 to 1
};
