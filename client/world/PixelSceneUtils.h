// Which way to look from one tile to another.
#pragma once
#include "PixelSceneDataMgr.h"

class PixelSceneUtils {
public:
    // Along a row or a column; E_NULL when they share neither, or are the same.
    static PXDirection GetFaceToFaceDirection(TilePos from, TilePos to);
    static PXDirection GetMoveDirection(TilePos from, TilePos to) { return GetFaceToFaceDirection(from, to); }
    static PXDirection GetPointToPointDirection(TilePos from, TilePos to);  // the longer way first
};
