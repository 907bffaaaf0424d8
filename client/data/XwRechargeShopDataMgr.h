// The rebate wheel as the server told it last: what has been bought for money brings turns, and each turn some of it
// back.
#pragma once
#include "XwSingleton.h"
#include "prize_wheels.h"

class XwRechargeShopDataMgr : public XwSingleton<XwRechargeShopDataMgr> {
public:
    static void SetRechargeData(const RebatingRotaryTableSC& table);
    static double GetLeft();  // seconds

    RebatingRotaryTableSC m_table;

private:
    double m_end = 0;  // of Time::Real
};
