// The home land's districts, houses, farms and boss: its tables, and what the servers told last.
//
//     const HomeLandTender* sale = PetHomeLandDataMgr::GetHouseTenderInfo(areaId, houseId);   // none: no such house
//
// Lists that stand for themselves are read from the tables: m_data->m_TrainingRoomList.
#pragma once
#include <vector>

#include "HomeLandPosState.h"
#include "XwConfig.h"
#include "home_land.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_login_boss.h"

class PetHomeLandDataMgr {
public:
    static const XwConfig<HomeLandData> m_data;

    // ---- Districts. Those of one part of the land stand together, in the order of the table.
    using Part = std::vector<const HomeLandAreaInfoItem*>;
    static std::vector<Part> GetParts();
    static const HomeLandAreaInfoItem* GetAreaInfoByAreaId(int areaId);
    static int GetAreaPlayerLimit(int areaId);
    static int GetBigAreaSceneId(int areaId);  // the map of a district
    static int GetMainPlayerBigAreaSceneId();  // of the one that the player is in

    // ---- Houses
    static const HomeLandTender* GetHouseTenderInfo(int areaId, int houseId);  // how it is sold
    static const HomeLandHouse* GetHouseInfo(int houseType);
    static const HomeLandHouse* GetHouseInfo(int areaId, int houseId);
    static int GetRealSceneIdByAreaId(int areaId, int houseId);  // the map of a house, or of a district; 0: none
    static HomeLandPosState GetPlayerPosState(int checkPointId);

    // ---- Farms, furniture
    static const HomeLandPlant* GetFarmPlantInfoById(int plantId);
    static const HomeLandFarmStatus* GetLandStatusInfoById(int statusId);
    static const HomeLandTrainingRoom* GetLandRoomId(int roomId);
    static std::vector<const HomeFurnitureData*> GetFrunitureDataListByType(int type);
    static const HomeFurnitureData* GetFurnitureDataById(int id);

    // ---- The boss
    static const HomelandBossLocalInfo* GetBossLocalInfo(int bossId);
    static int GetBossTurnLimit();  // of the present boss
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
    static inline HomelandBossInfoSC m_homelandBossInfo;

    // ---- As the home land's server told it last
    static void UpdateSeverHomeLandAreaInfo(const rec::List<HomelandArea>& areas);
    static const HomelandArea* GetCurrHomeLandAreaInfo();                 // where the player is; none: not told yet
    static int GetHouseOwnerId(int areaId, int houseId);                  // 0: nobody's
    static int GetHouseOwnerMainPlayerIn();                               // of the house that the player is at
    static bool CurrentHouseIsMine();                                     // that one
    static void UpdateFarmInfo(const Farm& farm);                         // one of m_houseFarmInfo
    static inline rec::List<HomelandArea> m_allServerHomeLandAreasInfos;  // empty: outside
    static inline HomelandEnterSceneSC m_scene;     // what stands on the map that the player has entered last
    static inline rec::List<Farm> m_houseFarmInfo;  // the fields of the house
};
