// The colour for a rarity; gold if the rarity is unknown.
#pragma once
#include "Maths.h"

Color GetRarityColor(int rarity);
