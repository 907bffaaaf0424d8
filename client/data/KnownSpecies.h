// The species that the player has ever owned, including those of creatures that have left or evolved since. Windows
// that show them send GetPetIllustrationsCS{} when they open. Before the first reply, only creatures that the server
// has sent in this session count.
#pragma once
#include <set>

#include "XwSingleton.h"

struct KnownSpecies : XwSingleton<KnownSpecies> {
    std::set<SpeciesId> ids;
};
