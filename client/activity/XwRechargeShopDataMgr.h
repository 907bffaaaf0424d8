// The wheel of the recharge shop.
#pragma once

class XwRechargeShopDataMgr {
public:
    static void SetRechargeData(const RebatingRotaryTableSC& table);
};
