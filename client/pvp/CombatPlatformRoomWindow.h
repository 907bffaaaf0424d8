// A room of the ring, where two players meet to fight.
#pragma once
#include <string>

class CombatPlatformRoomWindow {
public:
    static void Create(const PVPRing& ring, const std::string& password, bool isJoin);
    static std::string GetCombatPlatformFormation();  // the player's line-up for it, "12,0,34"; empty without a room
    static int GetCombatPlatformFormationPetCount();  // how many fight there
};
