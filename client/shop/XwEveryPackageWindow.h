// The bags of the day.
#pragma once
#include "first_pay_cumulative_pay_daily_packs.h"

class XwEveryPackageWindow {
public:
    static void CreateWindow(const DdGiftPackSC& packs);
    static bool IsOpen();
};
