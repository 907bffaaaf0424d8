// What each VIP level allows more of, and what doing things once more costs.
//
//     const int left = XwVipLocalDataMgr::GetLimit(XwVipLocalDataMgr::E_VN_BUYGOLD) - done;   // today
//     const int price = XwVipLocalDataMgr::VipExpendPrice(done + 1, XwVipLocalDataMgr::E_ARENASHOP);
//
// The lists of the table are read from m_data, in the order of the file.
#pragma once
#include "XwConfig.h"

class XwVipLocalDataMgr {
public:
    enum VipTypePermission : int {
#include "XwVipLocalDataMgr_VipTypePermission.inc"
    };
    static const XwConfig<XwlocalVipdataInfo> m_data;

    // ---- By VIP level
    static int GetMaxVipLv();                                              // how many levels there are; the first is 0
    static int VipPrivilegeId(int vipLv);                                  // -1: there is no such level
    static const XwLocalVipPrivilegeData* GetVipPrivilegeInfo(int vipLv);  // or none
    static int GetVipChamResetTime(int vipLv);
    static int GetVnRecoveryTimes(int vipLv);  // free recoveries of creatures a day
    static int GetVnResetTimes(int vipLv);     // of the arena
    static int GetChamFastSkillVipNeed();      // from which level on champion sweeps are allowed
    static int GetHomeLandWaterTime();         // for the player

    // ---- By VipTypePermission; -1: no such row, or nothing of that kind in it
    static int RefreshNum(int privilegeId, int vipType);  // how often
    static int GetLimit(int vipType);                     // how often the player may
    static int VipExpendPrice(int num, int vipType);      // of the num-th time, from 1
    static int VipExpendId(int num, int vipType);         // what it is paid with; of tasks the price itself

    // ---- By column: what the num-th time of a day costs, from 1; the last price stays
    static int GetPrice(int num, int32_t XwLocalVipTimeToPriceData::*price);
    static int GetFreeTimes(int32_t XwLocalVipTimeToPriceData::*price);  // a day

    static int GetFreeCount();  // new offers of reward tasks that cost nothing
    // The n-th purchase of gold in a day: diamonds, and what they buy. 0: there is no such.
    static int GetCostCryStalCount(int buyTimes);
    static int GetBuyGoldNum(int buyTimes);
};
