// The gift for a first purchase.
#pragma once
#include "first_pay_cumulative_pay_daily_packs.h"

class XwFirstRechargeData {
public:
    static inline rec::Maybe<FristPayEventSC> m_firstPaySC;
};
