// The player's level, the features that open with it, stamina and action points.
#pragma once
#include "Player.h"
#include "SystemType.h"

class Session;

void RaiseLevel(Player& player);  // as far as the experience allows; the client calculates it in the same way
int GetOpeningLevel(SystemType feature);
// The player's level, or a higher one up to which their features stay open although these open later for new players.
int GetFeatureLevel(Player& player);
bool HasFeature(Player& player, SystemType feature);
void BeginFeatures(Player& player);  // of a new player

// Stamina (脚力) and action points (劲头) regenerate up to a limit. These add the points that are due, and return the
// seconds until the next one. To be called before taking any.
int RegenStamina(Session& session);
int RegenEnergy(Session& session);
