// Makes the player an advanced one: level 60, many creatures, money, some of every item, and three of each item that
// creatures carry.
#pragma once
class Driver;
void MakeAdvancedPlayer(Driver& game);
