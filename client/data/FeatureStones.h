// The stones from which creatures learn abilities.
#pragma once
#include <string>

class FeatureStones {
public:
    static const XwVnAbilityData* GetAbility(int abilityId);  // none: no such ability
    static const XwVnAbilityData* GetAbilityOfStone(int itemId);
    static std::string GetName(int abilityId);  // "" for none
    static std::string Describe(int itemId);    // what it teaches
    static int GetUniversalId();                // the fragment that all of them are made from
};
