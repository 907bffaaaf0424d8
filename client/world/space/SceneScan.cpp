#include "SceneScan.h"

#include "Template.h"

XW_COMPONENT(SceneScan)

constexpr float INTERVAL = 0.5f;

void SceneScan::Begin(std::vector<MapTileData> tiles) {
    m_MtdList = std::move(tiles);
    for (const MapTileData& tile : m_MtdList) {
        if (m_pools.contains(tile.name)) continue;
        if (const Ref<Object> origin = Make("VnMaps/" + tile.name, &GetObject()))
            m_pools.emplace(tile.name, GamePool(origin, MaxNumber, AutoExtend));
    }
    Invoke(&SceneScan::DoScan, INTERVAL, INTERVAL);
}

void SceneScan::Follow(const Ref<Object>& walker) {
    m_walker = walker;
    HandleTile();
}

bool SceneScan::InDis(Vec3 point, Vec3 walker) const {
    const Vec2 way{point.x - walker.x, point.z - walker.z};
    return way.x * way.x + way.y * way.y <= PlayerTileDistance;
}

void SceneScan::DoScan() {
    if (m_walker && !(m_walker->GetPosition() == m_last)) HandleTile();
}

void SceneScan::HandleTile() {
    if (!m_walker) return;
    m_last = m_walker->GetPosition();
    for (MapTileData& tile : m_MtdList)
        if (tile.placed && !InDis(tile.position, m_last)) m_pools.at(tile.name).Recycle(std::exchange(tile.placed, {}));
    for (MapTileData& tile : m_MtdList) {
        const auto pool = m_pools.find(tile.name);
        if (tile.placed || pool == m_pools.end() || !InDis(tile.position, m_last)) continue;
        tile.placed = pool->second.Pop();
        if (!tile.placed) continue;  // wait until another one is free
        tile.placed->SetLocalPosition(tile.position);
        tile.placed->SetLocalAngles(tile.angles);
        tile.placed->SetLocalScale(tile.scale);
    }
}
