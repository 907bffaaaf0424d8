// A room of the ring, where two players meet to fight.
#pragma once
#include <string>

class CombatPlatformRoomWindow {
public:
    static void Create(const PVPRing& ring, const std::string& password, bool isJoin);
};
