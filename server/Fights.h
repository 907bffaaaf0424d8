// Real-time fights. The clients play them; the server passes on what each has decided. Whoever is no player of this
// server is played by it.
//
//     BeginFight(server, "duel", {.teams = {{.players = {own}}, {.players = {other}}}});    // with their battle
//     indices const std::string token = server.MakeFightToken(player, "duel");                     // lets him in
#pragma once
#include "Pvp.h"

void BeginFight(Server& server, const std::string& name, const PVPGetBattleSC& fight, PvpKind kind = REAL);
bool IsFighting(Server& server, int playerId);
bool CallOffFight(Server& server, int playerId);  // his next one; false: players of another side come to it, too
