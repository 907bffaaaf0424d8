// A player's line-ups, one for each kind of fight, as texts like "1001,1002,0,0,0,0". Player::GetTeam returns the
// creatures.
#pragma once
#include "Session.h"

// Checks a line-up from a client and returns it in the form in which it is stored. nullopt if it has too many places or
// creatures for this type, a creature twice, or one that isn't the player's.
std::optional<std::string> CheckTeam(Player& player, int type, const std::string& info);
void SetTeam(Session& session, const Formation& team);  // and notifies the client
bool HasStarter(Player& player);  // whether the player has ever had one of the creatures offered at the start
