// The gifts for the first purchases, as the server told of them.
#pragma once
#include <optional>

#include "first_pay_cumulative_pay_daily_packs.h"

class XwFirstRechargeData {
public:
    static bool IsShowFirstBtn();  // some are still to be had
    static inline std::optional<FristPayEventSC> m_firstPaySC;
};
