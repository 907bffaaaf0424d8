// Creatures of two families that have a move together.
#pragma once
#include "Player.h"

void FoughtTogether(Player& player);  // pairs in the main team know each other better
