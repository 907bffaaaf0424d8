// What the interaction button of the main screen acts on.
#pragma once
#include <variant>

#include "PXDirection.h"
#include "Ref.h"
#include "RowPtr.h"

class Object;

// clang-format off
enum class SceneObjInteractType {
    E_PICKUP_ITEM, E_BARRIER, E_SURFING, E_GATHER_ITEM, E_NPC, E_TREASURE, E_HOUSE, E_FURNITURE, E_FARM, E_WISHINGWELL,
    E_TRAININGROOM, E_WORKSHOP, E_HOMELAND_BOSS,
};
// clang-format on

struct WaterTile {
    int column = 0, row = 0;
    PXDirection facing = PXDirection::E_DOWN;
};

// In this order: nothing, an item to pick up, a barrier, the tile to surf from, any other object of the scene.
using SceneObjInteractTarget =
    std::variant<std::monostate, const PixelMapObjectInfo*, RowPtr<XwLocalBarrierInfo>, WaterTile, Ref<Object>>;
