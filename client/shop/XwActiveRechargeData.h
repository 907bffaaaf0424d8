// Whether the player has seen the recharge offer since the login.
#pragma once
#include "XwSingleton.h"

class XwActiveRechargeData : public XwSingleton<XwActiveRechargeData> {
public:
    bool m_isShowActive = false, m_isShowPanel = false;
};
