// A player who has come far: level 60, a full house, money, something of everything, and three of each carried thing.
#pragma once
class Driver;
void OwnHousehold(Driver& game);
