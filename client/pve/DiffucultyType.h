// The difficulties of a team dungeon.
#pragma once
#include "Enum.h"

XW_ENUM(DiffucultyType, EASY = 1, NORMAL, HARD, HELL, EMENG);
