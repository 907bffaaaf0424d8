// The button of the event that rewards purchases.
#pragma once
#include "first_pay_cumulative_pay_daily_packs.h"

class XwFlickerBtn {
public:
    static inline AccPaGetEventSC m_data;
};
