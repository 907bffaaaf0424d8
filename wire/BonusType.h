// Bonuses of creatures: knacks, bonds, guild skills, bells.
#pragma once
#include "Enum.h"

// clang-format off
// What a bonus raises: `addType` of its record. The first six are the stats, the others act in fights.
XW_ENUM(BonusType,
    HEALTH = 1, ATTACK, DEFENCE, SPECIAL_ATTACK, SPECIAL_DEFENCE, SPEED,
    POWER = 13,              // of moves of an element
    TAKEN_FROM, DEALT_TO,    // damage from and to creatures of an element
    POWER_FIXED,             // points for the power of every move
    DEALT_WITH, TAKEN_WITH,  // damage of moves of an element
    CRITICAL);               // chance of critical hits
// clang-format on

// How its value is applied: `valueType` of its record.
XW_ENUM(BonusValue, POINTS, FACTOR);

constexpr bool IsStat(int type) { return type >= BonusType::HEALTH && type <= BonusType::SPEED; }
