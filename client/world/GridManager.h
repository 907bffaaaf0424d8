// Finds ways over the tiles of the present map.
#pragma once
#include <vector>

#include "PixelSceneDataMgr.h"

// A tile on a way.
struct NodeItem {
    int XIndex = 0, YIndex = 0;  // row, column
    bool operator==(const NodeItem&) const = default;
};

class GridManager {
public:
    // The tiles to step on, the target last; empty: there is no way, or one stands there already. People bar tiles as
    // PixelSceneDataMgr::IsCurrTileWalkable tells.
    static std::vector<NodeItem> FindPathByIndex(int startRow, int startCol, int targetRow, int targetCol,
                                                 PixelSceneDataMgr::AStarIgnoreType ignore,
                                                 const Ref<XwCharacterControllerBase>& who);
    static Vec3 GetGridRealPosition(int row, int col) { return {float(col), -float(row), 0}; }  // the upper left corner
};
