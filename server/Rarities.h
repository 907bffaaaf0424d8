// Rare creatures that stand on the maps.
#pragma once
#include "record_names.h"

class Player;
class Server;

bool IsRarity(int person);                                      // by his number
rec::List<Enemy> ListRarities(Server& server, Player& player);  // those that the player sees where he is now
void BeatRarity(Server& server, Player& player, int person);    // he is gone, for this player
