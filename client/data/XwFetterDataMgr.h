// The player's creatures that stand in a bond: nobody uses them up.
#pragma once
#include <map>
#include <set>

#include "XwSingleton.h"
#include "collection_titles_skins_badges.h"

class XwFetterDataMgr : public XwSingleton<XwFetterDataMgr> {
public:
    static bool PetInAllFetterList(int64_t serId);  // in one of the handbook, or on a bench
    static bool GetPetIsFetters(int64_t serId);     // on a bench, where the player has put it
    static bool WasRaised(const Card& card);        // its player has given it more than experience
    // What the player reads before some leave for good: others would miss one, or he has raised one. Else nothing.
    static std::string WarnOf(const std::vector<int64_t>& leaving);
    static void UpdateFetters(const rec::List<Group>& groups);

    VorldexAllCardIdSC m_allFetterCards;  // as the server told it last
    std::map<int, Group> m_FettersData;   // groups by id

private:
    std::set<int64_t> m_members;
};
