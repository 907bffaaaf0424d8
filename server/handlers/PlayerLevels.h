// The player's level, the features that open with it, stamina and action points.
#pragma once
#include "Player.h"
#include "SystemType.h"

class Session;

void RaiseLevel(Player& player);  // as far as the experience allows; the client calculates it in the same way
int GetOpeningLevel(SystemType feature);
bool HasFeature(Player& player, SystemType feature);
// Older versions opened many features and events at lower levels, and their players keep what they had. Returns whether
// the player had something that opened at `formerLevel` then; 0 if its level wasn't lower.
bool HadBefore(Player& player, int formerLevel);
void BeginFeatures(Player& player);  // of a new player

// Stamina (脚力) and action points (劲头) regenerate up to a limit. These add the points that are due, and return the
// seconds until the next one. To be called before taking any.
int RegenStamina(Session& session);
int RegenEnergy(Session& session);
