// Creatures of two families that have a move together.
#pragma once
#include "Player.h"

void FoughtTogether(Player& player);  // the main team has won: pairs in it know each other better
