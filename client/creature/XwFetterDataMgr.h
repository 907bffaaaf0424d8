// The player's creatures that stand in a bond of the handbook: nobody uses them up.
#pragma once
#include <algorithm>

#include "collection_titles_skins_badges.h"

class XwFetterDataMgr {
public:
    static inline VorldexAllCardIdSC m_allFetterCards;  // as the server told it last
    static bool PetInAllFetterList(int64_t serId) { return std::ranges::count(m_allFetterCards.cardIds, serId) > 0; }
};
