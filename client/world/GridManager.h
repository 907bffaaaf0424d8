// Finds paths over the tiles of the current map.
#pragma once
#include <vector>

#include "PixelSceneDataMgr.h"

// A tile of a path.
struct NodeItem {
    int XIndex = 0, YIndex = 0;  // XIndex is the row, YIndex the column
    bool operator==(const NodeItem&) const = default;
};

class GridManager {
public:
    // Returns the tiles to step on, the target last. Empty if there is no path, or if the start is the target. `ignore`
    // and `who` decide which NPCs block tiles, as in PixelSceneDataMgr::IsCurrTileWalkable.
    static std::vector<NodeItem> FindPathByIndex(int startRow, int startCol, int targetRow, int targetCol,
                                                 PixelSceneDataMgr::AStarIgnoreType ignore,
                                                 const Ref<XwCharacterControllerBase>& who);

    // Unused: never called, but part of the game's design.
    static Vec3 GetGridRealPosition(int row, int col) { return {float(col), -float(row), 0}; }  // upper left corner
};
