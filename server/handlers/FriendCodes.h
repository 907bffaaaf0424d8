// Invitation codes, see handlers/friend_codes.cpp.
#pragma once
#include "Session.h"

struct Bot;

// To be called for what a player writes to a bot: a bot that is their friend enters the player's code if it finds it
// there. Returns true if it did; each bot does so once.
bool EnterCodeFrom(Session& session, const Bot& bot, const std::string& message);
// To be called when a player is renamed, so that the friend who invited them is still rewarded for their levels.
void OnRename(Server& server, const std::string& oldName, const std::string& newName);
