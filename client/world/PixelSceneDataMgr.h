// The tile maps of the area that the player is in: one is on the screen, its rooms wait beside it.
//
// Tiles are counted from the top left: row downwards, column to the right. One tile is one unit of the world, and the
// middle of a tile stands at (column + 0.5, -0.5 - row).
#pragma once
#include <memory>
#include <vector>

#include "Enum.h"
#include "Maths.h"
#include "PXDirection.h"
#include "XwSingleton.h"
#include "tile_map.h"

class XwCharacterControllerBase;
class XwSceneNpcInfo;

struct TilePos {
    int row = 0, col = 0;
    bool operator==(const TilePos&) const = default;
};

class PixelSceneDataMgr : public XwSingleton<PixelSceneDataMgr> {
public:
    // clang-format off
    XW_ENUM(TileType, E_GROUND = 1, E_WATER, E_GRASS, E_SURFING_POINT, E_CAMERA_BORDER);
    XW_ENUM(WalkableType, E_UNWALKABLE, E_GROUND_WALKABLE, E_WATER_WALKABLE, E_JUMPING_UP, E_JUMPING_DOWN,
        E_JUMPING_LEFT, E_JUMPING_RIGHT, E_GROUND_WATER = 99, E_NULL = 100);  // 99 is only asked for: either
    XW_ENUM(AStarIgnoreType, E_NONE, E_NPC_SELF, E_NPC_SELF_MAIN_PLAYER, E_MAIN_PLAYER, E_ALL_NPC);  // whom people bar
    XW_ENUM(BlockRangeType, E_NONE, E_1_TILE, E_2_TILE);      // how near to stop
    XW_ENUM(SwitchMapType, E_NEW, E_OLD);                     // its objects are built, or they stand already
    XW_ENUM(BornPointType, E_NEW, E_SERVER, E_PORTAL);        // where the player appears: as the scene record tells, at a portal
    // clang-format on
    static constexpr int CST_BG_RENDER_ORDER_MIN = -2500, CST_MAP_OBJECT_ORDER_MIN = -2400,
                         CST_SHADOW_RENDER_ORDER = -2100, CST_CHARACTER_ORDER_MIN = -2000,
                         CST_FG_RENDER_ORDER_MIN = -90;

    // ---- Maps
    // Event 387 tells when it is there. From a map that can't be read the player is brought back.
    void SwitchMap(int mapId, const std::string& portalName);
    void SetCurrEnterMapData(std::shared_ptr<PixelMapContext> map);
    static std::shared_ptr<PixelMapContext> LoadPixelMapData(const std::string& mapName);  // none: missing or broken
    static std::string GetRealMapName(const std::string& mapName);  // some look different during a store's review
    const std::vector<std::shared_ptr<PixelMapContext>>& GetAllMapContext() const { return m_mapDataList; }
    std::shared_ptr<PixelMapContext> GetMapDataById(int mapId) const;
    const PixelMapContext* GetCurrMapContext() const { return m_currEnterMapData.get(); }  // none before the first one
    int GetCurrMapMaxRow() const;
    int GetCurrMapMaxCol() const;
    bool m_haveEnterMapScene = false;  // the world scene stands

    // ---- Tiles of the present map
    bool IsCurrTileValid(int row, int col) const;
    PixelMapTileBaseInfo GetCurrMapWalkableTileInfo(int row, int col) const;  // empty outside
    // Whether `who` may step there. `kind` is what the tile must be.
    bool IsCurrTileWalkable(int row, int col, AStarIgnoreType ignore, const Ref<XwCharacterControllerBase>& who,
                            WalkableType kind, bool isPathFinding) const;
    // The same for many tiles: what is asked once for all of them.
    struct Obstacles {
        bool everywhere = false, water = false;
        std::vector<TilePos> people;
    };
    Obstacles GetObstacles(AStarIgnoreType ignore, const Ref<XwCharacterControllerBase>& who, bool isPathFinding) const;
    bool IsNpcPositionBlock(int row, int col, const Ref<XwCharacterControllerBase>& except = {}) const;
    bool IsWaterTile(int row, int col) const;
    bool IsSurfingPointTile(int row, int col) const;
    PXDirection GetTileJumpingDiretion(int row, int col) const;  // E_NULL: no ledge
    void SetMapGridState(int row, int col, WalkableType value);
    void SetMapGridState(Vec3 position, WalkableType value);
    static TilePos GetNextRowColByDirection(int row, int col, PXDirection direction);
    static Vec3 GetTilePosition(int row, int col, float z = 0);
    static TilePos GetTileRowCol(Vec3 position);
    static Vec3 GetObjectPosition(const PixelMapObjectInfo& object, bool inMiddleOfTile, float z = 0);

    // ---- Where one arrives, as column, row and PXDirection; zero: there is no such place
    Vec3 GetPortalBornPoint(const std::string& portalName) const;
    static Vec3 GetTargetScenePortalPoint(int mapId, const std::string& portalName);
    static Vec3 GetTargetBornPoint(int areaId);
    static Vec3 GetTargetSceneBornPoint(int mapId);  // a place of the world
    const PixelMapObjectInfo* GetBornPoint() const;
    Vec3 GetBornPointPos() const;                                        // a place of the world
    static std::string GetPortalName(const PixelMapObjectInfo& portal);  // "110600001_110600003_01"
    const PixelMapObjectInfo* GetCurrMapPortalInfo(const std::string& portalName) const;
    TilePos GetPortalPos(const std::string& portalName) const;

    // ---- The camera. It stands over the middle of a map that is smaller than the view. Of others it shows what is
    // painted beyond them above and at both sides: there the main screen's boards and buttons lie, and nobody is to
    // stand below them.
    Vec3 GetCameraPlace(Vec3 wanted, Vec2 halfView) const;
    const PixelMapObjectInfo* GetCameraPoint() const;  // where it begins
    TilePos GetCameraPoint(int row, int col) const;    // the nearest tile that it may stand over
    PixelMapTileBaseInfo GetCameraBorderTopLeft() const;
    PixelMapTileBaseInfo GetCameraBorderBottomRight() const;

    // ---- What else is on the present map; none: it isn't there
    const PixelMapObjectInfo* GetGrassMapInfo(int grassId) const;
    const PixelMapObjectInfo* GetTreaureAreaMapInfo(int treasureAreaId) const;
    const PixelMapObjectInfo* GetCurrTreasurePointInfo(int digPointId) const;
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;
    std::vector<std::shared_ptr<XwSceneNpcInfo>> m_currNpcList;

private:
    bool LoadWorld(int mapId);
    void LeaveBrokenMap(int mapId);
    const PixelMapTileBaseInfo* FindTile(int row, int col) const;  // none outside

    std::vector<std::shared_ptr<PixelMapContext>> m_mapDataList;
    std::shared_ptr<PixelMapContext> m_currEnterMapData;
};
