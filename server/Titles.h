// What players are called, and the badge over their heads.
#pragma once

class Player;

namespace TitleId {  // of those that the game gives; content/world/honours.txt says what the others want
enum { NEWCOMER = 1, FIRST_AT_THE_FAIR = 4, YARD_KEEPER, FIRST_IN_THE_ARENA = 7 };
}

void GiveTitle(Player& player, int titleId);  // for as many days as the table says, from now on
int GetWornBadge(Player& player);             // 0 for none
