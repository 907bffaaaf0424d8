#include "PixelSceneDataMgr.h"

#include <algorithm>
#include <cmath>

#include "Log.h"
#include "Messenger.h"
#include "Texts.h"
#include "Travel.h"
#include "XwAppManager.h"
#include "XwFileUtils.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUtils.h"
#include "named_places.h"

using Map = std::shared_ptr<PixelMapContext>;

namespace {

constexpr int SWIMMING_ANYWHERE_LEVEL = 70;
constexpr int MAX_SIDE = 1024;  // tiles

// Makes sure that the map has an entry for each tile; missing ones become walls. Returns false if its size is invalid.
bool CheckAndFillTiles(PixelMapContext& map, const std::string& name) {
    const int rows = map.m_maxRow, columns = map.m_maxCol;
    if (rows < 1 || columns < 1 || rows > MAX_SIDE || columns > MAX_SIDE) {
        Log::Error(Format("Map {0} has an invalid size: {1} rows and {2} columns", name, rows, columns));
        return false;
    }
    const size_t count = size_t(rows) * size_t(columns);
    if (map.m_walkableInfoList.size() < count) {
        Log::Error(Format("Map {0} lacks {1} tiles, which become walls", name, count - map.m_walkableInfoList.size()));
        map.m_walkableInfoList.resize(count);
    }
    return true;
}

bool MatchesPortal(const PixelMapObjectInfo& portal, const std::string& name) {
    return portal.m_name.find(name) != std::string::npos;
}

bool IsShown(const Ref<XwNpcControllerBase>& figure) {  // hidden NPCs don't block tiles
    return figure && figure->GetObject().IsSelfActive();
}

// Returns the arrival point of a portal: the tile in front of it.
Vec3 BesidePortal(const PixelMapObjectInfo& portal) {
    const auto facing = PXDirection(portal.m_extValue);
    const TilePos tile = PixelSceneDataMgr::GetNextRowColByDirection(portal.m_row, portal.m_col, facing);
    return {float(tile.col), float(tile.row), float(facing)};
}

// Returns a loaded map, or else reads it from its file.
Map FindMap(int mapId) {
    const Map loaded = PixelSceneDataMgr::Instance->GetMapDataById(mapId);
    return loaded ? loaded : PixelSceneDataMgr::LoadPixelMapData(std::to_string(mapId));
}

}  // namespace

// ---- Maps
std::string PixelSceneDataMgr::GetRealMapName(const std::string& mapName) {
    constexpr int AREAS[] = {Named::TOWN, Named::FERRY, Named::CLOUD_MILL, Named::REFORGING_TOWN};
    const bool hasOther = std::ranges::any_of(AREAS, [&](int area) { return mapName == std::to_string(area); });
    return hasOther && (XwAppManager::IsApCheck() || XwPlatformDataMgr::IsFakeModel()) ? mapName + "_1" : mapName;
}

Map PixelSceneDataMgr::LoadPixelMapData(const std::string& mapName) {
    auto read = XwFileUtils::ReadPbFile<PixelMapContext>("/Xml/MapsPb/" + mapName + ".pb");
    if (!read || !CheckAndFillTiles(*read, mapName)) return nullptr;
    return std::make_shared<PixelMapContext>(std::move(*read));
}

bool PixelSceneDataMgr::LoadWorld(int mapId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(mapId);
    if (!area) {
        Log::Error("GetMapIdListById 获取区域信息失败, mapId=" + std::to_string(mapId));
        return false;
    }
    std::vector<Map> maps;
    Map current;
    for (const std::string& id : XwSceneDataMgr::GetAllAreasByMainAreaId(area->m_worldId)) {
        const Map map = LoadPixelMapData(GetRealMapName(id));
        if (!map) continue;  // logged; the room stays closed
        map->m_id = XwUtils::ParseInt(id);
        if (map->m_id == mapId) current = map;
        maps.push_back(map);
    }
    if (!current) return false;
    m_mapDataList = std::move(maps);
    SetCurrEnterMapData(current);
    return true;
}

void PixelSceneDataMgr::SwitchMap(int mapId, const std::string& portalName) {
    const Map loaded = GetMapDataById(mapId);
    if (loaded) SetCurrEnterMapData(loaded);
    else if (!LoadWorld(mapId)) return LeaveBrokenMap(mapId);
    Messenger::Broadcast(XwMacro::E_PIXEL_MAP_LOAD_DATA_FIN, std::to_string(mapId),
                         loaded ? SwitchMapType::E_OLD : SwitchMapType::E_NEW,
                         portalName.empty() ? BornPointType::E_NEW : BornPointType::E_PORTAL);
}

// For the server, the player is on that map already. So the client asks it to move them back to the previous map, or to
// the first town.
void PixelSceneDataMgr::LeaveBrokenMap(int mapId) {
    const int back = m_currEnterMapData ? m_currEnterMapData->m_id : XwSceneDataMgr::CST_FIRST_SCENE_ID;
    Log::Error(Format("Map {0} can't be entered", mapId));
    if (back == mapId) return Messenger::Broadcast(XwMacro::SESSION_ENDED);
    XwPopupWindow::ShowPopupWindow(Text("MAP_NOT_OPEN"));
    Travel::TransmitToTargetForSceneId(back);
}

void PixelSceneDataMgr::SetCurrEnterMapData(Map map) { m_currEnterMapData = std::move(map); }

Map PixelSceneDataMgr::GetMapDataById(int mapId) const {
    const auto found = std::ranges::find_if(m_mapDataList, [=](const Map& map) { return map->m_id == mapId; });
    return found == m_mapDataList.end() ? nullptr : *found;
}
int PixelSceneDataMgr::GetCurrMapMaxRow() const { return m_currEnterMapData ? m_currEnterMapData->m_maxRow : 0; }
int PixelSceneDataMgr::GetCurrMapMaxCol() const { return m_currEnterMapData ? m_currEnterMapData->m_maxCol : 0; }

// ---- Tiles
RowPtr<PixelMapTileBaseInfo> PixelSceneDataMgr::FindTile(int row, int col) const {
    if (!IsCurrTileValid(row, col)) return nullptr;
    return &m_currEnterMapData->m_walkableInfoList[size_t(row * m_currEnterMapData->m_maxCol + col)];
}
bool PixelSceneDataMgr::IsCurrTileValid(int row, int col) const {
    return row >= 0 && col >= 0 && row < GetCurrMapMaxRow() && col < GetCurrMapMaxCol();
}
PixelMapTileBaseInfo PixelSceneDataMgr::GetCurrMapWalkableTileInfo(int row, int col) const {
    const auto tile = FindTile(row, col);
    return tile ? *tile : PixelMapTileBaseInfo();
}

PixelSceneDataMgr::Obstacles PixelSceneDataMgr::GetObstacles(AStarIgnoreType ignore,
                                                             const Ref<XwCharacterControllerBase>& who,
                                                             bool isPathFinding) const {
    Obstacles obstacles;
    if (ignore == AStarIgnoreType::E_NONE) return obstacles;
    const bool alone = ignore == AStarIgnoreType::E_NPC_SELF;  // all NPCs but `who` block
    obstacles.everywhere = alone ? !who : ignore != AStarIgnoreType::E_MAIN_PLAYER;
    // Only path finding avoids water that isn't open yet. Single steps into water are checked when they are taken.
    obstacles.water = !alone && isPathFinding && XwPlayer::Instance->m_lv < SWIMMING_ANYWHERE_LEVEL &&
                      !XwSceneDataMgr::IsCurrAreaSurfingUnlocked().empty();
    for (const auto& npc : m_currNpcList)
        if (const auto& figure = npc->GetNpcController(); IsShown(figure) && !(alone && figure == who))
            obstacles.people.push_back({figure->GetCurrRow(), figure->GetCurrCol()});
    return obstacles;
}

bool PixelSceneDataMgr::IsCurrTileWalkable(int row, int col, AStarIgnoreType ignore,
                                           const Ref<XwCharacterControllerBase>& who, WalkableType kind,
                                           bool isPathFinding) const {
    const auto tile = FindTile(row, col);
    if (!tile) return false;
    const int value = tile->m_value;
    const bool fits = kind == WalkableType::E_GROUND_WATER
                          ? value == WalkableType::E_GROUND_WALKABLE || value == WalkableType::E_WATER_WALKABLE
                          : value == kind;
    if (!fits) return false;
    const Obstacles obstacles = GetObstacles(ignore, who, isPathFinding);
    return !obstacles.everywhere && !(obstacles.water && value == WalkableType::E_WATER_WALKABLE) &&
           !std::ranges::count(obstacles.people, TilePos{row, col});
}

bool PixelSceneDataMgr::IsNpcPositionBlock(int row, int col, const Ref<XwCharacterControllerBase>& except) const {
    return std::ranges::any_of(m_currNpcList, [&](const auto& npc) {
        const auto& figure = npc->GetNpcController();
        return IsShown(figure) && figure != except && figure->GetCurrRow() == row && figure->GetCurrCol() == col;
    });
}
bool PixelSceneDataMgr::IsWaterTile(int row, int col) const {
    const auto tile = FindTile(row, col);
    return tile && tile->m_type == TileType::E_WATER;
}
bool PixelSceneDataMgr::IsSurfingPointTile(int row, int col) const {
    const auto tile = FindTile(row, col);
    return tile && tile->m_type == TileType::E_SURFING_POINT && !XwAppManager::IsApCheck();
}
PXDirection PixelSceneDataMgr::GetTileJumpingDiretion(int row, int col) const {
    const auto tile = FindTile(row, col);
    switch (tile ? tile->m_value : 0) {
        case WalkableType::E_JUMPING_UP: return PXDirection::E_UP;
        case WalkableType::E_JUMPING_DOWN: return PXDirection::E_DOWN;
        case WalkableType::E_JUMPING_LEFT: return PXDirection::E_LEFT;
        case WalkableType::E_JUMPING_RIGHT: return PXDirection::E_RIGHT;
        default: return PXDirection::E_NULL;
    }
}
void PixelSceneDataMgr::SetMapGridState(int row, int col, WalkableType value) {
    if (IsCurrTileValid(row, col))
        m_currEnterMapData->m_walkableInfoList[size_t(row * m_currEnterMapData->m_maxCol + col)].m_value = value;
}
void PixelSceneDataMgr::SetMapGridState(Vec3 position, WalkableType value) {
    const TilePos tile = GetTileRowCol(position);
    SetMapGridState(tile.row, tile.col, value);
}

TilePos PixelSceneDataMgr::GetNextRowColByDirection(int row, int col, PXDirection direction) {
    switch (direction) {
        case PXDirection::E_DOWN: return {row + 1, col};
        case PXDirection::E_LEFT: return {row, col - 1};
        case PXDirection::E_UP: return {row - 1, col};
        case PXDirection::E_RIGHT: return {row, col + 1};
        default: return {};
    }
}
Vec3 PixelSceneDataMgr::GetTilePosition(int row, int col, float z) {
    return {float(col) + 0.5f, -0.5f - float(row), z};
}
TilePos PixelSceneDataMgr::GetTileRowCol(Vec3 position) {
    return {int(std::nearbyint(-0.5f - position.y)), int(std::nearbyint(position.x - 0.5f))};
}
Vec3 PixelSceneDataMgr::GetObjectPosition(const PixelMapObjectInfo& object, bool inMiddleOfTile, float z) {
    if (!inMiddleOfTile) return {object.m_x, object.m_y, z};
    return {std::trunc(object.m_x) + 0.5f, std::trunc(object.m_y) - 0.5f, z};
}

// ---- Arrival points
std::string PixelSceneDataMgr::GetPortalName(const PixelMapObjectInfo& portal) {
    return Format("{0}_{1}_{2:D02}", portal.m_id, portal.m_value, portal.m_number);
}
RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetCurrMapPortalInfo(const std::string& portalName) const {
    if (m_currEnterMapData)
        for (const PixelMapObjectInfo& portal : m_currEnterMapData->m_portalInfoList)
            if (MatchesPortal(portal, portalName)) return &portal;
    return nullptr;
}
TilePos PixelSceneDataMgr::GetPortalPos(const std::string& portalName) const {
    if (m_currEnterMapData)
        for (const PixelMapObjectInfo& portal : m_currEnterMapData->m_portalInfoList)
            if (GetPortalName(portal) == portalName) return {portal.m_row, portal.m_col};
    return {};
}

Vec3 PixelSceneDataMgr::GetPortalBornPoint(const std::string& portalName) const {
    if (portalName.empty()) return {};
    if (const auto portal = GetCurrMapPortalInfo(portalName)) return BesidePortal(*portal);
    return GetTargetScenePortalPoint(XwUtils::ParseInt(portalName.substr(0, portalName.find('_'))), portalName);
}
Vec3 PixelSceneDataMgr::GetTargetScenePortalPoint(int mapId, const std::string& portalName) {
    if (const Map map = mapId > 0 ? FindMap(mapId) : nullptr)
        for (const PixelMapObjectInfo& portal : map->m_portalInfoList)
            if (MatchesPortal(portal, portalName)) return BesidePortal(portal);
    Log::Error(Format("当前场景没找到相应的传送门配置, 场景ID={0}, 传入的传送门名称: {1}", mapId, portalName));
    return {};
}

RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetBornPoint() const {
    if (m_currEnterMapData && m_currEnterMapData->m_bornPoint) return &*m_currEnterMapData->m_bornPoint;
    Log::Error("出生点为空,  地图ID: " + std::to_string(m_currEnterMapData ? m_currEnterMapData->m_id : 0));
    return nullptr;
}
Vec3 PixelSceneDataMgr::GetBornPointPos() const {
    const auto born = GetBornPoint();
    return born ? GetTilePosition(born->m_row, born->m_col) : Vec3();
}
Vec3 PixelSceneDataMgr::GetTargetSceneBornPoint(int mapId) {
    const Map map = FindMap(mapId);
    return map && map->m_bornPoint ? GetTilePosition(map->m_bornPoint->m_row, map->m_bornPoint->m_col) : Vec3();
}
Vec3 PixelSceneDataMgr::GetTargetBornPoint(int areaId) {
    const Map map = FindMap(areaId);
    if (!map || !map->m_bornPoint) {
        Log::Error("没有找到出生点 area id = " + std::to_string(areaId));
        return {};
    }
    const auto& player = XwMainPlayerController::m_self;
    return {float(map->m_bornPoint->m_col), float(map->m_bornPoint->m_row),
            float(player ? player->GetCurrDirection() : PXDirection::E_DOWN)};
}

// ---- The camera
RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetCameraPoint() const {
    const bool own = m_currEnterMapData && m_currEnterMapData->m_cameraPoint;
    return own ? &*m_currEnterMapData->m_cameraPoint : GetBornPoint();
}
PixelMapTileBaseInfo PixelSceneDataMgr::GetCameraBorderTopLeft() const {
    const bool own = m_currEnterMapData && m_currEnterMapData->m_cameraBorderTopLeft;
    return own ? *m_currEnterMapData->m_cameraBorderTopLeft : PixelMapTileBaseInfo();
}
PixelMapTileBaseInfo PixelSceneDataMgr::GetCameraBorderBottomRight() const {
    const bool own = m_currEnterMapData && m_currEnterMapData->m_cameraBorderBottomRight;
    return own ? *m_currEnterMapData->m_cameraBorderBottomRight : PixelMapTileBaseInfo{.m_row = 512, .m_col = 512};
}
TilePos PixelSceneDataMgr::GetCameraPoint(int row, int col) const {
    if (!m_currEnterMapData || !m_currEnterMapData->m_cameraBorderTopLeft ||
        !m_currEnterMapData->m_cameraBorderBottomRight)
        return {row, col};
    const auto& low = *m_currEnterMapData->m_cameraBorderTopLeft;
    const auto& high = *m_currEnterMapData->m_cameraBorderBottomRight;
    return {std::max(std::min(row, int(high.m_row)), int(low.m_row)),
            std::max(std::min(col, int(high.m_col)), int(low.m_col))};
}

Vec3 PixelSceneDataMgr::GetCameraPlace(Vec3 wanted, Vec2 halfView) const {
    if (!m_currEnterMapData) return wanted;
    constexpr float LEFT = 5, RIGHT = 4, ABOVE = 4;  // margins in tiles, painted by tools/pack/scenes.py
    const PixelMapTileBaseInfo low = GetCameraBorderTopLeft(), high = GetCameraBorderBottomRight();
    const auto within = [](float place, float first, float last, float half, float size, float before, float after) {
        if (size <= 2 * half) return size / 2;
        return std::clamp(std::max(std::min(place, last + 0.5f), first + 0.5f), half - before, size - half + after);
    };
    return {within(wanted.x, float(low.m_col), float(high.m_col), halfView.x, float(GetCurrMapMaxCol()), LEFT, RIGHT),
            -within(-wanted.y, float(low.m_row), float(high.m_row), halfView.y, float(GetCurrMapMaxRow()), ABOVE, 0),
            wanted.z};
}

// ---- Other objects
RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetGrassMapInfo(int grassId) const {
    if (m_currEnterMapData)
        for (const PixelMapGrassAreaInfo& grass : m_currEnterMapData->m_grassAreaInfoList)
            if (grass.m_grassAreaInfo && grass.m_grassAreaInfo->m_id == grassId) return &*grass.m_grassAreaInfo;
    return nullptr;
}
RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetTreaureAreaMapInfo(int treasureAreaId) const {
    if (m_currEnterMapData)
        for (const PixelMapTreasureAreaInfo& area : m_currEnterMapData->m_treasureInfoList)
            if (area.m_areaInfo && area.m_areaInfo->m_id == treasureAreaId) return &*area.m_areaInfo;
    return nullptr;
}
RowPtr<PixelMapObjectInfo> PixelSceneDataMgr::GetCurrTreasurePointInfo(int digPointId) const {
    if (m_currEnterMapData)
        for (const PixelMapTreasureAreaInfo& area : m_currEnterMapData->m_treasureInfoList)
            for (const PixelMapObjectInfo& point : area.m_itemList)
                if (point.m_id == digPointId) return &point;
    return nullptr;
}
XwSceneNpcInfo* PixelSceneDataMgr::GetSceneNpcInfo(int npcId) const {
    const auto found = std::ranges::find_if(m_currNpcList, [=](const auto& npc) { return npc->CheckSelf(npcId); });
    return found == m_currNpcList.end() ? nullptr : found->get();
}
