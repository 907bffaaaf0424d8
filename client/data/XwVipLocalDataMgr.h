// The privileges of each VIP level, and the prices for doing something once more.
//
//     const int left = XwVipLocalDataMgr::GetLimit(XwVipLocalDataMgr::E_VN_BUYGOLD) - done;   // today
//     const int price = XwVipLocalDataMgr::VipExpendPrice(done + 1, XwVipLocalDataMgr::E_ARENASHOP);
//
// Lists are read directly from m_data.
#pragma once
#include "XwConfig.h"

class XwVipLocalDataMgr {
public:
    enum VipTypePermission : int {
#include "XwVipLocalDataMgr_VipTypePermission.inc"
    };
    static const XwConfig<XwlocalVipdataInfo> m_data;

    // ---- By VIP level
    static int GetMaxVipLv();                                               // number of levels; the first one is 0
    static int VipPrivilegeId(int vipLv);                                   // -1 if there is no such level
    static RowPtr<XwLocalVipPrivilegeData> GetVipPrivilegeInfo(int vipLv);  // or null
    static int GetVipChamResetTime(int vipLv);
    static int GetVnRecoveryTimes(int vipLv);  // free recoveries of creatures per day
    static int GetVnResetTimes(int vipLv);     // arena resets per day
    static int GetChamFastSkillVipNeed();      // VIP level that allows champion sweeps

    // ---- `vipType` is a VipTypePermission. Functions return -1 if there is no such row or column.
    static int RefreshNum(int privilegeId, int vipType);  // allowed number of times
    static int GetLimit(int vipType);                     // the same for the player
    static int VipExpendPrice(int num, int vipType);      // price of the num-th time, starting at 1

    // ---- By column: price of the num-th time on a day, starting at 1. After the last row, the price doesn't change.
    static int GetPrice(int num, int32_t XwLocalVipTimeToPriceData::*price);
    static int GetFreeTimes(int32_t XwLocalVipTimeToPriceData::*price);  // per day

    static int GetFreeCount();  // free refreshes of the notice board per day
    // The price in dew of the n-th purchase of gold on a day, and the gold that it brings. 0 if there is no such
    // purchase.
    static int GetCostCryStalCount(int buyTimes);
    static int GetBuyGoldNum(int buyTimes);

    // Unused: never called, but part of the game's design.
    static int GetHomeLandWaterTime();             // at the player's VIP level
    static int VipExpendId(int num, int vipType);  // item that pays for the num-th time; for tasks, the price itself
};
