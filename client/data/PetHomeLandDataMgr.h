// The home land's districts, houses, farms and boss: the config tables and the state last sent by the server.
//
//     const auto sale = PetHomeLandDataMgr::GetHouseTenderInfo(areaId, houseId);   // null if unknown
//
// Lists without a function of their own are read directly from the tables: m_data->m_TrainingRoomList.
#pragma once
#include <vector>

#include "HomeLandPosState.h"
#include "XwConfig.h"
#include "home_land_boss.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_scene.h"
#include "home_land_tables.h"

class PetHomeLandDataMgr {
public:
    static const XwConfig<HomeLandData> m_data;

    // ---- Districts, grouped by the part of the home land that they belong to, in the order of the table
    using Part = std::vector<const HomeLandAreaInfoItem*>;
    static std::vector<Part> GetParts();
    static RowPtr<HomeLandAreaInfoItem> GetAreaInfoByAreaId(int areaId);
    static int GetAreaPlayerLimit(int areaId);
    static int GetBigAreaSceneId(int areaId);  // scene id of the district's map
    static int GetMainPlayerBigAreaSceneId();  // the same for the district that the player is in

    // ---- Houses
    static RowPtr<HomeLandTender> GetHouseTenderInfo(int areaId, int houseId);  // how it is sold
    static RowPtr<HomeLandHouse> GetHouseInfo(int houseType);
    static RowPtr<HomeLandHouse> GetHouseInfo(int areaId, int houseId);
    // Scene id of a house, or of the district if houseId is 0. Returns 0 if unknown.
    static int GetRealSceneIdByAreaId(int areaId, int houseId);
    static HomeLandPosState GetPlayerPosState(int checkPointId);

    // ---- Farms, furniture
    static RowPtr<HomeLandPlant> GetFarmPlantInfoById(int plantId);
    static RowPtr<HomeLandFarmStatus> GetLandStatusInfoById(int statusId);
    static RowPtr<HomeLandTrainingRoom> GetLandRoomId(int roomId);
    static std::vector<const HomeFurnitureData*> GetFrunitureDataListByType(int type);
    static RowPtr<HomeFurnitureData> GetFurnitureDataById(int id);

    // ---- The boss
    static RowPtr<HomelandBossLocalInfo> GetBossLocalInfo(int bossId);
    static int GetBossTurnLimit();  // of the current boss
    static void SetHomelandBossInfo(const HomelandBossInfoSC& info);
    static inline HomelandBossInfoSC m_homelandBossInfo;

    // ---- State last sent by the home land's server
    static void UpdateSeverHomeLandAreaInfo(const rec::List<HomelandArea>& areas);
    static const HomelandArea* GetCurrHomeLandAreaInfo();      // where the player is; null if not received yet
    static PlayerId GetHouseOwnerId(int areaId, int houseId);  // 0 if it has no owner
    static PlayerId GetHouseOwnerMainPlayerIn();               // owner of the house that the player is at
    static bool CurrentHouseIsMine();                          // whether the player owns it
    static void UpdateFarmInfo(const Farm& farm);              // updates an entry of m_houseFarmInfo
    static inline rec::List<HomelandArea> m_allServerHomeLandAreasInfos;  // empty outside the home land
    static inline HomelandEnterSceneSC m_scene;     // the content of the map that the player entered last
    static inline rec::List<Farm> m_houseFarmInfo;  // the fields of the current house
};
