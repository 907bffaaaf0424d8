// Real-time fights: ranks, opening times, how the player stands.
#pragma once
#include "realtime_pvp_matching.h"

class XwRealPvpDataMgr {
public:
    static inline PVPBattleSC m_infos;
};
