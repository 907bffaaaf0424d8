// The strangers who walk about on the maps.
#pragma once

class Session;

bool IsWalkerAround(Session& session, int personId);  // where the player is
