// Rare creatures that stand on the maps.
#pragma once
#include "record_names.h"

class Player;
class Server;

bool IsRarity(int npcId);  // by the id of the NPC
rec::List<Enemy> ListRarities(Server& server, int area);
rec::List<Enemy> ListRarities(Server& server, Player& player);  // in the player's area, without those they have beaten
void HideRarity(Server& server, Player& player, int npcId);     // hides it for this player
