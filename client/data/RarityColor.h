// The colour in which a rarity shines; gold for what has none.
#pragma once
#include "Maths.h"

Color GetRarityColor(int rarity);
