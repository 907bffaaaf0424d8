// What the interaction button of the main screen acts on.
#pragma once

// clang-format off
enum class SceneObjInteractType {
    E_PICKUP_ITEM, E_BARRIER, E_SURFING, E_GATHER_ITEM, E_NPC, E_TREASURE, E_HOUSE, E_FURNITURE, E_FARM, E_WISHINGWELL,
    E_TRAININGROOM, E_WORKSHOP, E_HOMELAND_BOSS,
};
// clang-format on
