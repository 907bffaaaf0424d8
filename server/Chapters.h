// The masters along the road, a chapter an area: how well each was beaten, how often he is fought a day, and what the
// stars of an area bring.
#pragma once
#include "Player.h"
#include "scene_npcs_creatures.h"

namespace Chapters {
bool MayFight(Player& player, const XwLocalNpc& person);         // today; a first win is always open
void Keep(Player& player, const XwLocalNpc& person, int stars);  // of a win
}  // namespace Chapters
