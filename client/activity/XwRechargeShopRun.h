// The rebate wheel.
#pragma once

class XwRechargeShopRun {
public:
    static void Create();
};
