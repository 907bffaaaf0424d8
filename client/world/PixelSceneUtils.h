// Directions from one tile to another.
#pragma once
#include "PixelSceneDataMgr.h"

class PixelSceneUtils {
public:
    // E_NULL if the tiles are the same, or share neither row nor column.
    static PXDirection GetFaceToFaceDirection(TilePos from, TilePos to);
    static PXDirection GetMoveDirection(TilePos from, TilePos to) { return GetFaceToFaceDirection(from, to); }
    static PXDirection GetPointToPointDirection(TilePos from, TilePos to);  // along the longer distance
};
