// The elements of creatures and moves. 0 to 17 are indices into the element chart; E_NOT_ELEMENT is equally effective
// against all elements.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(XwVNElementType,
    E_NONE = -1, E_NORMAL, E_FIGHTING, E_FLYING, E_POISON, E_GROUND, E_ROCK, E_BUG, E_GHOST, E_STEEL, E_FIRE, E_WATER,
    E_GRASS, E_ELECTRIC, E_PSYCHIC, E_ICE, E_DRAGON, E_DARK, E_FAIRY, E_ALL = 99, E_MAX, E_NOT_ELEMENT = 999999);
// clang-format on
