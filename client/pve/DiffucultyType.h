// The difficulties of the valley for two.
#pragma once
#include "Enum.h"

XW_ENUM(DiffucultyType, EASY = 1, NORMAL, HARD, HELL, EMENG);
