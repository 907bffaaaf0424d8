#include "PixelSceneUtils.h"

#include <cmath>

PXDirection PixelSceneUtils::GetFaceToFaceDirection(TilePos from, TilePos to) {
    if (from == to) return PXDirection::E_NULL;
    if (from.row == to.row) return from.col < to.col ? PXDirection::E_RIGHT : PXDirection::E_LEFT;
    if (from.col == to.col) return from.row < to.row ? PXDirection::E_DOWN : PXDirection::E_UP;
    return PXDirection::E_NULL;
}

PXDirection PixelSceneUtils::GetPointToPointDirection(TilePos from, TilePos to) {
    const int down = to.row - from.row, right = to.col - from.col;
    if (std::abs(right) > std::abs(down) || down == 0) return right < 0 ? PXDirection::E_LEFT : PXDirection::E_RIGHT;
    return down < 0 ? PXDirection::E_UP : PXDirection::E_DOWN;
}
