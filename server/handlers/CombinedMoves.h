// Pairs of creatures from two families that share a move, see handlers/combined_moves.cpp.
#pragma once
#include "Player.h"

void RaisePairFriendship(Player& player);  // after a fight: raises the friendship of pairs in the main team
