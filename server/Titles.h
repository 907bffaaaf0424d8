// What players are called, and the badge over their heads.
#pragma once

class Player;

namespace TitleId {
enum { NEWCOMER = 1, LISTENER, FERRY_GUEST, FIRST_AT_THE_FAIR, YARD_KEEPER, HELPING_HAND, FIRST_IN_THE_ARENA };
}

void GiveTitle(Player& player, int titleId);  // for as many days as the table says, from now on
int GetWornBadge(Player& player);             // 0 for none
