// Chance, and what the drop tables make of it.
#pragma once
#include "RandomStream.h"
#include "item_stacks_and_rewards.h"

class Server;

RandomStream& GetDice(Server& server);  // tests seed them

// All that is certain, and one of what is not. Nothing for an unknown row.
rec::List<ItemMsg> RollDrop(Server& server, int dropId);
void Gather(rec::List<ItemMsg>& all, const rec::List<ItemMsg>& more);  // the same things together
