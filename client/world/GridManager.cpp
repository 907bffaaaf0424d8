#include "GridManager.h"

#include <algorithm>
#include <array>

#include "Format.h"
#include "Log.h"

namespace {

using Walkable = PixelSceneDataMgr::WalkableType;

constexpr int SIDEWAYS = 10, UP_AND_DOWN = 11;  // costs of a step
struct Step {
    int row, col, cost;
};
constexpr Step STEPS[] = {
    {1, 0, UP_AND_DOWN}, {0, -1, SIDEWAYS}, {-1, 0, UP_AND_DOWN}, {0, 1, SIDEWAYS}};  // indexed by PXDirection

// Priority queue of tiles, ordered by the estimated length of the whole path through them. A step either keeps this
// estimate or raises it by twice the step's cost, so a ring of a few lists is enough.
class Queue {
public:
    explicit Queue(int shortest) : m_at(size_t(shortest / 2) % m_lists.size()) {}
    void Push(int length, int tile) {
        m_lists[size_t(length / 2) % m_lists.size()].push_back(tile);
        ++m_count;
    }
    bool Pop(int& tile) {
        if (m_count == 0) return false;
        while (m_lists[m_at].empty()) m_at = (m_at + 1) % m_lists.size();
        tile = m_lists[m_at].back();
        m_lists[m_at].pop_back();
        --m_count;
        return true;
    }

private:
    std::array<std::vector<int>, UP_AND_DOWN + 1> m_lists;
    size_t m_at, m_count = 0;
};

// Touching a portal teleports the player, so paths avoid all portals except the one that contains the target.
std::vector<TilePos> GetOtherPortals(const TilePos& target) {
    std::vector<TilePos> tiles;
    for (const PixelMapObjectInfo& portal : PixelSceneDataMgr::Instance->GetCurrMapContext()->m_portalInfoList) {
        const int width = std::max(1, int(portal.m_width)), height = std::max(1, int(portal.m_height));
        const TilePos first =
            PixelSceneDataMgr::GetTileRowCol({portal.m_x - float(width - 1) / 2, portal.m_y + float(height - 1) / 2});
        const bool isMeant = target.row >= first.row && target.row < first.row + height && target.col >= first.col &&
                             target.col < first.col + width;
        for (int i = 0; !isMeant && i < width * height; ++i)
            tiles.push_back({first.row + i / width, first.col + i % width});
    }
    return tiles;
}

}  // namespace

std::vector<NodeItem> GridManager::FindPathByIndex(int startRow, int startCol, int targetRow, int targetCol,
                                                   PixelSceneDataMgr::AStarIgnoreType ignore,
                                                   const Ref<XwCharacterControllerBase>& who) {
    const PixelSceneDataMgr& maps = *PixelSceneDataMgr::Instance;
    if (!maps.IsCurrTileValid(startRow, startCol) || !maps.IsCurrTileValid(targetRow, targetCol)) {
        Log::Warning(Format("索引越界: {0},{1} -> {2},{3}", startRow, startCol, targetRow, targetCol));
        return {};
    }
    const auto obstacles = maps.GetObstacles(ignore, who, true);
    if (obstacles.everywhere) return {};
    const int rows = maps.GetCurrMapMaxRow(), columns = maps.GetCurrMapMaxCol();
    const auto& tiles = maps.GetCurrMapContext()->m_walkableInfoList;
    const auto open = [&](int tile) {
        const int value = tiles[size_t(tile)].m_value;
        return value == Walkable::E_GROUND_WALKABLE || (value == Walkable::E_WATER_WALKABLE && !obstacles.water);
    };
    // Water can be entered only from a surfing point, but left anywhere.
    const auto entersWater = [&](int tile, int next) {
        const auto &from = tiles[size_t(tile)], &to = tiles[size_t(next)];
        return to.m_value == Walkable::E_WATER_WALKABLE && from.m_value != Walkable::E_WATER_WALKABLE &&
               from.m_type != PixelSceneDataMgr::TileType::E_SURFING_POINT;
    };
    const auto rest = [&](int row, int col) {
        return std::abs(row - targetRow) * UP_AND_DOWN + std::abs(col - targetCol) * SIDEWAYS;
    };

    constexpr uint8_t UNKNOWN = 4, DONE = 8;  // flags; the lower bits hold the direction of the step to a tile
    std::vector<uint8_t> from(tiles.size(), UNKNOWN);
    std::vector<int> cost(tiles.size());
    for (const auto& barred : {obstacles.people, GetOtherPortals({targetRow, targetCol})})
        for (const TilePos& tile : barred)
            if (maps.IsCurrTileValid(tile.row, tile.col)) from[size_t(tile.row * columns + tile.col)] = UNKNOWN | DONE;
    const int start = startRow * columns + startCol, target = targetRow * columns + targetCol;
    from[size_t(start)] = UNKNOWN;

    // Of equally short paths, prefers the one with the fewest turns: it begins along the longer side and keeps its
    // direction for as long as possible.
    std::array<size_t, 4> order{PXDirection::E_LEFT, PXDirection::E_RIGHT, PXDirection::E_DOWN, PXDirection::E_UP};
    if (std::abs(targetCol - startCol) > std::abs(targetRow - startRow)) std::ranges::rotate(order, order.begin() + 2);

    Queue queue(rest(startRow, startCol));
    queue.Push(rest(startRow, startCol), start);
    for (int tile; start != target && queue.Pop(tile);) {
        if (from[size_t(tile)] & DONE) continue;
        from[size_t(tile)] |= DONE;
        if (tile == target) break;
        const int row = tile / columns, col = tile % columns;
        for (const size_t direction : order) {
            const Step& step = STEPS[direction];
            const int nextRow = row + step.row, nextCol = col + step.col;
            if (nextRow < 0 || nextCol < 0 || nextRow >= rows || nextCol >= columns) continue;
            const int next = nextRow * columns + nextCol, nextCost = cost[size_t(tile)] + step.cost;
            uint8_t& way = from[size_t(next)];
            if (way & DONE || (!(way & UNKNOWN) && cost[size_t(next)] <= nextCost) || !open(next) ||
                entersWater(tile, next))
                continue;
            way = uint8_t(direction);
            cost[size_t(next)] = nextCost;
            queue.Push(nextCost + rest(nextRow, nextCol), next);
        }
    }

    std::vector<NodeItem> path;
    if (start == target || from[size_t(target)] & UNKNOWN) return path;
    for (int tile = target; tile != start;) {
        path.push_back({tile / columns, tile % columns});
        const Step& step = STEPS[from[size_t(tile)] & 3];
        tile -= step.row * columns + step.col;
    }
    std::ranges::reverse(path);
    return path;
}
