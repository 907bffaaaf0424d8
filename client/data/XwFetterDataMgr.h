// The player's creatures that belong to bonds. They can't be consumed by other features, or only after a warning.
#pragma once
#include <map>
#include <set>

#include "XwSingleton.h"
#include "benches.h"
#include "bonds.h"

class XwFetterDataMgr : public XwSingleton<XwFetterDataMgr> {
public:
    static bool PetInAllFetterList(CreatureId serId);  // in a bond of the handbook or on a bench
    static bool GetPetIsFetters(CreatureId serId);     // on a bench, where the player has put it
    static bool WasRaised(const Card& card);           // whether the player has invested more in it than experience
    // Returns a warning for the question before creatures leave for good, if any of them belongs to a bond or was
    // raised; otherwise "".
    static std::string GetLossWarning(const std::vector<CreatureId>& leaving);
    static void UpdateFetters(const rec::List<Group>& groups);

    VorldexAllCardIdSC m_allFetterCards;  // as last sent by the server
    std::map<int, Group> m_FettersData;   // groups by id

private:
    std::set<CreatureId> m_members;
};
