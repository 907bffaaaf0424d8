// The catching zone: a ticket lets one in for a while, and now and then rare ones come out to be found.
#pragma once
#include "Named.h"
#include "Session.h"
#include "scene_npcs_creatures.h"

namespace Hunt {
constexpr int ZONE = Named::CATCHING_ZONE;
bool LetIn(Session& session);  // takes a ticket and gives bells for it; or the player reads why not
bool IsOver(Player& player);   // his time there
bool IsRare(int enemy);
void CountFound(Player& player, const rec::List<Enemy>& called);  // who came along without a fight
bool IsOut(Player& player, const XwLocalAppearPet& wild);         // a rare one, where its first grass is
}  // namespace Hunt
