// The opponents along the road, one chapter for each area: the stars won against each, their fights per day, and the
// rewards for the stars of an area.
#pragma once
#include "Player.h"
#include "npc_tables.h"

namespace Chapters {
bool MayFight(Player& player, const XwLocalNpc& person);  // has fights left today; always before the first win
void RecordWin(Player& player, const XwLocalNpc& person, int stars);  // records a win
}  // namespace Chapters
