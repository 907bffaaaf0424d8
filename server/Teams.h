// A player's line-ups, one a kind of fight: texts as "1001,1002,0,0,0,0". Player::GetTeam has the creatures.
#pragma once
#include "Session.h"

// Six places or some more, each empty or with a creature of the player's own, none twice, and no more than fight in
// such a team. Gives the text as it is kept.
std::optional<std::string> CheckTeam(Player& player, int type, const std::string& info);
void KeepTeam(Session& session, const Formation& team);  // and tells the client
bool HasChosen(Player& player);                          // his first companion, whoever else has come before
