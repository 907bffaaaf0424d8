// The home land's houses, farms and boss.
#pragma once
#include "HomeLandPosState.h"
#include "XwConfig.h"
#include "home_land_houses.h"
#include "home_land_login_boss.h"

class PetHomeLandDataMgr {
public:
    static const XwConfig<HomeLandData> m_data;
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
    static inline HomelandBossInfoSC m_homelandBossInfo;
    static const HomelandBossLocalInfo* GetBossLocalInfo(int bossId);  // none: no such row
    static int GetBossTurnLimit();                                     // of the present boss
    static int GetBigAreaSceneId(int areaId);                          // the map of a district
    static HomeLandPosState GetPlayerPosState(int checkPointId);

    // What stands on the map that the player has entered last.
    static inline HomelandEnterSceneSC m_scene;
};
