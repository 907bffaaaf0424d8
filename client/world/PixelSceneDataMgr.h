// The tile maps of the area that the player is in: the one on the screen, and those of the rooms that belong to the
// same area.
//
// Tiles are counted from the top left: rows downwards, columns to the right. A tile is one unit of the world wide, and
// its middle is at (column + 0.5, -0.5 - row).
#pragma once
#include <memory>
#include <vector>

#include "Enum.h"
#include "Maths.h"
#include "PXDirection.h"
#include "RowPtr.h"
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
        E_JUMPING_LEFT, E_JUMPING_RIGHT, E_GROUND_WATER = 99, E_NULL = 100);  // 99 means either; only for queries
    // What blocks tiles besides the map itself. E_NONE: nothing; E_NPC_SELF: all NPCs but `who`; E_MAIN_PLAYER: all
    // NPCs, and for path finding also water in which the player can't surf yet. The others block every tile.
    XW_ENUM(AStarIgnoreType, E_NONE, E_NPC_SELF, E_NPC_SELF_MAIN_PLAYER, E_MAIN_PLAYER, E_ALL_NPC);
    XW_ENUM(BlockRangeType, E_NONE, E_1_TILE, E_2_TILE);      // distance at which to stop
    XW_ENUM(SwitchMapType, E_NEW, E_OLD);                     // whether its objects must be created or exist
    // Where the player is placed: where the scene record says, not at all, or at a portal.
    XW_ENUM(BornPointType, E_NEW, E_SERVER, E_PORTAL);
    // clang-format on
    static constexpr int CST_BG_RENDER_ORDER_MIN = -2500, CST_MAP_OBJECT_ORDER_MIN = -2400,
                         CST_SHADOW_RENDER_ORDER = -2100, CST_CHARACTER_ORDER_MIN = -2000,
                         CST_FG_RENDER_ORDER_MIN = -90;

    // ---- Maps
    // Loads the map if necessary and broadcasts E_PIXEL_MAP_LOAD_DATA_FIN. If it can't be read, the player goes back.
    void SwitchMap(int mapId, const std::string& portalName);
    void SetCurrEnterMapData(std::shared_ptr<PixelMapContext> map);
    static std::shared_ptr<PixelMapContext> LoadPixelMapData(const std::string& mapName);  // null if missing or damaged
    static std::string GetRealMapName(const std::string& mapName);  // some maps have a variant for store reviews
    const std::vector<std::shared_ptr<PixelMapContext>>& GetAllMapContext() const { return m_mapDataList; }
    std::shared_ptr<PixelMapContext> GetMapDataById(int mapId) const;
    RowPtr<PixelMapContext> GetCurrMapContext() const { return m_currEnterMapData.get(); }  // null before the first map
    int GetCurrMapMaxRow() const;
    int GetCurrMapMaxCol() const;
    bool m_haveEnterMapScene = false;  // whether the world scene is loaded

    // ---- Tiles of the current map
    bool IsCurrTileValid(int row, int col) const;
    PixelMapTileBaseInfo GetCurrMapWalkableTileInfo(int row, int col) const;  // empty outside the map
    // Whether `who` may step on the tile, which must be of this `kind`.
    bool IsCurrTileWalkable(int row, int col, AStarIgnoreType ignore, const Ref<XwCharacterControllerBase>& who,
                            WalkableType kind, bool isPathFinding) const;
    // The part of this check that is the same for all tiles, for callers that check many of them.
    struct Obstacles {
        bool everywhere = false, water = false;
        std::vector<TilePos> people;
    };
    Obstacles GetObstacles(AStarIgnoreType ignore, const Ref<XwCharacterControllerBase>& who, bool isPathFinding) const;
    bool IsWaterTile(int row, int col) const;
    bool IsSurfingPointTile(int row, int col) const;
    PXDirection GetTileJumpingDiretion(int row, int col) const;  // E_NULL if there is no ledge
    void SetMapGridState(int row, int col, WalkableType value);
    void SetMapGridState(Vec3 position, WalkableType value);
    static TilePos GetNextRowColByDirection(int row, int col, PXDirection direction);
    static Vec3 GetTilePosition(int row, int col, float z = 0);
    static TilePos GetTileRowCol(Vec3 position);
    static Vec3 GetObjectPosition(const PixelMapObjectInfo& object, bool inMiddleOfTile, float z = 0);

    // ---- Arrival points, as {column, row, PXDirection}; zero if there is none
    Vec3 GetPortalBornPoint(const std::string& portalName) const;
    static Vec3 GetTargetScenePortalPoint(int mapId, const std::string& portalName);
    static Vec3 GetTargetBornPoint(int areaId);
    static Vec3 GetTargetSceneBornPoint(int mapId);  // in world coordinates
    RowPtr<PixelMapObjectInfo> GetBornPoint() const;
    Vec3 GetBornPointPos() const;                                        // in world coordinates
    static std::string GetPortalName(const PixelMapObjectInfo& portal);  // "110600001_110600003_01"
    RowPtr<PixelMapObjectInfo> GetCurrMapPortalInfo(const std::string& portalName) const;
    TilePos GetPortalPos(const std::string& portalName) const;

    // ---- The camera
    // A map that is smaller than the view is centred. On larger ones, the camera may go beyond the top and both sides,
    // where the background continues, so that the boards and buttons of the main screen never cover the player.
    Vec3 GetCameraPlace(Vec3 wanted, Vec2 halfView) const;
    PixelMapTileBaseInfo GetCameraBorderTopLeft() const;
    PixelMapTileBaseInfo GetCameraBorderBottomRight() const;

    // ---- Other objects on the current map; null if there is no such object
    RowPtr<PixelMapObjectInfo> GetGrassMapInfo(int grassId) const;
    RowPtr<PixelMapObjectInfo> GetTreaureAreaMapInfo(int treasureAreaId) const;
    RowPtr<PixelMapObjectInfo> GetCurrTreasurePointInfo(int digPointId) const;
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;
    std::vector<std::shared_ptr<XwSceneNpcInfo>> m_currNpcList;

    // Unused: never called, but part of the game's design.
    bool IsNpcPositionBlock(int row, int col, const Ref<XwCharacterControllerBase>& except = {}) const;
    RowPtr<PixelMapObjectInfo> GetCameraPoint() const;  // initial position of the camera
    TilePos GetCameraPoint(int row, int col) const;     // nearest tile on which it may be centred

private:
    bool LoadWorld(int mapId);
    void LeaveBrokenMap(int mapId);
    RowPtr<PixelMapTileBaseInfo> FindTile(int row, int col) const;  // null outside the map

    std::vector<std::shared_ptr<PixelMapContext>> m_mapDataList;
    std::shared_ptr<PixelMapContext> m_currEnterMapData;
};
