// Which windows have opened by themselves since the login. Released once there are no more to open.
#pragma once
#include "XwSingleton.h"

class XwActiveRechargeData : public XwSingleton<XwActiveRechargeData> {
public:
    bool m_isShowActive = false;  // the news window
};
