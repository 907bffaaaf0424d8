// Titles of players, and the badge that others see over their heads.
#pragma once

class Player;

namespace TitleId {  // those given by the code; for the others see content/world/honours.txt
enum { NEWCOMER = 1, FIRST_AT_THE_FAIR = 4, YARD_KEEPER, FIRST_IN_THE_ARENA = 7 };
}

void GiveTitle(Player& player, int titleId);  // for the number of days in the table
int GetWornBadge(Player& player);             // 0 for none
