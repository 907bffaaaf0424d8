// Data about the player for the host application, as JSON.
#pragma once
#include <cstdint>
#include <string>

struct SdkFuncCreateRoleInfo {
    static std::string Create(int gender = 1);
};
struct SdkFuncPurchaseParamInfo {
    static std::string Create(const std::string& goodId, const std::string& orderId, const std::string& price,
                              const std::string& extraData, const std::string& goodName, bool isFirstPay);
};
struct SdkFuncRoleLvUpInfo {
    static std::string Create();
};
struct SdkFuncSubmitDataInfo {
    static std::string Create(const std::string& extVal = "0");
};
struct SdkFuncSubmitEvent {
    static std::string Create(const std::string& eventName, const std::string& eventParam = "",
                              const std::string& eventType = "l", const std::string& eventLevel = "4");
};
