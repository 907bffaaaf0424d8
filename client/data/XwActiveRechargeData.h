// What has opened by itself since the login. It is forgotten once there is nothing more to open.
#pragma once
#include "XwSingleton.h"

class XwActiveRechargeData : public XwSingleton<XwActiveRechargeData> {
public:
    bool m_isShowActive = false;  // the news
};
