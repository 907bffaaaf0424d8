#include "XwSdkMgr.h"

#include "Log.h"
#include "Messenger.h"
#include "XwAndroidSdkMgr.h"

void XwSdkMgr::GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay) {
    XwAndroidSdkMgr::GetOrderId(goodId, price, goodName, isFirstPay);
}
void XwSdkMgr::OnPurchaseSuccSubmit(int recvCrystal) { XwAndroidSdkMgr::SdkOnPurchaseSucc(recvCrystal); }
void XwSdkMgr::SubmitEvent(const std::string& eventName, const std::string& eventParam) {
    XwAndroidSdkMgr::SubmitEvent(eventName, eventParam);
}

std::string XwSdkMgr::GetSubChannelId() { return XwAndroidSdkMgr::SdkGetChannelId(); }
std::string XwSdkMgr::GetImei() { return XwAndroidSdkMgr::SdkGetImei(); }
std::string XwSdkMgr::GetCoverFileName() { return XwAndroidSdkMgr::SdkGetCoverFileName(); }
std::string XwSdkMgr::GetLoadingFileName() { return XwAndroidSdkMgr::SdkGetLoadingFileName(); }
bool XwSdkMgr::IsIphoneX() { return XwAndroidSdkMgr::IsLikeIphoneX(); }

void XwSdkMgr::EnterCustomerService() {
    Log::Error("Enter sdk's customer service...");
    XwAndroidSdkMgr::EnterCustomerService();
}
void XwSdkMgr::SetCustomerServiceRP(int count) {
    m_customerServiceRedPointNum = count;
    Messenger::Broadcast(XwMacro::UPDATE_CUSTOMER_SERVICE_RP);
}
