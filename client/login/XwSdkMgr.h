// What the shop and the statistics of the platform are told.
#pragma once
#include <string>

class XwSdkMgr {
public:
    static void SubmitEvent(const std::string& eventName);
};
