// The gift for a first purchase.
#pragma once
#include <optional>

#include "first_pay_cumulative_pay_daily_packs.h"

class XwFirstRechargeData {
public:
    static bool IsShowFirstBtn();  // it is still to be had
    static inline std::optional<FristPayEventSC> m_firstPaySC;
};
