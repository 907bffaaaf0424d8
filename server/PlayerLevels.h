// The player's levels, the features that open with them, and his strength on the way.
#pragma once
#include "Player.h"

class Session;

void RaiseLevel(Player& player);   // as far as the experience goes; the client reckons the same
int GetOpeningLevel(int feature);  // by its type in content/world/features.txt

// 脚力 and 劲头 come back by themselves, one after the other, as long as there is room. These give what is due; the
// seconds until the next one. Whoever asks for some calls them first.
int RegenStamina(Session& session);
int RegenEnergy(Session& session);
