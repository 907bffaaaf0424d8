// The home land's houses, farms and boss.
#pragma once
#include "HomeLandPosState.h"
#include "XwConfig.h"
#include "home_land_farm.h"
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
    static int GetRealSceneIdByAreaId(int areaId, int houseId);  // the map of a house
    static int GetHouseOwnerId(int areaId, int houseId);         // 0: nobody's
    static bool CurrentHouseIsMine();
    static bool GetHouseOwnerMainPlayerIn();  // the house that the player is in belongs to somebody

    // What stands on the map that the player has entered last.
    static inline HomelandEnterSceneSC m_scene;
    static inline rec::List<Farm> m_houseFarmInfo;  // the fields of the house
    static void UpdateSeverHomeLandAreaInfo(const rec::List<HomelandArea>& areas);
};
