// The rebate wheel, as last sent by the server. Purchases bring turns of the wheel, and each turn returns a part of the
// money.
#pragma once
#include "XwSingleton.h"
#include "prize_wheels.h"

class XwRechargeShopDataMgr : public XwSingleton<XwRechargeShopDataMgr> {
public:
    static void SetRechargeData(const RebatingRotaryTableSC& table);
    static double GetLeft();  // seconds

    RebatingRotaryTableSC m_table;

private:
    double m_end = 0;  // in Time::Real()
};
