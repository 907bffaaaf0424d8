// A direction on the tile map.
#pragma once
#include "Enum.h"

XW_ENUM(PXDirection, E_NULL = -1, E_DOWN, E_LEFT, E_UP, E_RIGHT);
