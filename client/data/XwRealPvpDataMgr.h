// Real-time fights: how the player stands, the ranks, and when each kind is open.
#pragma once
#include <string>

#include "XwSingleton.h"
#include "balance_battle.h"
#include "realtime_pvp_matching.h"

class XwRealPvpDataMgr : public XwSingleton<XwRealPvpDataMgr> {
public:
    // As the server told it last.
    PVPBattleSC m_infos;           // one against one
    PeakBattleSC m_peak;           // three teams of three
    BalanceBattleInfo m_jdlsData;  // with lent creatures
    int m_teamLevel = 0;           // rank of two against two

    // Opening times of a day, "12:00-14:00  19:00-21:00"
    static std::string GetPvpConfigTimeDay();
    static std::string GetRoyalConfigTimeDay();
    static std::string GetRoyalSDConfigTimeDay();

    static std::string GetName(int rank);  // of ranks from 1; empty for others
};
