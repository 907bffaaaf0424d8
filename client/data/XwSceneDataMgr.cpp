// The config tables: areas, NPCs, ways between areas, wild creatures.
#include "XwSceneDataMgr.h"

#include <algorithm>
#include <iterator>

#include "Format.h"
#include "Log.h"
#include "NpcType.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSingleton.h"
#include "XwUtils.h"
#include "area_tables.h"
#include "encounter_tables.h"
#include "named_places.h"
#include "npc_tables.h"
#include "scene_root.h"
#include "treasure_hunt_tables.h"
#include "weather_tables.h"

static const Singletons::ResetAtLogin s_reset(XwSceneDataMgr::UnCatchPetList, XwSceneDataMgr::MythicalAppearList);

const int XwSceneDataMgr::CST_FIRST_SCENE_ID = Named::TOWN;

using AreaPortal = XwLocalAreaPortal::AreaPortal;

namespace {

constexpr int MYTHICAL = 6;  // XwLocalEnemyInfo::m_type

// New accounts on some platforms see other pictures of NPCs.
void ShowOtherPeople(XwLocalSceneInfo& scene) {
    if (!XwPlatformDataMgr::IsFakeModel()) return;
    for (XwLocalNpc& npc : scene.m_NpcList)
        if (!npc.m_NpcFakeResName.empty()) npc.m_NpcResName = npc.m_NpcFakeResName;
}

const XwConfig<XwLocalSceneInfo> s_file("/Xml/RC2/scene.pb", ShowOtherPeople);
const XwModelManager s_areas(s_file, &XwLocalSceneInfo::m_VNAreaInfoList, &XwLocalVNAreaInfo::m_id);
const XwModelManager s_grass(s_file, &XwLocalSceneInfo::m_GrassInfoList, &XwLocalVnGrassInfo::m_grassId);

// In some tables, a later row replaces an earlier one with the same id.
template <class Row, class Field>
RowPtr<Row> FindLastRow(const rec::List<Row>& rows, Field Row::*field, int value) {
    const auto found = std::find_if(rows.rbegin(), rows.rend(), [&](const Row& row) { return row.*field == value; });
    return found == rows.rend() ? nullptr : &*found;
}

int Current() { return XwSceneDataMgr::Instance->m_CurrentSceneId; }

}  // namespace

// ---- Areas and worlds
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetAreaInfo(int areaId) { return s_areas.Get(areaId); }
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetAreaInfo(const std::string& areaId) {
    return GetAreaInfo(XwUtils::ParseInt(areaId));
}
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetCheckPointInfo(const std::string& areaName) {
    return FindRow(s_areas.All(), &XwLocalVNAreaInfo::m_areaName, areaName);
}
int XwSceneDataMgr::GetAreaInfoId(const std::string& areaName) {
    const auto area = GetCheckPointInfo(areaName);
    return area ? area->m_id : 0;
}
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetCurrentAreaInfo() { return GetAreaInfo(Instance->m_currentCheckPointId); }
bool XwSceneDataMgr::IsCurAreaType(int type) {
    const auto area = GetCurrentAreaInfo();
    return area && area->m_areaType == type;
}
bool XwSceneDataMgr::IsCurScene(int sceneId) { return sceneId == Current(); }

int XwSceneDataMgr::GetAreaType(int areaId) {
    const auto area = GetAreaInfo(areaId ? areaId : Current());
    return area ? area->m_areaType : -1;
}
bool XwSceneDataMgr::CheckAreaTypeIfTown(int areaId) { return GetAreaType(areaId) == SceneType_Town; }
bool XwSceneDataMgr::CheckAreaTypeIfSociaty(int areaId) { return GetAreaType(areaId) == SceneType_Sociaty; }
bool XwSceneDataMgr::CheckCheckPointInScene(int checkPointId) {
    const auto area = GetAreaInfo(checkPointId);
    return area && area->m_worldId == Current();
}

SpeciesId XwSceneDataMgr::IsExistSpePet(int areaId) {
    const auto area = GetAreaInfo(areaId);
    return area ? area->m_areaSpePet : SpeciesId();
}
int XwSceneDataMgr::GetSpePetTipsShowDir(int areaId) {
    const auto area = GetAreaInfo(areaId);
    return area ? area->m_areaTagRotation : -1;
}
const rec::List<XwLocalVNWorldInfo>& XwSceneDataMgr::GetVnWorldList() { return s_file->m_VNWorldInfoList; }
const rec::List<XwLocalVNAreaInfo>& XwSceneDataMgr::GetAllCheckPointInfo() { return s_areas.All(); }
std::vector<const XwLocalVNAreaInfo*> XwSceneDataMgr::GetVnAreaList(int worldId) {
    return FindRows(s_areas.All(), [=](const XwLocalVNAreaInfo& area) { return area.m_worldId == worldId; });
}
std::vector<const XwLocalVNAreaInfo*> XwSceneDataMgr::GetCurrentMapCheckPointList() { return GetVnAreaList(Current()); }

std::vector<std::string> XwSceneDataMgr::GetAllAreasByMainAreaId(int mainAreaId) {
    std::vector<std::string> ids{std::to_string(mainAreaId)};
    for (const XwLocalVNAreaInfo* area : GetVnAreaList(mainAreaId))
        if (area->m_areaType == SceneType_Room) ids.push_back(std::to_string(area->m_id));
    return ids;
}
std::vector<std::string> XwSceneDataMgr::GetMapResNameByMapIdList(const std::vector<std::string>& mapIds) {
    std::vector<std::string> names;
    for (const std::string& id : mapIds)
        if (const auto area = GetAreaInfo(id)) names.push_back(std::to_string(area->m_mapResName));
    return names;
}
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetSceneManCheckPoint(int sceneId) {
    return FindRow(s_areas.All(),
                   [=](const XwLocalVNAreaInfo& area) { return area.m_displayWorldMap && area.m_worldId == sceneId; });
}
int XwSceneDataMgr::GetAtlasRewardId() {
    const auto area = GetAreaInfo(Current());
    return area ? area->m_AtlasRewardId : 0;
}
bool XwSceneDataMgr::IsCurrSceneHideGrasses() { return Current() == 110600032 || Current() == 110600033; }

// ---- Conditions for areas
RowPtr<XwLocalUnLockCondition> XwSceneDataMgr::GetUnLockCondition(int conditionId) {
    return FindLastRow(s_file->m_UnLockConditionList, &XwLocalUnLockCondition::m_id, conditionId);
}

bool XwSceneDataMgr::ContentConditionForCheckPointId(int checkPointId, RowPtr<XwLocalVNAreaInfo> area) {
    return checkPointId != 0 && GetLockPoint(checkPointId, area);
}
bool XwSceneDataMgr::GetLockPoint(int checkPointId, RowPtr<XwLocalVNAreaInfo> area) {
    if (!area) area = GetAreaInfo(checkPointId);
    return area && !IsContentCondition(area->m_unlockCondition);
}

// ---- NPCs
const rec::List<XwLocalNpc>& XwSceneDataMgr::GetAllLocalNpcInfo() { return s_file->m_NpcList; }
RowPtr<XwLocalNpc> XwSceneDataMgr::GetNpcInfo(int npcId) {
    return FindLastRow(s_file->m_NpcList, &XwLocalNpc::m_id, npcId);
}
std::vector<const XwLocalNpc*> XwSceneDataMgr::GetSceneNpcInfo(int sceneId) {
    return FindRows(s_file->m_NpcList, [=](const XwLocalNpc& npc) { return npc.m_areaId == sceneId; });
}
std::vector<const XwLocalNpc*> XwSceneDataMgr::GetCheckPointNpcInfo(int checkPointId) {
    return FindRows(s_file->m_NpcList, [=](const XwLocalNpc& npc) { return npc.m_checkPointId == checkPointId; });
}
std::vector<const XwLocalNpc*> XwSceneDataMgr::GetChapterNpcList(int areaId) {
    auto fights = FindRows(s_file->m_NpcList, [=](const XwLocalNpc& npc) {
        return npc.m_areaId == areaId && npc.m_type == NpcType::NpcType_Battle && npc.m_movieTouchNpc == 0;
    });
    SortNpc(fights);
    return fights;
}
void XwSceneDataMgr::SortNpc(std::vector<const XwLocalNpc*>& npcs) {
    std::ranges::stable_sort(npcs, {}, &XwLocalNpc::m_id);
}
bool XwSceneDataMgr::IsInNpcList(int npcId) {
    return std::ranges::any_of(s_file->m_NpcList, [=](const XwLocalNpc& npc) {
        return npc.m_id == npcId && npc.m_type != NpcType::NpcType_Champion;
    });
}
const rec::List<int32_t>* XwSceneDataMgr::GetNpcPetList(int petListId) {
    const auto pets = FindRow(s_file->m_NpcPetList, &XwLocalNpcPet::m_petListId, petListId);
    return pets ? &pets->m_pet : nullptr;
}

// ---- Ways between areas
RowPtr<AreaPortal> XwSceneDataMgr::GetAreaPortalInfo(const std::string& portalName) {
    for (const XwLocalAreaPortal& group : s_file->m_AreaPortalList)
        if (const auto portal = FindRow(group.m_AreaPortalList, &AreaPortal::m_portalName, portalName)) return portal;
    return nullptr;
}
const rec::List<AreaPortal>* XwSceneDataMgr::GetAreaPortalList(int sceneId) {
    const auto area = GetAreaInfo(sceneId);
    return area ? &area->m_AreaPortalList : nullptr;
}
RowPtr<AreaPortal> XwSceneDataMgr::GetPortalByName(int areaId, const std::string& portalName) {
    const auto* portals = GetAreaPortalList(areaId);
    return portals ? FindRow(*portals, &AreaPortal::m_portalName, portalName) : nullptr;
}
std::string XwSceneDataMgr::GetTargetPortalNameByEnterPortal(int areaId, const std::string& enterPortalName) {
    if (const auto portal = GetPortalByName(areaId, enterPortalName)) return portal->m_targetPortalName;
    Log::Error(Format("通过进入的传送门获取目标传送门的名称失败, areaId={0}, enterName={1}", areaId, enterPortalName));
    return "";
}

// ---- Rewards
RowPtr<XwLocalVNAreaRewardInfo> XwSceneDataMgr::GetAreaRewardInfo(int rewardId) {
    return FindRow(s_file->m_areaRewardList, &XwLocalVNAreaRewardInfo::m_areaRewardId, rewardId);
}
int XwSceneDataMgr::GetDexReward(int progress) {
    const auto reward = FindRow(s_file->m_dexRewardList, &XwLocalDexRewardInfo::m_petDexProgress, progress);
    return reward ? reward->m_petDexReward : 0;
}
int XwSceneDataMgr::GetMaxDexCount() {
    return s_file->m_dexRewardList.empty() ? 0 : s_file->m_dexRewardList.back().m_petDexProgress;
}
int XwSceneDataMgr::GetMaxDexReward() {
    return s_file->m_dexRewardList.empty() ? 0 : s_file->m_dexRewardList.back().m_petDexReward;
}

// ---- Wild creatures and their grass
const rec::List<XwLocalAppearPet>& XwSceneDataMgr::GetAllAppearPetList() { return s_file->m_AppearPetList; }
std::vector<const XwLocalAppearPet*> XwSceneDataMgr::GetPetAppearData(int areaId) {
    return FindRows(s_file->m_AppearPetList, [=](const XwLocalAppearPet& pet) { return pet.m_areaId == areaId; });
}
std::vector<const XwLocalAppearPet*> XwSceneDataMgr::GetAreaAppearPetList() { return GetPetAppearData(Current()); }
RowPtr<XwLocalAppearPet> XwSceneDataMgr::GetAppearSpecialPet(int enemyId) {
    return FindRow(s_file->m_AppearPetList, &XwLocalAppearPet::m_id, enemyId);
}
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetEnemyAppearArea(int enemyId) {
    const auto pet = FindLastRow(s_file->m_AppearPetList, &XwLocalAppearPet::m_id, enemyId);
    return pet ? GetAreaInfo(pet->m_areaId) : nullptr;
}
int XwSceneDataMgr::GetEnemyGrassId(int enemyId) {
    const auto pet = GetAppearSpecialPet(enemyId);
    return pet && !pet->m_grassId.empty() ? pet->m_grassId[0] : -1;
}
std::string XwSceneDataMgr::GetPetAppearTime(const std::vector<int>& enemyIds) {
    for (const XwLocalAppearPet* pet : GetAreaAppearPetList())
        if (std::ranges::count(enemyIds, pet->m_id))
            for (const auto& time : pet->m_appearTime)
                if (time != "0") return time;
    return "";
}
std::vector<int> XwSceneDataMgr::GetSafariAllMythical() {
    std::vector<int> ids;
    for (const XwLocalAppearPet* pet : GetAreaAppearPetList()) {
        const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(pet->m_id);
        if (enemy && enemy->m_type == MYTHICAL) ids.push_back(pet->m_id);
    }
    return ids;
}
RowPtr<XwLocalWeatherAppearWeight> XwSceneDataMgr::GetAppearWeightById(int weightId) {
    const auto weight =
        FindRow(GetGameTime().m_WeatherAppearWeight, &XwLocalWeatherAppearWeight::m_appearWeightId, weightId);
    if (!weight) Log::Error("为什么会没有相应的权重数据weightid:" + std::to_string(weightId));
    return weight;
}
RowPtr<XwLocalVnGrassInfo> XwSceneDataMgr::GetGrassInfo(int grassId) { return s_grass.Get(grassId); }
RowPtr<XwLocalVNAreaInfo> XwSceneDataMgr::GetCheckPointInfoByGrassId(int grassId) {
    const auto grass = GetGrassInfo(grassId);
    return grass ? GetAreaInfo(grass->m_belongCheckPoint) : nullptr;
}
bool XwSceneDataMgr::IsSought(SpeciesId petId) const {
    const auto sought = XwCharacterDataMgr::GetLocalEnemyInfo(m_soughtEnemyId);
    return sought && sought->m_petId == petId;
}

// ---- Invading creatures
std::vector<int> XwSceneDataMgr::GetLocalPetBreakEnemyList() {
    std::vector<int> ids;
    for (const XwLocalPetBreakEnemyInfo& enemy : s_file->m_petBreakEnemyList)
        if (!std::ranges::count(ids, enemy.m_enemyId)) ids.push_back(enemy.m_enemyId);
    return ids;
}
int XwSceneDataMgr::GetPetInBreakUnLockNeedLv(int inbreakId) {
    const auto system = FindRow(s_file->m_petBreakSysInfoList, &XwLocalPetBreakSysInfo::m_inbreakId, inbreakId);
    const int condition = system ? system->m_inbreakUnlockCondition : 0;
    const auto unlock = FindRow(s_file->m_petBreakUnLockInfoList, &XwLocalPetInbreakUnlockInfo::m_inbreakId, condition);
    return unlock ? unlock->m_needLv : 0;
}
RowPtr<XwLocalPetBreakRewardLitInfo> XwSceneDataMgr::GetVorlBreakChipMaxInfo() {
    return s_file->m_petBreakRewardInfoList.empty() ? nullptr : &s_file->m_petBreakRewardInfoList[0];
}

// ---- Barriers
RowPtr<XwLocalBarrierInfo> XwSceneDataMgr::GetBarrierInfo(int barrierId) {
    return FindRow(s_file->m_barrierInfoList, &XwLocalBarrierInfo::m_id, barrierId);
}
RowPtr<XwLocalBarrierInfo> XwSceneDataMgr::GetSurfingBarrierInfo(int areaId) {
    return FindRow(s_file->m_surfingInfoList, &XwLocalBarrierInfo::m_areaId, areaId);
}

// ---- Treasure, pick-ups, clock, looks
static const XwLocalTreasureCntx& Treasure() {
    static const XwLocalTreasureCntx none;
    return s_file->m_treasureCntx ? *s_file->m_treasureCntx : none;
}
int XwSceneDataMgr::GetTreasureOneKeyCost(int itemId) {
    const auto map = FindRow(Treasure().m_mapItemInfoList, &XwLocalTreasureCntx::MapItemInfo::m_itemId, itemId);
    if (!map) Log::Error("未找到对应的藏宝图: " + std::to_string(itemId));
    return map ? map->m_oneKeyCost : 0;
}
RowPtr<XwLocalTreasureCntx::EventInfo> XwSceneDataMgr::GetTreasureEventInfo(int eventId) {
    return FindRow(Treasure().m_eventInfoList, &XwLocalTreasureCntx::EventInfo::m_eventId, eventId);
}
RowPtr<XwLocalTreasureCntx::AreaInfo> XwSceneDataMgr::GetTreasureArea(int pointId) {
    return FindRow(Treasure().m_areaInfoList, &XwLocalTreasureCntx::AreaInfo::m_pointId, pointId);
}
int XwSceneDataMgr::GetMapIdByTreasurePoint(int pointId) {
    const auto area = GetTreasureArea(pointId);
    return area ? area->m_mapId : 0;
}
RowPtr<XwLocalPickItemInfo> XwSceneDataMgr::GetScenePickItemInfo(int id) {
    return FindRow(s_file->m_XwLocalPickItemInfo, &XwLocalPickItemInfo::m_itemListId, id);
}
const rec::List<XwLocalCreateRole>& XwSceneDataMgr::GetLocalCreateRoleList() { return s_file->m_CreateRoleList; }
const XwGameTime& XwSceneDataMgr::GetGameTime() {
    static const XwGameTime none;
    return s_file->m_XwGameTime ? *s_file->m_XwGameTime : none;
}
