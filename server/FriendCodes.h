// Codes with which friends bring each other into the valley; handlers/friend_codes.cpp has them all.
#pragma once
#include "Session.h"

struct Bot;

// Words to one of the valley's people. Who is the player's friend and reads his code there enters it, once.
bool ReadsCode(Session& session, const Bot& person, const std::string& words);
// A player has another name: whoever brought him goes on hearing how he grows.
void TellNewName(Server& server, const std::string& before, const std::string& now);
