#include "XwAndroidSdkMgr.h"

#include "Host.h"

static std::string Ask(const char* method, const char* without) {
    return Host::IsInstalled() ? Host::Call<std::string>(method) : without;
}

std::string XwAndroidSdkMgr::SdkGetPlatformData() { return Ask("GetPlatformData", ""); }
std::string XwAndroidSdkMgr::SdkGetChannelId() { return Ask("GetChannelId", "Quarle"); }
std::string XwAndroidSdkMgr::SdkGetImei() { return Ask("GetImei", "000000"); }
void XwAndroidSdkMgr::SdkInitICG(const std::string& mobileNum) { Host::Call("InitICG", mobileNum); }
