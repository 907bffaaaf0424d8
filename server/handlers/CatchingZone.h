// The catching zone: a ticket admits the player for half an hour. Rare creatures appear there from time to time.
#pragma once
#include "Session.h"
#include "encounter_tables.h"
#include "named_places.h"

namespace CatchingZone {
constexpr int ZONE = Named::CATCHING_ZONE;
bool EnterCatchingZone(Session& session);  // takes a ticket and gives the zone's bells; else refuses the request
bool IsOver(Player& player);               // the player's time there
bool RefuseIfOver(Session& session);       // refuses the request if IsOver, and tells the client again to leave
bool IsRare(int enemy);
void ScoreCaught(Player& player, const rec::List<Enemy>& called);  // scores those caught without a fight
bool CanBeMet(Player& player, const XwLocalAppearPet& wild);       // whether this rare creature can be met now
}  // namespace CatchingZone
