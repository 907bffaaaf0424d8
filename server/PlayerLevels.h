// The player's levels, and the features that open with them.
#pragma once
#include "Player.h"

void RaiseLevel(Player& player);  // as far as the experience goes; the client reckons the same
