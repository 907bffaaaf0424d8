// The server's random numbers, and the drop tables.
#pragma once
#include "RandomStream.h"
#include "items.h"

class Server;

RandomStream& GetDice(Server& server);  // tests set its seed

// Picks items from a row of the drop table: all certain ones, and at most one of the others. Empty for an unknown row.
rec::List<ItemMsg> RollDrop(Server& server, int dropId);
void AddItems(rec::List<ItemMsg>& all, const rec::List<ItemMsg>& more);  // adds `more`; equal items share an entry
