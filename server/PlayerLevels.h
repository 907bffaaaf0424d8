// The player's levels, the features that open with them, and his strength on the way.
#pragma once
#include "Player.h"

class Session;

void RaiseLevel(Player& player);   // as far as the experience goes; the client reckons the same
int GetOpeningLevel(int feature);  // by its type in content/world/features.txt

// One 脚力 comes back every three minutes. Gives those that are due; the seconds until the next one.
int Rest(Session& session);
