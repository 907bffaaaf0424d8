// Puts the tiles of a place where they belong while somebody walks near them, and takes them back behind him.
#pragma once
#include <map>

#include "Component.h"
#include "GamePool.h"

class SceneScan : public Component {
public:
    struct MapTileData {
        std::string name;  // of its template in VnMaps
        Vec3 position, scale{1, 1, 1}, angles;
        Ref<Object> placed = {};
    };
    void Begin(std::vector<MapTileData> tiles);  // and makes the pools
    void Follow(const Ref<Object>& walker);
    bool InDis(Vec3 point, Vec3 walker) const;  // on the ground, whatever the height
    const std::vector<MapTileData>& GetTiles() const { return m_MtdList; }

private:
    void DoScan();
    void HandleTile();

    float PlayerTileDistance = 50;  // squared
    int MaxNumber = 10;             // of one kind of tile
    bool AutoExtend = false;
    std::vector<MapTileData> m_MtdList;
    std::map<std::string, GamePool> m_pools;
    Ref<Object> m_walker;
    Vec3 m_last;  // where he was when last looked at
    XW_TEMPLATE(SceneScan, Component, PlayerTileDistance, MaxNumber, AutoExtend)
};
