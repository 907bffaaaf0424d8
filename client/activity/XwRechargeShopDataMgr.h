// The wheel of the recharge shop.
#pragma once
namespace protocol {
struct RebatingRotaryTableSC;
}

class XwRechargeShopDataMgr {
public:
    static void SetRechargeData(const protocol::RebatingRotaryTableSC& table);
};
