// Live fights among players. The clients simulate them; the server forwards each side's decisions, and decides for
// the bots.
//
//     BeginFight(server, "duel", {.teams = {{.players = {own}}, {.players = {other}}}});  // each with a battleIndex
//     const std::string token = server.MakeFightToken(player, "duel");                    // admits this player
#pragma once
#include "Pvp.h"

void BeginFight(Server& server, const std::string& name, const PVPGetBattleSC& fight, PvpKind kind = REAL);
bool IsFighting(const Server& server, PlayerId playerId);
// Cancels the player's next fight. Returns false if a player has entered it already or another side has players, too.
// An earlier fight, in which the player may still be, goes on.
bool CallOffFight(Server& server, PlayerId playerId);
