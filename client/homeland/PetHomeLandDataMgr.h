// The home land's houses, farms and boss.
#pragma once
#include "home_land_login_boss.h"

class PetHomeLandDataMgr {
public:
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
    static inline HomelandBossInfoSC m_homelandBossInfo;
    static const HomelandBossLocalInfo* GetBossLocalInfo(int bossId);  // none: no such row
    static int GetBossTurnLimit();                                     // of the present boss
};
