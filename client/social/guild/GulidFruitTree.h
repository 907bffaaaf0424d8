// The stages of the guild's fruit tree: growing, flowering, ripe, exhausted.
#pragma once
#include "Enum.h"

XW_ENUM(GulidFruitTree, RESET_STYLE_MY = 1, RESET_STYLE_KH, RESET_STYLE_CS, RESET_STYLE_XX);
