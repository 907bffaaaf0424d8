// The creatures of an area: which the player knows, and the rewards for knowing them.
#pragma once
#include <vector>

#include "Object.h"

class XwHandBookPanel {
public:
    static void Show(const Ref<Object>& parent, const std::vector<int>& caughtPets, int rewardsReceived);
};
