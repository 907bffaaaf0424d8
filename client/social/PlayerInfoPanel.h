// Another player and his creatures.
#pragma once
#include "arena_rankings_gyms.h"

class PlayerInfoPanel {
public:
    static void CreatePetInfoWin(const ChallengeTarget& player);
};
