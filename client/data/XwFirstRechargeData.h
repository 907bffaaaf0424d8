// The gifts for the first purchases, as the server told of them.
#pragma once
#include <optional>

#include "XwSingleton.h"
#include "first_pay_cumulative_pay_daily_packs.h"

class XwFirstRechargeData : public XwSingleton<XwFirstRechargeData> {
public:
    void SetFirstPay(const FristPayEventSC& state);
    static bool IsShowFirstBtn();  // some are still to be had
    static bool IsOfUse();         // can be paid for here, or has been
    std::optional<FristPayEventSC> m_firstPaySC;
    bool m_isChanged = false;  // since the state before
};
