// The rows of the sprite sheet of a walking figure.
#pragma once
#include "Enum.h"

XW_ENUM(WalkDir, E_WalkUp, E_WalkRight, E_WalkLeft, E_WalkDown, E_MAX);
