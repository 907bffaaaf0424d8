// Shows the tiles of a place near a figure that walks there. Tiles that are too far away go back to a pool.
#pragma once
#include <map>

#include "Component.h"
#include "GamePool.h"

class SceneScan : public Component {
public:
    struct MapTileData {
        std::string name;  // name of a template in VnMaps
        Vec3 position, scale{1, 1, 1}, angles;
        Ref<Object> placed = {};
    };
    void Begin(std::vector<MapTileData> tiles);  // also creates the pools
    void Follow(const Ref<Object>& walker);
    bool InDis(Vec3 point, Vec3 walker) const;  // ignores the height
    const std::vector<MapTileData>& GetTiles() const { return m_MtdList; }

private:
    void DoScan();
    void HandleTile();

    float PlayerTileDistance = 50;  // maximum distance, squared
    int MaxNumber = 10;             // per kind of tile
    bool AutoExtend = false;
    std::vector<MapTileData> m_MtdList;
    std::map<std::string, GamePool> m_pools;
    Ref<Object> m_walker;
    Vec3 m_last;  // position of m_walker at the last update
    XW_TEMPLATE(SceneScan, Component, PlayerTileDistance, MaxNumber, AutoExtend)
};
