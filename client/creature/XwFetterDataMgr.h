// The handbook.
#pragma once
#include "collection_titles_skins_badges.h"

class XwFetterDataMgr {
public:
    static inline VorldexAllCardIdSC m_allFetterCards;
};
