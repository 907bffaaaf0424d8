// The occasions that have music of their own.
#pragma once

// clang-format off
enum class BgMusicType {
    E_LOGIN, E_CREATE_CHARACTER, E_FIELD_APPEAR, E_FIELD_BATTLE, E_FIELD_VICTORY, E_NPC_BATTLE, E_NPC_VICTORY,
    E_PVP_BATTLE, E_Battle_Defeat,
    E_KEEPER_BATTLE, E_KEEPER_VICTORY, E_RARE_BATTLE, E_LAST_ROUNDS,
};
// clang-format on
