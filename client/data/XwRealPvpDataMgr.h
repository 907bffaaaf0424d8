// Live fights: the player's ranks, the names of ranks, and opening times.
#pragma once
#include <string>

#include "XwSingleton.h"
#include "balance_battle.h"
#include "live_fight_matching.h"

class XwRealPvpDataMgr : public XwSingleton<XwRealPvpDataMgr> {
public:
    // As last sent by the server.
    PVPBattleSC m_infos;           // one against one
    PeakBattleSC m_peak;           // three teams of three
    BalanceBattleInfo m_jdlsData;  // with borrowed creatures
    int m_teamLevel = 0;           // rank in fights of two against two

    // Opening times of a day, "12:00-14:00  19:00-21:00"
    static std::string GetPvpConfigTimeDay();
    static std::string GetRoyalConfigTimeDay();
    static std::string GetRoyalSDConfigTimeDay();

    static std::string GetName(int rank);  // ranks start at 1; "" for others
};
