#include "Files.h"
#include "Log.h"
#include "Scramble.h"
#include "VnMapDataMgr.h"
#include "XwConfig.h"
#include "XwFileUtils.h"
#include "XwUtils.h"
#include "editor_map.h"

static std::string FileOf(const std::string& mapName) { return "/AssetBundles/VnMaps/Pb/" + mapName + ".pb"; }

std::optional<VnLocalMap> VnMapDataMgr::ReadBpMapInfo(const std::string& mapName) {
    if (mapName.empty() || !Files::Exists(FileOf(mapName))) return {};
    return XwFileUtils::ReadPbFile<VnLocalMap>(FileOf(mapName));
}

bool VnMapDataMgr::SaveVnMapData(const std::string& mapName, const VnLocalMap& map) {
    if (mapName.empty()) return false;
    std::string bytes = rec::Encode(map);
    Scramble(bytes, TABLE_SCRAMBLE);
    return Files::Write(FileOf(mapName), bytes);
}

Vec3 VnMapDataMgr::GetBornPoint(const std::string& mapName) {
    const auto map = ReadBpMapInfo(mapName);
    return map && !map->m_bornList.empty() ? XwUtils::ParseVector3(map->m_bornList[0].m_localPosition) : Vec3();
}

Vec3 VnMapDataMgr::GetPortalSubPoint(const std::string& mapName, const std::string& portalName) {
    const auto map = ReadBpMapInfo(mapName);
    const auto portal = map ? FindRow(map->m_portalList, &VnMapPortalInfo::m_portalName, portalName) : nullptr;
    return portal ? XwUtils::ParseVector3(portal->m_subLocalPostion) : Vec3();
}

Vec2 VnMapDataMgr::GetMapCenter(const std::string& mapName) {
    const auto map = ReadBpMapInfo(mapName);
    return map ? Vec2{map->m_centerX, map->m_centerY} : Vec2();
}

Vec3 VnMapDataMgr::GetNpcQuickPos(int npcId, const std::string& mapName) {
    const auto map = ReadBpMapInfo(mapName);
    const auto npc = map ? FindRow(map->m_mapNpcList, &VnMapNpcInfo::m_npcId, npcId) : nullptr;
    if (!npc) {
        Log::Error(mapName + "中没有找到npc ---> id = " + std::to_string(npcId));
        return {};
    }
    return Frame::Make(XwUtils::ParseVector3(npc->m_localPosition), XwUtils::ParseVector3(npc->m_localEulerAngle),
                       XwUtils::ParseVector3(npc->m_localScale)) *
           Vec3(0, 0, 1);
}
