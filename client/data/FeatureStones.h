// The stones that teach creatures abilities.
#pragma once
#include <string>
#include <vector>

#include "ItemPtr.h"
#include "RowPtr.h"

class FeatureStones {
public:
    static RowPtr<XwVnAbilityData> GetAbility(int abilityId);  // null if unknown
    static RowPtr<XwVnAbilityData> GetAbilityOfStone(int itemId);
    static std::string GetName(int abilityId);  // "" if unknown
    static std::string Describe(int itemId);    // the ability that the stone teaches
    static std::vector<ItemPtr> GetOwned();     // the player's stones, those of the lowest quality first
    static int GetUniversalId();                // item id of the fragment from which all stones can be made
};
