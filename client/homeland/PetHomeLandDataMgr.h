// The home land's houses, farms and boss.
#pragma once
#include "HomeLandPosState.h"
#include "XwConfig.h"
#include "home_land_houses.h"

class PetHomeLandDataMgr {
public:
    static const XwConfig<HomeLandData> m_data;
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
    static int GetBossTurnLimit();
    static int GetBigAreaSceneId(int areaId);  // the map of a district
    static HomeLandPosState GetPlayerPosState(int checkPointId);

    // What stands on the map that the player has entered last.
    static inline HomelandEnterSceneSC m_scene;
};
