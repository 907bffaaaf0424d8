#include "PetHomeLandDataMgr.h"

#include "HasRoom.h"
#include "Messenger.h"
#include "PetHomeLandSysMgr.h"
#include "XwSingleton.h"
#include "named_places.h"

static const Singletons::ResetAtLogin s_reset(PetHomeLandDataMgr::m_homelandBossInfo, PetHomeLandDataMgr::m_scene,
                                              PetHomeLandDataMgr::m_allServerHomeLandAreasInfos,
                                              PetHomeLandDataMgr::m_houseFarmInfo);

using Self = PetHomeLandDataMgr;
using Home = PetHomeLandSysMgr;

const XwConfig<HomeLandData> Self::m_data("/Xml/RC2/homeland.pb");

// ---- Districts

std::vector<Self::Part> Self::GetParts() {
    std::vector<Part> parts;
    for (const HomeLandAreaInfoItem& area : m_data->m_areaInfoList) {
        const auto part =
            std::ranges::find(parts, area.m_partId, [](const Part& other) { return other.front()->m_partId; });
        if (part == parts.end()) parts.push_back({&area});
        else part->push_back(&area);
    }
    return parts;
}
RowPtr<HomeLandAreaInfoItem> Self::GetAreaInfoByAreaId(int areaId) {
    return FindRow(m_data->m_areaInfoList, &HomeLandAreaInfoItem::m_areaId, areaId);
}
int Self::GetAreaPlayerLimit(int areaId) {
    constexpr int USUAL = 50;
    const auto area = GetAreaInfoByAreaId(areaId);
    return area ? area->m_numberLimit : USUAL;
}
int Self::GetBigAreaSceneId(int areaId) {
    const auto area = GetAreaInfoByAreaId(areaId);
    return area ? area->m_mapId : Named::OWN_STREET;
}
int Self::GetMainPlayerBigAreaSceneId() { return GetBigAreaSceneId(Home::m_homeLandAreaId); }

// ---- Houses

RowPtr<HomeLandTender> Self::GetHouseTenderInfo(int areaId, int houseId) {
    return FindRow(m_data->m_HouseTenderList,
                   [=](const HomeLandTender& house) { return house.m_areaId == areaId && house.m_houseId == houseId; });
}
RowPtr<HomeLandHouse> Self::GetHouseInfo(int houseType) {
    return FindRow(m_data->m_HouseList, &HomeLandHouse::m_houseType, houseType);
}
RowPtr<HomeLandHouse> Self::GetHouseInfo(int areaId, int houseId) {
    const auto tender = GetHouseTenderInfo(areaId, houseId);
    return tender ? GetHouseInfo(tender->m_houseType) : nullptr;
}
int Self::GetRealSceneIdByAreaId(int areaId, int houseId) {
    if (houseId) {
        const auto house = GetHouseInfo(areaId, houseId);
        return house ? house->m_outHouseSceneId : 0;
    }
    const auto area = GetAreaInfoByAreaId(areaId);
    return area ? area->m_mapId : 0;
}
HomeLandPosState Self::GetPlayerPosState(int checkPointId) {
    const auto isOf = [=](int HomeLandHouse::*map) { return FindRow(m_data->m_HouseList, map, checkPointId); };
    if (checkPointId == GetMainPlayerBigAreaSceneId()) return HomeLandPosState::E_In_Big_Area;
    if (isOf(&HomeLandHouse::m_outHouseSceneId)) return HomeLandPosState::E_In_Out_House;
    if (isOf(&HomeLandHouse::m_inHouseSceneId)) return HomeLandPosState::E_In_In_House;
    return HomeLandPosState::E_In_Big_Area;
}

// ---- Farms, furniture

RowPtr<HomeLandPlant> Self::GetFarmPlantInfoById(int plantId) {
    return FindRow(m_data->m_FarmPlantList, &HomeLandPlant::m_plantId, plantId);
}
RowPtr<HomeLandFarmStatus> Self::GetLandStatusInfoById(int statusId) {
    return FindRow(m_data->m_FarmStatusList, &HomeLandFarmStatus::m_statusId, statusId);
}
RowPtr<HomeLandTrainingRoom> Self::GetLandRoomId(int roomId) {
    return FindRow(m_data->m_TrainingRoomList, &HomeLandTrainingRoom::m_trainingRoomId, roomId);
}
std::vector<const HomeFurnitureData*> Self::GetFrunitureDataListByType(int type) {
    return FindRows(m_data->m_homelandFurnitureData,
                    [=](const HomeFurnitureData& piece) { return piece.furnitureType == type; });
}
RowPtr<HomeFurnitureData> Self::GetFurnitureDataById(int id) {
    return FindRow(m_data->m_homelandFurnitureData, &HomeFurnitureData::furnitureId, id);
}

// ---- The boss

void Self::SetHomelandBossInfo(const HomelandBossInfoSC& info) { m_homelandBossInfo = info; }
RowPtr<HomelandBossLocalInfo> Self::GetBossLocalInfo(int bossId) {
    return FindRow(m_data->m_homelandBossInfoList, &HomelandBossLocalInfo::m_bossId, bossId);
}
int Self::GetBossTurnLimit() {
    constexpr int NONE = 999;
    const auto boss = GetBossLocalInfo(m_homelandBossInfo.bossId);
    return boss ? boss->m_turnLimit : NONE;
}

// ---- State sent by the server

void Self::UpdateSeverHomeLandAreaInfo(const rec::List<HomelandArea>& areas) {
    auto& all = m_allServerHomeLandAreasInfos;
    const bool isFirst = all.empty();
    for (const HomelandArea& area : areas) {
        const auto known = std::ranges::find(all, area.areaId, &HomelandArea::areaId);
        if (known == all.end()) {
            if (HasRoom(all)) all.push_back(area);
            continue;
        }
        known->soldNum = area.soldNum;
        for (const HomelandHouse& house : area.houses) {
            const auto old = std::ranges::find(known->houses, house.houseId, &HomelandHouse::houseId);
            if (old != known->houses.end()) *old = house;
        }
    }
    if (!isFirst) Messenger::Broadcast(XwMacro::CAST_HOMELAND_AREA_UPDATE);
}
const HomelandArea* Self::GetCurrHomeLandAreaInfo() {
    return FindRow(m_allServerHomeLandAreasInfos, &HomelandArea::areaId, Home::m_homeLandAreaId);
}
PlayerId Self::GetHouseOwnerId(int areaId, int houseId) {
    const auto* area = FindRow(m_allServerHomeLandAreasInfos, &HomelandArea::areaId, areaId);
    const auto house = area ? FindRow(area->houses, &HomelandHouse::houseId, houseId) : nullptr;
    return house ? house->ownerId : PlayerId();
}
PlayerId Self::GetHouseOwnerMainPlayerIn() { return GetHouseOwnerId(Home::m_homeLandAreaId, Home::m_homeLandHouseId); }
bool Self::CurrentHouseIsMine() {
    return std::ranges::any_of(Home::m_myHousesInfo, [](const HomelandMyHouse& house) {
        return house.areaId == Home::m_homeLandAreaId && house.houseId == Home::m_homeLandHouseId;
    });
}
void Self::UpdateFarmInfo(const Farm& farm) {
    const auto known = std::ranges::find(m_houseFarmInfo, farm.farmId, &Farm::farmId);
    if (known != m_houseFarmInfo.end()) *known = farm;
}
